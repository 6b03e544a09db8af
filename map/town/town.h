// A made-up town: streets, houses, parks and ponds, the same at a place each time. It stands in for the
// streets of the real world wherever nothing tells those.
#pragma once
#include "engine/math/vector.h"
#include "engine/rendering/mesh.h"

namespace Zal {

// What the town and the sky over it are painted in.
struct TownColours {
  Engine::Colour Ground, Street, MainStreet, Kerb, Park, Water, Wall, Roof, Tree, Sky, Haze;

  static const TownColours DAY, DUSK, NIGHT;
};

// What lies around a place, both in metres from where the world's meridians begin, X to the east and Y to the
// north. There is a model for each block between streets, so that those out of sight cost nothing; the middle of
// all is that place.
std::vector<Engine::Ptr<Engine::Mesh>> MakeTown(Engine::Vector2 place, float radius,
                                                const TownColours& colours);

}  // namespace Zal
