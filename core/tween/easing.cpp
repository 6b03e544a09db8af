/*
 * Computes the easing curves and picks one by its type. The curves keep no state and expect t from
 * 0 to 1; beyond 1 the circular ones, for example, would take the root of a negative number. Most
 * in-out curves join two halves at t = 0.5: t is doubled to u, the first half is an ease-in at
 * half height, and the second an ease-out that starts at 0.5.
 */
#include "core/tween/easing.h"

#include <array>
#include <cmath>
#include <numbers>

namespace Zal {

namespace {

constexpr float PI = std::numbers::pi_v<float>;

// How far the back curves go beyond their ends, and the elastic ones' length of a swing.
constexpr float OVERSHOOT = 1.70158f;
// The in-out curve halves the height of its parts. With this larger factor, about 2.595, it still
// dips about 0.1 below 0, as BackEaseIn does.
constexpr float OVERSHOOT_IN_OUT = OVERSHOOT * 1.525f;
constexpr float SWING = 0.3f;
constexpr float SWING_IN_OUT = SWING * 1.5f;

// These helpers calculate in double and round once, to float, at the end.
float Power2(float exponent) { return static_cast<float>(std::pow(2.0, static_cast<double>(exponent))); }
float Sine(float angle) { return static_cast<float>(std::sin(static_cast<double>(angle))); }
float Cosine(float angle) { return static_cast<float>(std::cos(static_cast<double>(angle))); }
float Root(float value) { return static_cast<float>(std::sqrt(static_cast<double>(value))); }

// The formulas with powers of two miss an end by up to about 0.0005, as 2 to the power of -10
// isn't 0. Curves that check this first hit their ends exactly.
bool IsAtEnd(float t) { return t == 0 || t == 1; }

}  // namespace

float Easing::Linear(float t) { return t; }

float Easing::ElasticEaseIn(float t) {
  if (IsAtEnd(t)) return t;
  const float u = t - 1;
  // The shift by a quarter of a swing puts the sine at its peak when u is 0. The power is 1 there,
  // so the curve runs into 1.
  return Power2(10 * u) * Sine((u - SWING / 4) * (-2 * PI) / SWING);
}
float Easing::ElasticEaseOut(float t) {
  if (IsAtEnd(t)) return t;
  // For t = 0.25 the power is 0.1768 and the sine -0.5, which gives 0.9116.
  return Power2(-10 * t) * Sine((t - SWING / 4) * (2 * PI) / SWING) + 1;
}
float Easing::ElasticEaseInOut(float t) {
  if (IsAtEnd(t)) return t;
  const float u = 2 * t - 1;
  const float wave = Sine((u - SWING_IN_OUT / 4) * (2 * PI) / SWING_IN_OUT);
  // At u = 0 the wave is -1, so both branches give 0.5 and meet without a jump.
  return u < 0 ? -0.5f * Power2(10 * u) * wave : 0.5f * Power2(-10 * u) * wave + 1;
}

// The ease-out turned by half a circle: what it does at the end happens here at the start.
float Easing::BounceEaseIn(float t) { return 1 - BounceEaseOut(1 - t); }
float Easing::BounceEaseOut(float t) {
  constexpr float FACTOR = 7.5625f;
  // A parabola with its lowest point at middle. The factor is 11/4 squared, so the first hop
  // reaches 1 exactly at t = 4/11, and the later ones begin and end at 1. For t = 0.5 the second
  // hop gives 0.015625 + 0.75 = 0.765625.
  const auto hop = [t](float middle, float height) { return FACTOR * (t - middle) * (t - middle) + height; };
  if (t < 4 / 11.0f) return hop(0, 0);
  if (t < 8 / 11.0f) return hop(6 / 11.0f, 0.75f);
  if (t < 10 / 11.0f) return hop(9 / 11.0f, 0.9375f);
  return hop(21 / 22.0f, 0.984375f);
}
float Easing::BounceEaseInOut(float t) {
  return t < 0.5f ? 0.5f * BounceEaseIn(2 * t) : 0.5f * BounceEaseOut(2 * t - 1) + 0.5f;
}

float Easing::QuadEaseIn(float t) { return t * t; }
float Easing::QuadEaseOut(float t) { return -t * (t - 2); }
float Easing::QuadEaseInOut(float t) {
  const float u = 2 * t;
  return u < 1 ? 0.5f * u * u : -0.5f * ((u - 1) * (u - 3) - 1);
}

// Negative until t is about 0.63; at 0.5 it is 0.25 * (1.35079 - 1.70158), about -0.0877.
float Easing::BackEaseIn(float t) { return t * t * ((OVERSHOOT + 1) * t - OVERSHOOT); }
float Easing::BackEaseOut(float t) {
  const float u = t - 1;
  return u * u * ((OVERSHOOT + 1) * u + OVERSHOOT) + 1;
}
float Easing::BackEaseInOut(float t) {
  const float u = 2 * t, v = u - 2;
  if (u < 1) return 0.5f * (u * u * ((OVERSHOOT_IN_OUT + 1) * u - OVERSHOOT_IN_OUT));
  return 0.5f * (v * v * ((OVERSHOOT_IN_OUT + 1) * v + OVERSHOOT_IN_OUT) + 2);
}

// Only the start needs a special case: at t = 1 the exponent is 0 and the power exactly 1.
float Easing::ExpoEaseIn(float t) { return t == 0 ? 0 : Power2(10 * (t - 1)); }
float Easing::ExpoEaseOut(float t) { return t == 1 ? 1 : 1 - Power2(-10 * t); }
float Easing::ExpoEaseInOut(float t) {
  if (IsAtEnd(t)) return t;
  const float u = 2 * t - 1;
  return u < 0 ? 0.5f * Power2(10 * u) : 0.5f * (2 - Power2(-10 * u));
}

float Easing::CircEaseIn(float t) { return 1 - Root(1 - t * t); }
float Easing::CircEaseOut(float t) { return Root(1 - (t - 1) * (t - 1)); }
float Easing::CircEaseInOut(float t) {
  // In the second half v runs from -1 to 0.
  const float u = 2 * t, v = u - 2;
  return u < 1 ? 0.5f * (1 - Root(1 - u * u)) : 0.5f * (Root(1 - v * v) + 1);
}

float Easing::QuartEaseIn(float t) { return t * t * t * t; }
float Easing::QuartEaseOut(float t) { return 1 - QuartEaseIn(t - 1); }
float Easing::QuartEaseInOut(float t) {
  const float u = 2 * t;
  return u < 1 ? 0.5f * QuartEaseIn(u) : -0.5f * (QuartEaseIn(u - 2) - 2);
}

float Easing::QuintEaseIn(float t) { return t * t * t * t * t; }
// An odd power keeps the minus sign of t - 1, so 1 is added; the even power in QuartEaseOut has to
// be subtracted from 1 instead.
float Easing::QuintEaseOut(float t) { return QuintEaseIn(t - 1) + 1; }
float Easing::QuintEaseInOut(float t) {
  const float u = 2 * t;
  return u < 1 ? 0.5f * QuintEaseIn(u) : 0.5f * (QuintEaseIn(u - 2) + 2);
}

float Easing::SineEaseIn(float t) { return 1 - Cosine(t * PI / 2); }
float Easing::SineEaseOut(float t) { return Sine(t * PI / 2); }
float Easing::SineEaseInOut(float t) { return -0.5f * (Cosine(PI * t) - 1); }

EasingFunction TweenUtil::GetEasingFunction(EasingType type) {
  // Ordered like EasingType, whose value is the index here. A curve put in one place in only one
  // of the two would shift the meaning of the types behind it.
  static constexpr std::array<EasingFunction, 28> CURVES = {
      &Easing::Linear,         &Easing::ElasticEaseIn,  &Easing::ElasticEaseOut,  &Easing::ElasticEaseInOut,
      &Easing::BounceEaseIn,   &Easing::BounceEaseOut,  &Easing::BounceEaseInOut, &Easing::QuadEaseIn,
      &Easing::QuadEaseOut,    &Easing::QuadEaseInOut,  &Easing::BackEaseIn,      &Easing::BackEaseOut,
      &Easing::BackEaseInOut,  &Easing::ExpoEaseIn,     &Easing::ExpoEaseOut,     &Easing::ExpoEaseInOut,
      &Easing::CircEaseIn,     &Easing::CircEaseOut,    &Easing::CircEaseInOut,   &Easing::QuartEaseIn,
      &Easing::QuartEaseOut,   &Easing::QuartEaseInOut, &Easing::QuintEaseIn,     &Easing::QuintEaseOut,
      &Easing::QuintEaseInOut, &Easing::SineEaseIn,     &Easing::SineEaseOut,     &Easing::SineEaseInOut};
  // As an unsigned number -1 becomes 4294967295, so the one comparison below catches negative
  // types as well as too large ones.
  const auto index = static_cast<uint32_t>(type);
  return CURVES[index < CURVES.size() ? index : 0];
}

}  // namespace Zal
