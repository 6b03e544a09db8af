// A half line, as pointers and eyes aim.
#pragma once
#include "engine/math/vector.h"

namespace Engine {

struct Ray {
  Vector3 Origin, Direction{0, 0, 1};
  Vector3 At(float distance) const { return Origin + Direction.Normalised() * distance; }
};

}  // namespace Engine
