#include "engine/rendering/camera.h"

#include <algorithm>
#include <numbers>

#include "engine/device/device.h"
#include "engine/rendering/texture.h"
#include "engine/scene/world.h"

namespace Engine {

void Camera::Describe(Fields& fields) {
  fields("_fieldOfView", FieldOfView);
  fields("_nearPlane", NearPlane);
  fields("_isOrthographic", IsOrthographic);
  fields("_orthographicHeight", OrthographicHeight);
  fields("_cullingMask", CullingMask);
  fields("_target", Target);
}

Ref<Camera> Camera::Main(const World& world) {
  // Asked for several times a frame, and seldom another one: the last answer holds while it is true.
  static Ref<Camera> last;
  static const bool IS_FORGOTTEN = (World::AtEnd([] { last = nullptr; }), true);
  const auto isMain = [](const Ref<Camera>& camera) {
    return camera->IsActiveAndEnabled() && camera->Owner().Tag == MAIN_TAG;
  };
  if (IS_FORGOTTEN && last && &last->GetWorld() == &world && isMain(last)) return last;
  const std::vector<Ref<Camera>> all = world.FindAll<Camera>();
  const auto found = std::ranges::find_if(all, isMain);
  return last = found == all.end() ? nullptr : *found;
}

Vector2 Camera::Size() const {
  if (Target) return {float(Target->Width), float(Target->Height)};
  const PixelSize size = GetWorld().Get<Device>().Screen.Size();
  return {float(size.Width), float(size.Height)};
}

float Camera::Aspect() const {
  const Vector2 size = Size();
  return size.Y > 0 ? size.X / size.Y : 1;
}

Vector2 Camera::HalfViewAt(float distance) const {
  const float slope = std::tan(FieldOfView / 2 * std::numbers::pi_v<float> / 180);
  // What lies beside the camera is seen far outside of the view, not at its middle or nowhere.
  if (std::fabs(distance) < 1e-6f) distance = 1e-6f;
  const float height = IsOrthographic ? OrthographicHeight / 2 : distance * slope;
  return {height * Aspect(), height};
}

Vector3 Camera::WorldToView(Vector3 point) const {
  const Vector3 seen = Owner().Rotation().Inverse() * (point - Owner().Position());
  const Vector2 half = HalfViewAt(seen.Z);
  return {0.5f + seen.X / half.X / 2, 0.5f + seen.Y / half.Y / 2, seen.Z};
}

Vector3 Camera::ViewToWorld(Vector3 point) const {
  const Vector2 half = HalfViewAt(point.Z);
  const Vector3 seen((point.X - 0.5f) * 2 * half.X, (point.Y - 0.5f) * 2 * half.Y, point.Z);
  return Owner().Position() + Owner().Rotation() * seen;
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
  const Vector2 size = Size();
  return WorldToView(point) * Vector3(size.X, size.Y, 1);
}

Vector3 Camera::ScreenToWorld(Vector3 point) const {
  const Vector2 size = Size();
  return ViewToWorld({point.X / size.X, point.Y / size.Y, point.Z});
}

Ray Camera::ViewRay(Vector2 point) const {
  const Vector3 from = ViewToWorld({point.X, point.Y, IsOrthographic ? 0 : NearPlane});
  if (IsOrthographic) return {from, Owner().Forward()};
  return {from, (from - Owner().Position()).Normalised()};
}

Ray Camera::ScreenRay(Vector2 point) const {
  const Vector2 size = Size();
  return ViewRay({point.X / size.X, point.Y / size.Y});
}

}  // namespace Engine
