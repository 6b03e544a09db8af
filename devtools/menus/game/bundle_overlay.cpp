#include "devtools/menus/game/bundle_overlay.h"

#include <algorithm>

#include "content/bundles/asset_bundle_context.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/util/rich_text_util.h"
#include "devtools/menus/game/overlay_text.h"
#include "engine/scene/world.h"

namespace Zal {

void BundleOverlay::Describe(Engine::Fields& fields) { fields("_columns", _columns, Engine::Count{2}); }

void BundleOverlay::ArrangeTemplate() {
  CoverScreen(*this);
  for (size_t i = 0; i < 2; i++) PutAtTop(*_columns[i], 270, 1400, float(i) / 2, float(i + 1) / 2);
}

void BundleOverlay::OnEnabled() {
  for (const auto& column : _columns) {
    column->Alignment = Engine::TextAlignment::TopLeft;
    column->FontSize = 18;
  }
  AssetBundleManager& bundles = AssetBundleManager::Instance();
  _listeners.Add(bundles.OnBundleLoadedEvent, [this](bool success, const std::string& name) {
    if (success) Note(name, true);
  });
  _listeners.Add(bundles.OnBundleUnloadedEvent(), [this](const std::string& name) { Note(name, false); });
}

void BundleOverlay::Note(const std::string& bundle, bool isLoaded) {
  const auto needed = AssetBundleManager::Instance().Manifest.GetFullBundleDependencies(bundle);
  Change& change =
      _changes[bundle] = {isLoaded, GetWorld().Clock.UnscaledTime(), {needed.begin(), needed.end()}};
  change.Needed.erase(bundle);
}

void BundleOverlay::AddLines(const std::string& bundle, size_t depth, const Names& selected, Names& shown,
                             std::vector<std::string>& lines) const {
  if (!shown.insert(bundle).second) return;
  const Change& change = _changes.at(bundle);
  const auto age = float(std::min(GetWorld().Clock.UnscaledTime() - change.Time, FadeTime) / FadeTime);
  const bool isWanted = depth > 0 || selected.contains(bundle);
  const Engine::Colour colour = change.IsLoaded ? Engine::Colour(age, 1, isWanted ? age : 0, 1)
                                                : Engine::Colour(1, 0.4f, 0.4f, 1 - age);
  const std::string text = RichTextUtil::Colourise(bundle, colour);
  lines.push_back(depth == 0 ? "<b>" + text + "</b>" : std::string(2 * (depth - 1), ' ') + "-> " + text);
  for (const std::string& other : change.Needed)
    if (_changes.contains(other)) AddLines(other, depth + 1, selected, shown, lines);
}

void BundleOverlay::OnFrame() {
  const double now = GetWorld().Clock.UnscaledTime();
  std::erase_if(_changes, [now](const auto& entry) {
    return !entry.second.IsLoaded && now - entry.second.Time > FadeTime;
  });
  const Names selected = AssetBundleContext::SelectionSet();
  Names shown;
  std::vector<std::string> lines;
  const auto isNeeded = [this](const std::string& bundle) {
    return std::ranges::any_of(_changes,
                               [&](const auto& other) { return other.second.Needed.contains(bundle); });
  };
  for (const auto& [bundle, _] : _changes)
    if (!isNeeded(bundle)) AddLines(bundle, 0, selected, shown, lines);
  std::string texts[2];
  for (size_t i = 0; i < std::min(lines.size(), 2 * MaxLines); i++) texts[i / MaxLines] += lines[i] + "\n";
  for (size_t i = 0; i < 2; i++) _columns[i]->SetText(texts[i]);
}

}  // namespace Zal
