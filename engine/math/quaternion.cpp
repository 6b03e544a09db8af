#include "engine/math/quaternion.h"

#include <numbers>

namespace Engine {

namespace {
constexpr float DEGREES_TO_RADIANS = std::numbers::pi_v<float> / 180;

float Positive(float radians) {
  const float degrees = radians / DEGREES_TO_RADIANS;
  return degrees < 0 ? degrees + 360 : degrees;
}
}  // namespace

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
  const float half = degrees * DEGREES_TO_RADIANS / 2;
  const Vector3 part = axis.Normalised() * std::sin(half);
  return {part.X, part.Y, part.Z, std::cos(half)};
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
  return AngleAxis(degrees.Y, {0, 1, 0}) * AngleAxis(degrees.X, {1, 0, 0}) * AngleAxis(degrees.Z, {0, 0, 1});
}

Vector3 Quaternion::Euler() const {
  const float sineOfX = Clamp(2 * (W * X - Y * Z), -1, 1);
  if (std::fabs(sineOfX) > 0.99999f) {  // looking straight up or down: the other two turn around one axis
    return {Positive(std::copysign(std::numbers::pi_v<float> / 2, sineOfX)), Positive(2 * std::atan2(Y, W)),
            0};
  }
  return {Positive(std::asin(sineOfX)), Positive(std::atan2(2 * (W * Y + X * Z), 1 - 2 * (X * X + Y * Y))),
          Positive(std::atan2(2 * (W * Z + X * Y), 1 - 2 * (X * X + Z * Z)))};
}

Quaternion Quaternion::operator*(const Quaternion& first) const {
  const auto& [x, y, z, w] = first;
  return {W * x + X * w + Y * z - Z * y, W * y + Y * w + Z * x - X * z, W * z + Z * w + X * y - Y * x,
          W * w - X * x - Y * y - Z * z};
}

Vector3 Quaternion::operator*(Vector3 point) const {
  const Vector3 axis{X, Y, Z};
  const Vector3 turned = axis.Cross(point) * 2;
  return point + turned * W + axis.Cross(turned);
}

Quaternion Quaternion::Normalised() const {
  const float length = std::sqrt(X * X + Y * Y + Z * Z + W * W);
  return length > 0 ? Quaternion{X / length, Y / length, Z / length, W / length} : Quaternion();
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
  const Vector3 z = forward.Normalised();
  if (z == Vector3()) return {};
  Vector3 x = up.Cross(z).Normalised();
  if (x == Vector3()) x = Vector3(0, 0, 1).Cross(z).Normalised();
  const Vector3 y = z.Cross(x);
  const float trace = x.X + y.Y + z.Z;
  if (trace > 0) {
    const float s = 2 * std::sqrt(trace + 1);
    return {(y.Z - z.Y) / s, (z.X - x.Z) / s, (x.Y - y.X) / s, s / 4};
  }
  if (x.X > y.Y && x.X > z.Z) {
    const float s = 2 * std::sqrt(1 + x.X - y.Y - z.Z);
    return {s / 4, (y.X + x.Y) / s, (z.X + x.Z) / s, (y.Z - z.Y) / s};
  }
  if (y.Y > z.Z) {
    const float s = 2 * std::sqrt(1 + y.Y - x.X - z.Z);
    return {(y.X + x.Y) / s, s / 4, (z.Y + y.Z) / s, (z.X - x.Z) / s};
  }
  const float s = 2 * std::sqrt(1 + z.Z - x.X - y.Y);
  return {(z.X + x.Z) / s, (z.Y + y.Z) / s, s / 4, (x.Y - y.X) / s};
}

Quaternion Lerp(const Quaternion& from, const Quaternion& to, float progress) {
  const float t = Clamp01(progress);
  const float nearer = from.X * to.X + from.Y * to.Y + from.Z * to.Z + from.W * to.W < 0 ? -1 : 1;
  const auto mix = [&](float a, float b) { return a * (1 - t) + b * t * nearer; };
  return Quaternion{mix(from.X, to.X), mix(from.Y, to.Y), mix(from.Z, to.Z), mix(from.W, to.W)}.Normalised();
}

}  // namespace Engine
