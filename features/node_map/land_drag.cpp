#include "features/node_map/land_drag.h"

#include <optional>

#include "engine/interface/interface_system.h"
#include "engine/interface/touches.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Vector3;

namespace {

// None above the horizon.
std::optional<Vector3> GroundUnder(const Engine::Camera& camera, Engine::Vector2 finger) {
  const Engine::Vector2 screen = Engine::InterfaceSystem::Of(camera.GetWorld()).ScreenSize;
  const Engine::Ray ray = camera.ViewRay({finger.X / screen.X, finger.Y / screen.Y});
  if (ray.Direction.Y > -0.01f) return std::nullopt;
  return ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y);
}

}  // namespace

Vector3 LandDrag::Follow(const Engine::Camera& camera, bool isFree) {
  using Engine::TouchPhase;
  const auto touches = Engine::Touches::Of(camera.GetWorld()).All();
  if (touches.empty()) return _isHeld = false, Vector3();
  const Engine::Touch& touch = touches.front();
  // The beginning of a quick touch may be hidden by the end of the one before.
  if (!_isHeld || touch.Phase == TouchPhase::Began) {
    _isDragging = isFree;
    _finger = touch.Position - touch.Delta;
  }
  _isHeld = touch.Phase != TouchPhase::Ended && touch.Phase != TouchPhase::Cancelled;
  const auto before = GroundUnder(camera, _finger), now = GroundUnder(camera, touch.Position);
  _finger = touch.Position;
  return _isDragging && isFree && before && now ? *now - *before : Vector3();
}

}  // namespace Zal
