// The ground on which the drone meets a creature where there is no town: a meadow with a forest around it and hills behind.
#pragma once
#include <vector>

#include "engine/rendering/mesh.h"
#include "engine/scene/random.h"

namespace Zal {

struct DroneLandColours {
  Engine::Colour Grass, Meadow, Flower, Tree, Trunk, Stone, Hill, Sky, Haze;

  // A meadow in spring, in late summer, or by the sea.
  static DroneLandColours Draw(Engine::Random& random);
};

struct DroneLand {
  static constexpr float MEADOW = 62;  // metres from its middle to the first trees, where creatures escape
};
std::vector<Engine::Ptr<Engine::Mesh>> MakeDroneLand(const DroneLandColours& colours);

}  // namespace Zal
