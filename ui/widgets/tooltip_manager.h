// The one tooltip on the screen. What is shown is a copy of a template; it goes with the object that it was
// put on, if nobody hides it before. For a tooltip that only says something, see tooltip.h.
#pragma once
#include "engine/scene/template.h"

namespace Zal {

class TooltipManager {
 public:
  static bool IsTooltipShown() { return bool(Current()); }
  // While one is shown, the next one is refused, which is logged.
  static void ShowTooltip(Engine::SceneObject& original, Engine::SceneObject& parent);
  // The same for a component's template. None when it was refused.
  template <class T>
  static Engine::Ref<T> ShowTooltip(const Engine::Template<T>& original, Engine::SceneObject& parent) {
    const bool wasShown = IsTooltipShown();
    ShowTooltip(original.Original().Owner(), parent);
    return wasShown ? nullptr : Current()->template Get<T>();
  }
  static void HideTooltip();

 private:
  static Engine::Ref<Engine::SceneObject>& Current();
};

}  // namespace Zal
