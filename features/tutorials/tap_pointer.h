// Shows the player what to tap next: an arrow bobs over it, and it can be tapped although the tutorial has blocked the rest.
// Both end with this object, or with what it points at.
//
//   const TapPointer pointer(*button);
#pragma once
#include "engine/interface/canvas_group.h"
#include "engine/scene/component.h"

namespace Zal {

class TapPointer {
 public:
  enum class Arrow { Shown, Hidden };
  explicit TapPointer(const Engine::Component& target, Arrow arrow = Arrow::Shown);
  ~TapPointer();
  TapPointer(const TapPointer&) = delete;
  TapPointer& operator=(const TapPointer&) = delete;

 private:
  Engine::Ref<Engine::Component> _arrow;
  Engine::Ref<Engine::CanvasGroup> _group;
  bool _hadGroup = false, _ignoredParents = false;
};

}  // namespace Zal
