// Where things stand that look as if scattered by chance, and stand there again each time.
#pragma once
#include <cmath>

#include "engine/math/vector.h"

namespace Engine {

// From one thing to the next on a circle, in radians: no pattern that anybody sees.
constexpr float GOLDEN_ANGLE = 2.39996f;

// Level, from the Z axis towards the X axis.
inline Vector3 AtAngle(float angle, float distance, float height = 0) {
  return {std::sin(angle) * distance, height, std::cos(angle) * distance};
}

// From 0 to 1, spread evenly over the numbers. Each of a thing's features takes a step of its own, such as 0.618.
inline float Spread(int number, float step) { return std::fmod(float(number) * step, 1.0f); }

}  // namespace Engine
