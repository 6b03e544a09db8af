// A rotation. Euler angles are in degrees, applied around Z, then X, then Y, and read back within 0 to 360.
#pragma once
#include "engine/math/vector.h"

namespace Engine {

struct Quaternion {
  float X = 0, Y = 0, Z = 0, W = 1;
  bool operator==(const Quaternion&) const = default;

  static Quaternion FromEuler(Vector3 degrees);
  static Quaternion FromEuler(float x, float y, float z) { return FromEuler({x, y, z}); }
  static Quaternion AngleAxis(float degrees, Vector3 axis);
  // Looks along a direction, with the given side up. A zero direction gives no rotation.
  static Quaternion LookRotation(Vector3 forward, Vector3 up = {0, 1, 0});

  Vector3 Euler() const;
  // Turns by the other one first, as matrices do.
  Quaternion operator*(const Quaternion& first) const;
  Vector3 operator*(Vector3 point) const;
  Quaternion Inverse() const { return {-X, -Y, -Z, W}; }
  Quaternion Normalised() const;
};

// Normalised linear interpolation along the shorter way; the progress is clamped to 0 to 1.
Quaternion Lerp(const Quaternion& from, const Quaternion& to, float progress);

template <>
struct ValueTypeFor<Quaternion> {
  static constexpr ComponentsType<Quaternion> TYPE{"xyzw"};
};

}  // namespace Engine
