// The ground on which the drone meets a creature: a meadow with a forest around it and hills behind.
#pragma once
#include <vector>

#include "engine/rendering/mesh.h"

namespace Zal {

struct DroneLandColours {
  Engine::Colour Grass, Meadow, Flower, Tree, Trunk, Stone, Hill, Sky, Haze;

  // Each type of place has its own.
  static DroneLandColours Of(const std::string& placeType);
};

struct DroneLand {
  static constexpr float MEADOW = 62;  // metres from its middle to the first trees, where creatures escape
};
std::vector<Engine::Ptr<Engine::Mesh>> MakeDroneLand(const DroneLandColours& colours);

}  // namespace Zal
