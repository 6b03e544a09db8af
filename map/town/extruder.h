// Draws borders around buildings: a flat strip along the outline on the ground.
#pragma once
#include <array>
#include <vector>

#include "engine/math/vector.h"

namespace Zal {

struct Extruder {
  // X to the east, Z to the north. One that ends where it began is closed.
  using Outline = std::vector<Engine::Vector3>;
  using Strip = std::vector<std::array<Engine::Vector3, 4>>;

  // Outside of outlines that run against the clock, seen from above. Without two points there is nothing.
  static Strip AddBuildingBorder(const Outline& outline, float width = 1);
  // With a point before the first one and one after the last, which tell where the path comes from and leads to.
  static Outline PadEdgeSequence(const Outline& outline);
};

}  // namespace Zal
