// Vectors, colours and rectangles, as plain values.
#pragma once
#include <cmath>

#include "engine/fields/type_of.h"

namespace Engine {

struct Vector2 {
  float X = 0, Y = 0;
  bool operator==(const Vector2&) const = default;
  Vector2 operator+(Vector2 other) const { return {X + other.X, Y + other.Y}; }
  Vector2 operator-(Vector2 other) const { return {X - other.X, Y - other.Y}; }
  Vector2 operator*(float factor) const { return {X * factor, Y * factor}; }
  Vector2 operator*(Vector2 other) const { return {X * other.X, Y * other.Y}; }
  Vector2 operator/(float divisor) const { return {X / divisor, Y / divisor}; }
  Vector2& operator+=(Vector2 other) { return *this = *this + other; }
  float Length() const { return std::hypot(X, Y); }
};

struct Vector3 {
  float X = 0, Y = 0, Z = 0;
  constexpr Vector3() = default;
  constexpr Vector3(float x, float y, float z) : X(x), Y(y), Z(z) {}
  constexpr Vector3(Vector2 flat) : X(flat.X), Y(flat.Y) {}
  operator Vector2() const { return {X, Y}; }
  bool operator==(const Vector3&) const = default;
  Vector3 operator+(Vector3 other) const { return {X + other.X, Y + other.Y, Z + other.Z}; }
  Vector3 operator-(Vector3 other) const { return {X - other.X, Y - other.Y, Z - other.Z}; }
  Vector3 operator-() const { return {-X, -Y, -Z}; }
  Vector3 operator*(float factor) const { return {X * factor, Y * factor, Z * factor}; }
  Vector3 operator*(Vector3 other) const { return {X * other.X, Y * other.Y, Z * other.Z}; }
  Vector3 operator/(float divisor) const { return {X / divisor, Y / divisor, Z / divisor}; }
  Vector3& operator+=(Vector3 other) { return *this = *this + other; }
  float Dot(Vector3 other) const { return X * other.X + Y * other.Y + Z * other.Z; }
  Vector3 Cross(Vector3 other) const {
    return {Y * other.Z - Z * other.Y, Z * other.X - X * other.Z, X * other.Y - Y * other.X};
  }
  float Length() const { return std::sqrt(Dot(*this)); }
  // A vector too short to have a direction becomes zero.
  Vector3 Normalised() const {
    const float length = Length();
    return length > 1e-5f ? *this / length : Vector3();
  }
};

struct Vector4 {
  float X = 0, Y = 0, Z = 0, W = 0;
  bool operator==(const Vector4&) const = default;
};

struct Colour {
  float R = 1, G = 1, B = 1, A = 1;
  bool operator==(const Colour&) const = default;
  Colour WithAlpha(float alpha) const { return {R, G, B, alpha}; }
};

// RRGGBB, as designers write it.
constexpr Colour Hex(uint32_t code, float alpha = 1) {
  return {float(code >> 16 & 255) / 255, float(code >> 8 & 255) / 255, float(code & 255) / 255, alpha};
}

struct Rectangle {
  float X = 0, Y = 0, Width = 0, Height = 0;
  bool operator==(const Rectangle&) const = default;
  float Left() const { return X; }
  float Right() const { return X + Width; }
  float Bottom() const { return Y; }
  float Top() const { return Y + Height; }
  bool Contains(Vector2 point) const {
    return point.X >= X && point.X < Right() && point.Y >= Y && point.Y < Top();
  }
  bool Overlaps(const Rectangle& other) const {
    return X < other.Right() && other.X < Right() && Y < other.Top() && other.Y < Top();
  }
  Vector2 Centre() const { return {X + Width / 2, Y + Height / 2}; }
};

inline float Clamp(float value, float low, float high) {
  return value < low ? low : value > high ? high : value;
}
inline float Clamp01(float value) { return Clamp(value, 0, 1); }
inline float Lerp(float from, float to, float progress) { return from + (to - from) * Clamp01(progress); }
template <class T>
T Lerp(const T& from, const T& to, float progress) {
  return from + (to - from) * Clamp01(progress);
}
inline Colour Lerp(const Colour& from, const Colour& to, float progress) {
  return {Lerp(from.R, to.R, progress), Lerp(from.G, to.G, progress), Lerp(from.B, to.B, progress),
          Lerp(from.A, to.A, progress)};
}

template <class T>
struct ComponentsType : ValueTypeOf<T, VectorType> {
  using ValueTypeOf<T, VectorType>::ValueTypeOf;
};
template <>
struct ValueTypeFor<Vector2> {
  static constexpr ComponentsType<Vector2> TYPE{"xy"};
};
template <>
struct ValueTypeFor<Vector3> {
  static constexpr ComponentsType<Vector3> TYPE{"xyz"};
};
template <>
struct ValueTypeFor<Vector4> {
  static constexpr ComponentsType<Vector4> TYPE{"xyzw"};
};
template <>
struct ValueTypeFor<Colour> {
  static constexpr ComponentsType<Colour> TYPE{"rgba"};
};

}  // namespace Engine
