// The ground that battles take place on: a round floor between banners, woods and mountains, in the colours of its
// arena.
#pragma once
#include "engine/math/vector.h"
#include "engine/rendering/mesh.h"

namespace Zal {

// What stands around the floor, besides rocks.
enum class Growth { Pines, Trees, Palms, Cacti, Columns, Mushrooms };

struct ArenaColours {
  Engine::Colour Floor, Ring, Ground, Stone, Tree, Sky, Haze;
  Growth Growing = Growth::Pines;
  Engine::Colour Air;  // of what floats in it
  bool DoesAirFall = false;
  bool HasLightning = false;

  // By the name of the arena's scene.
  static ArenaColours Of(const std::string& arena);
};

Engine::Ptr<Engine::Mesh> MakeArena(const ArenaColours& colours);

}  // namespace Zal
