#include "engine/physics/collider_presses.h"

#include <cmath>
#include <limits>
#include <numbers>

#include "engine/core/log.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/physics/body_sight.h"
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
  _listeners.Add(input.PointerMoved, this, &ColliderPresses::Move);
  _listeners.Add(input.PointerUp, [this](const PointerEvent&) { Release(); });
  _listeners.Add(world.During(FramePhase::Input), this, &ColliderPresses::Hold);
}

SceneObject* ColliderPresses::ObjectAt(Vector2 position) const {
  const Ref<Camera> camera = Camera::Main(_world);
  if (!camera) return nullptr;
  const Vector2 screen = InterfaceSystem::Of(_world).ScreenSize;
  const Ray ray = camera->ViewRay({position.X / screen.X, position.Y / screen.Y});
  const std::vector<RayHit> hits = _world.Get<Physics>().CastRay(ray, 1e9f, camera->CullingMask);
  if (hits.empty()) return nullptr;
  // An animal's box must not keep the finger from what is seen above its back.
  const RayHit* seen = &hits.front();
  float nearest = std::numeric_limits<float>::infinity();
  for (const RayHit& hit : hits) {
    const float distance = DistanceToBody(hit.Collider->Owner(), ray).value_or(hit.Distance);
    if (distance < nearest) {
      nearest = distance;
      seen = &hit;
    }
  }
  return &seen->Collider->Owner();
}

// Looks in wider and wider circles.
SceneObject* ColliderPresses::ObjectNear(Vector2 position) const {
  constexpr int CIRCLES = 4, DIRECTIONS = 12;
  SceneObject* found = ObjectAt(position);
  for (int i = 0; !found && i < CIRCLES * DIRECTIONS; i++) {
    const float radius = TAP_RADIUS * float(i / DIRECTIONS + 1) / CIRCLES;
    const float angle = float(i % DIRECTIONS) * 2 * std::numbers::pi_v<float> / DIRECTIONS;
    found = ObjectAt(position + Vector2(std::cos(angle), std::sin(angle)) * radius);
  }
  return found;
}

void ColliderPresses::Press(const PointerEvent& event) {
  const InterfaceInput& input = InterfaceInput::Of(_world);
  if (event.Under || (input.IsBlocked && input.IsBlocked())) return;
  _pressed = ObjectNear(event.Position);
  _isTap = _pressed && !(input.IsTooNew && input.IsTooNew(*_pressed));
  Tell(_pressed, &IPressListener::OnPressed);
}

void ColliderPresses::Move(const PointerEvent& event) {
  if ((event.Position - event.PressPosition).Length() > TAP_RADIUS) _isTap = false;
}

void ColliderPresses::Hold() { Tell(_pressed, &IPressListener::OnDragged); }

void ColliderPresses::Release() {
  const Ref<SceneObject> pressed = std::exchange(_pressed, nullptr);
  if (_isTap) Tell(pressed, &IPressListener::OnClicked);
}

}  // namespace Engine
