// Hands presses that reach no interface element to the collider that the main camera sees there; see
// IPressListener. Physics starts it.
#pragma once
#include "engine/core/listeners.h"
#include "engine/interface/pointer_event.h"
#include "engine/scene/forward.h"

namespace Engine {

class ColliderPresses {
 public:
  explicit ColliderPresses(World& world);

 private:
  void Press(const PointerEvent& event);
  void Hold();
  void Release(const PointerEvent& event);
  SceneObject* ObjectAt(const PointerEvent& event) const;

  World& _world;
  Listeners _listeners;
  Ref<SceneObject> _pressed;
};

}  // namespace Engine
