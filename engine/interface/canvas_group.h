// Fades a part of the interface, or stops its input, as a whole. Groups within one another add up, unless one
// ignores those above it.
#pragma once
#include "engine/scene/component.h"

namespace Engine {

class CanvasGroup final : public Component {
 public:
  void Describe(Fields& fields) override;

  float Alpha = 1;
  // Without this, touches go through to what lies below.
  bool BlocksRaycasts = true;
  bool IgnoresParentGroups = false;

  // Without this, buttons and the like below it show that they are disabled and do nothing.
  bool IsInteractable() const { return _isInteractable; }
  void SetInteractable(bool isInteractable);

  // Whether all groups that reach this object let it be used.
  static bool AllowInput(const SceneObject& object);

 private:
  bool _isInteractable = true;
};

}  // namespace Engine
