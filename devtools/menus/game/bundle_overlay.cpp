#include "devtools/menus/game/bundle_overlay.h"

#include "content/bundles/asset_bundle_manager.h"
#include "devtools/menus/game/overlay_text.h"
#include "engine/scene/world.h"

namespace Zal {

void BundleOverlay::Describe(Engine::Fields& fields) {
  fields("_underWay", _underWay);
  fields("_latest", _latest);
}

void BundleOverlay::ArrangeTemplate() {
  CoverScreen(*this);
  PutAtTop(*_underWay, 270, 1200, 0, 0.5f);
  PutAtTop(*_latest, 270, 1200, 0.5f, 1);
}

void BundleOverlay::OnEnabled() {
  for (const auto& text : {_underWay, _latest}) text->Alignment = Engine::TextAlignment::TopLeft;
  AssetBundleManager& bundles = AssetBundleManager::Instance();
  _listeners.Add(bundles.OnBundleLoadedEvent, [this](bool success, const std::string& name) {
    Add(name + (success ? " loaded" : " failed"));
  });
  _listeners.Add(bundles.OnBundleUnloadedEvent(),
                 [this](const std::string& name) { Add(name + " unloaded"); });
}

void BundleOverlay::Add(const std::string& line) {
  _lines.push_back({line, GetWorld().Clock.UnscaledTime()});
  if (_lines.size() > MaxLines) _lines.pop_front();
}

void BundleOverlay::OnFrame() {
  while (!_lines.empty() && GetWorld().Clock.UnscaledTime() - _lines.front().Time > FadeTime)
    _lines.pop_front();
  std::string latest = "Latest bundles", underWay = "Bundles under way";
  for (const Line& line : _lines) latest += "\n" + line.Text;
  for (const BundleOperation& operation : AssetBundleManager::Instance().GetOperationsInProgress())
    underWay += "\n" + operation.Name + " " + std::to_string(int(operation.Progress * 100)) + "%";
  _underWay->SetText(underWay);
  _latest->SetText(latest);
}

}  // namespace Zal
