#include "engine/interface/canvas_group.h"

#include "engine/interface/selectable.h"

namespace Engine {

void CanvasGroup::Describe(Fields& fields) {
  fields("_alpha", Alpha);
  fields("_interactable", _isInteractable);
  fields("_blocksRaycasts", BlocksRaycasts);
  fields("_ignoreParentGroups", IgnoresParentGroups);
}

void CanvasGroup::SetInteractable(bool isInteractable) {
  if (_isInteractable == isInteractable) return;
  _isInteractable = isInteractable;
  for (const Ref<Selectable>& selectable : Owner().GetAllBelow<Selectable>()) {
    if (selectable) selectable->ShowState();
  }
}

bool CanvasGroup::AllowInput(const SceneObject& object) {
  for (const SceneObject* above = &object; above; above = above->Parent()) {
    const Ref<CanvasGroup> group = above->Get<CanvasGroup>();
    if (!group || !group->IsEnabled()) continue;
    if (!group->IsInteractable()) return false;
    if (group->IgnoresParentGroups) return true;
  }
  return true;
}

}  // namespace Engine
