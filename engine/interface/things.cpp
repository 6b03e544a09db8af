#include "engine/interface/things.h"

#include <algorithm>

#include "engine/core/name_words.h"
#include "engine/interface/canvas.h"
#include "engine/interface/graphic.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/scroll_view.h"

namespace Engine {

bool IsThing(const SceneObject& object) {
  if (object.ChildCount() == 0 || object.Get<Canvas>() || object.Get<Panel>()) return false;
  const auto& components = object.Components();
  return std::any_of(components.begin(), components.end(), [](const std::unique_ptr<Component>& component) {
    const Component* const one = component.get();
    return !dynamic_cast<const RectTransform*>(one) && !dynamic_cast<const LayoutController*>(one) &&
           !dynamic_cast<const LayoutElement*>(one) && !dynamic_cast<const Mask*>(one) &&
           !dynamic_cast<const ScrollView*>(one);
  });
}

bool LiesOnPlate(const SceneObject& object) {
  return object.ChildCount() > 2 && !object.Get<Graphic>() && IsThing(object);
}

bool IsRow(const SceneObject& object) {
  bool hasText = false, hasAction = false;
  for (const SceneObject* part : object.Children()) {
    const Ref<RectTransform> rectangle = part->Get<RectTransform>();
    const PartRole role = rectangle ? rectangle->Automatic.Role : PartRole::Group;
    hasText |= role == PartRole::Title || role == PartRole::Text;
    hasAction |= role == PartRole::Action;
  }
  return hasText && hasAction && LiesOnPlate(object);
}

bool IsBehindScreen(const SceneObject& object) {
  return HasWord(object.Name(), {"background", "bg"}) && object.Parent() && object.Parent()->Get<Canvas>();
}

}  // namespace Engine
