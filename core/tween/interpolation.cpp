/*
 * Goes from start towards end by the given share of the distance. The number overloads then round
 * to a whole value, while the vector keeps its fractions.
 */
#include "core/tween/interpolation.h"

#include "base/values/numbers.h"

namespace Zal {

Engine::Vector3 Interpolation::Interpolate(Engine::Vector3 start, Engine::Vector3 end,
                                           float currentProgress) {
  return start + (end - start) * currentProgress;
}

int64_t Interpolation::Interpolate(int64_t start, int64_t end, float currentProgress) {
  // The ends skip the calculation in float, which can't hold every large integer: 123456789 would
  // become 123456792.
  if (currentProgress == 0) return start;
  if (currentProgress == 1) return end;
  const auto distance = static_cast<float>(Orvex::SubtractWrapping(end, start));
  const float value = distance * currentProgress + static_cast<float>(start);
  return Orvex::ToInteger<int64_t>(Orvex::RoundHalfToEven(value));
}

float Interpolation::Interpolate(float start, float end, float currentProgress) {
  // The result stays a float but has no fraction: from 0 to 10, a progress of 0.25 gives 2.5 and
  // so 2.
  return static_cast<float>(Orvex::RoundHalfToEven((end - start) * currentProgress + start));
}

}  // namespace Zal
