// Starts the game in a new world: its folders, its device and its first scene.
#pragma once
#include <memory>

#include "app/options.h"
#include "app/two_processes.h"
#include "engine/scene/forward.h"

namespace Zal {

void StartGame(Engine::World& world, const Options& options, Engine::Directories folders);
inline void StartGame(Engine::World& world, const Options& options) {
  StartGame(world, options, DirectoriesFor(options));
}

// Ends a world that wants to begin anew (Engine::World::BeginAnew), and starts the game in the next one, as if the player had
// opened it again. The backend on this machine goes on meanwhile, and what was asked for once isn't done again.
std::unique_ptr<Engine::World> BeginAnew(std::unique_ptr<Engine::World> last);

}  // namespace Zal
