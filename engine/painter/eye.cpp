#include "engine/painter/eye.h"

#include <numbers>

#include "engine/rendering/camera.h"

namespace Engine {

Eye::Eye(Vector3 place, const Quaternion& rotation, float fieldOfView, Vector2 size)
    : _place(place),
      _right(rotation * Vector3(1, 0, 0)),
      _up(rotation * Vector3(0, 1, 0)),
      _forward(rotation * Vector3(0, 0, 1)),
      _zoom(size.Y / 2 / std::tan(fieldOfView / 2 * std::numbers::pi_v<float> / 180)),
      _middle(size / 2) {}

std::optional<Eye> Eye::OfMainCamera(World& world, const Drawing& drawing) {
  const Ref<Camera> camera = Camera::Main(world);
  if (!camera) return std::nullopt;
  Eye eye(camera->Owner().Position(), camera->Owner().Rotation(), camera->FieldOfView, drawing.Size());
  eye.Near = std::max(camera->NearPlane, 0.01f);
  eye._visible = world.FindAll<Renderer>();
  std::erase_if(eye._visible, [&camera](const Ref<Renderer>& renderer) {
    return !renderer->IsActiveAndEnabled() || !(camera->CullingMask >> renderer->Owner().Layer & 1);
  });
  return eye;
}

bool Eye::Sees(Vector3 middle, float radius) const {
  const Vector3 seen = See(middle);
  // The edges of the picture lean outwards; so far the ball reaches beyond them.
  const auto isWithin = [&](float aside, float half) {
    return std::abs(aside) * _zoom - seen.Z * half < radius * std::hypot(_zoom, half);
  };
  return seen.Z > Near - radius && isWithin(seen.X, _middle.X) && isWithin(seen.Y, _middle.Y);
}

std::optional<Eye::SeenFrame> Eye::FrameOf(const SceneObject& object, const Rectangle& rectangle,
                                           const Drawing& drawing) const {
  const Vector2 middle = rectangle.Centre();
  const Vector3 points[] = {See(object.ToWorld(middle)),
                            See(object.ToWorld({middle.X, rectangle.Bottom(), 0})),
                            See(object.ToWorld({middle.X, rectangle.Top(), 0})),
                            See(object.ToWorld({rectangle.Left(), middle.Y, 0})),
                            See(object.ToWorld({rectangle.Right(), middle.Y, 0}))};
  for (const Vector3& point : points) {
    if (point.Z < Near) return std::nullopt;
  }
  const auto onScreen = [&](const Vector3& point) {
    const Vector3 pixel = Project(point);
    return Vector2{pixel.X, drawing.Size().Y - pixel.Y} / drawing.PixelsPerUnit();
  };
  const Vector2 right = (onScreen(points[4]) - onScreen(points[3])) / std::max(rectangle.Width, 1e-6f),
                up = (onScreen(points[2]) - onScreen(points[1])) / std::max(rectangle.Height, 1e-6f);
  const Vector2 corner = onScreen(points[0]) - right * (rectangle.Width / 2) - up * (rectangle.Height / 2);
  return SeenFrame{{corner, right, up, {rectangle.Width, rectangle.Height}}, 1 / points[0].Z};
}

}  // namespace Engine
