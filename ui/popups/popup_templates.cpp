#include "ui/popups/popup_templates.h"

#include <algorithm>

#include "core/tween/easing.h"
#include "engine/interface/image.h"
#include "engine/scene/world.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_interface.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

namespace {

using Engine::Ref;
using Engine::SceneObject;

// Seen from the beginning, however long the popup took to be made.
Engine::Routine GrowIn(Ref<SceneObject> panel) {
  constexpr float FIRST_SIZE = 0.88f, SECONDS = 0.22f, LONGEST_STEP = 0.04f;
  const Engine::Clock& clock = panel->GetWorld().Clock;
  for (float seconds = 0;; seconds += std::min(clock.UnscaledDelta(), LONGEST_STEP)) {
    const float progress = std::min(seconds / SECONDS, 1.0f);
    const float share = FIRST_SIZE + (1 - FIRST_SIZE) * Easing::BackEaseOut(progress);
    const float size = share * Engine::RectOf(*panel).Automatic.Scale;
    panel->LocalScale = {size, size, 1};
    if (progress == 1) co_return;
    co_await Engine::NextFrame();
  }
}

// Darkens the screen behind the popup, and puts its parts on a panel that grows in when it opens.
class PopupLook final : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_panel", _panel, Engine::LeftEmpty{}); }

  void ArrangeTemplate() override {
    const std::vector<SceneObject*> parts = Owner().Children();
    Owner().Add<Engine::Image>().Colour = Engine::Hex(0x030810, 0.72f);
    _panel = Owner().AddChild("Panel");
    _panel->Add<Engine::Panel>();
    _panel->Add<Engine::Image>();
    for (SceneObject* part : parts) part->SetParent(_panel.Get());
  }

 private:
  void OnEnabled() override { Start(GrowIn(_panel)); }

  Ref<SceneObject> _panel;
};

}  // namespace

void AddScreenPopupParts(Engine::SceneObject& root) {
  root.Add<Engine::Canvas>().SetSortingLayer("Popup");
  root.Add<Engine::CanvasGroup>();
  root.Add<UiCanvas>();
  root.Add<PopupInterface>();
  root.Add<PopupExtension>();
}

void AddPopupParts(Engine::SceneObject& root) {
  AddScreenPopupParts(root);
  root.Add<PopupLook>();
}

}  // namespace Zal
