// Hands presses that reach no interface element to the collider that the main camera sees there, or else to the nearest
// one within a finger's width; see IPressListener. Physics starts it.
#pragma once
#include "engine/core/listeners.h"
#include "engine/interface/pointer_event.h"
#include "engine/scene/forward.h"

namespace Engine {

class ColliderPresses {
 public:
  // In the units of touches: how far a press may move and still be a tap, and how far beside an object it may be.
  static constexpr float TAP_RADIUS = 50;

  explicit ColliderPresses(World& world);

  // What a finger reaches there, in the units of touches: none beside all objects.
  SceneObject* ObjectAt(Vector2 position) const;

 private:
  void Press(const PointerEvent& event);
  void Move(const PointerEvent& event);
  void Hold();
  void Release();
  SceneObject* ObjectNear(Vector2 position) const;

  World& _world;
  Listeners _listeners;
  Ref<SceneObject> _pressed;
  bool _isTap = false;
};

}  // namespace Engine
