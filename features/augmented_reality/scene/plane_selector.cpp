#include "features/augmented_reality/scene/plane_selector.h"

#include <cmath>

#include "engine/rendering/camera.h"

namespace Zal {

using Engine::Vector3;

std::optional<Vector3> PlaneSelector::PointOn(const Engine::Ray& ray) const {
  constexpr float LEVEL = 1e-3f;
  const float way = _height - ray.Origin.Y;
  if (std::abs(ray.Direction.Y) < LEVEL || way / ray.Direction.Y <= 0) return std::nullopt;
  const Vector3 point = ray.Origin + ray.Direction * (way / ray.Direction.Y);
  return Vector3(point.X, _height, point.Z);
}

void PlaneSelector::CenterOnScreen(const Engine::Ref<Engine::SceneObject>& object) const {
  const auto camera = object ? Engine::Camera::Main(object->GetWorld()) : nullptr;
  if (!camera) return;
  if (const auto point = PointOn(camera->ViewRay({0.5f, 0.5f}))) object->LocalPosition = *point;
  const Vector3 towards = camera->Owner().Position() - object->Position();
  if (std::hypot(towards.X, towards.Z) > 1e-3f)
    object->SetRotation(Engine::Quaternion::LookRotation({towards.X, 0, towards.Z}));
}

}  // namespace Zal
