// Values on the straight line between two others. The progress isn't clamped; see Engine::Lerp for that.
#pragma once
#include <cstdint>

#include "engine/math/vector.h"

namespace Zal {

class Interpolation {
 public:
  static Engine::Vector3 Interpolate(Engine::Vector3 start, Engine::Vector3 end, float currentProgress);
  // Both to the nearest whole number, halves to the even one. The ends of an int64_t are exact, however large they are.
  static int64_t Interpolate(int64_t start, int64_t end, float currentProgress);
  static float Interpolate(float start, float end, float currentProgress);
};

}  // namespace Zal
