// The scenes in which battles are fought: a land by the arena's name, and on it the board, the cameras and whatever else
// a battle needs.
#pragma once
#include <string>

#include "engine/scene/forward.h"

namespace Zal {

// From now on these scenes can be loaded. Some arenas have their land in a scene of its own; for the others, its name is
// empty.
void DefineArena(Engine::World& world, const std::string& scene, const std::string& staticScene);

}  // namespace Zal
