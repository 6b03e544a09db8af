// The ground that battles take place on: a round floor between trees and rocks, in the colours of its arena.
#pragma once
#include "engine/math/vector.h"
#include "engine/rendering/mesh.h"

namespace Zal {

struct ArenaColours {
  Engine::Colour Floor, Ring, Ground, Stone, Tree, Sky, Haze;

  // Each arena has its own, by the name of its record.
  static ArenaColours Of(const std::string& arena);
};

Engine::Ptr<Engine::Mesh> MakeArena(const ArenaColours& colours);

}  // namespace Zal
