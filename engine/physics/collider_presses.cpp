#include "engine/physics/collider_presses.h"

#include "engine/core/log.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/physics/physics.h"
#include "engine/rendering/camera.h"
#include "engine/scene/world.h"

namespace Engine {

namespace {

void Tell(const Ref<SceneObject>& object, void (IPressListener::*operation)()) {
  if (!object) return;
  for (const Ref<IPressListener>& listener : object->GetAll<IPressListener>()) {
    const Ref<Component> component = listener.As<Component>();
    if (!component || !component->IsActiveAndEnabled()) continue;
    try {
      ((*listener).*operation)();
    } catch (...) {
      LogError("Engine.Physics", component->Path() + ": " + Describe(std::current_exception()));
    }
  }
}

}  // namespace

ColliderPresses::ColliderPresses(World& world) : _world(world) {
  InterfaceInput& input = InterfaceInput::Of(world);
  _listeners.Add(input.PointerDown, this, &ColliderPresses::Press);
  _listeners.Add(input.PointerUp, this, &ColliderPresses::Release);
  _listeners.Add(world.During(FramePhase::Input), this, &ColliderPresses::Hold);
}

SceneObject* ColliderPresses::ObjectAt(const PointerEvent& event) const {
  const Ref<Camera> camera = Camera::Main(_world);
  if (event.Under || !camera) return nullptr;
  const Vector2 screen = InterfaceSystem::Of(_world).ScreenSize;
  const Ray ray = camera->ViewRay({event.Position.X / screen.X, event.Position.Y / screen.Y});
  const std::vector<RayHit> hits = _world.Get<Physics>().CastRay(ray, 1e9f, camera->CullingMask);
  return hits.empty() ? nullptr : &hits.front().Collider->Owner();
}

void ColliderPresses::Press(const PointerEvent& event) {
  const InterfaceInput& input = InterfaceInput::Of(_world);
  if (input.IsBlocked && input.IsBlocked()) return;
  _pressed = ObjectAt(event);
  Tell(_pressed, &IPressListener::OnPressed);
}

void ColliderPresses::Hold() { Tell(_pressed, &IPressListener::OnDragged); }

void ColliderPresses::Release(const PointerEvent& event) {
  const Ref<SceneObject> pressed = std::exchange(_pressed, nullptr);
  if (pressed && ObjectAt(event) == pressed.Get()) Tell(pressed, &IPressListener::OnClicked);
}

}  // namespace Engine
