// The ground that battles take place on: a round floor between trees and rocks, in the colours of its arena.
#pragma once
#include "engine/math/vector.h"
#include "engine/rendering/mesh.h"

namespace Zal {

struct ArenaColours {
  Engine::Colour Floor, Ring, Ground, Stone, Tree, Sky, Haze;
  bool HasLightning = false;

  // By the name of the arena's scene.
  static ArenaColours Of(const std::string& arena);
};

Engine::Ptr<Engine::Mesh> MakeArena(const ArenaColours& colours);

}  // namespace Zal
