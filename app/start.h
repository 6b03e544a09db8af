// Starts the game in a new world: its folders, its device and its first scene.
#pragma once
#include "app/options.h"
#include "app/two_processes.h"
#include "engine/scene/forward.h"

namespace Zal {

void StartGame(Engine::World& world, const Options& options, Engine::Directories folders);
inline void StartGame(Engine::World& world, const Options& options) {
  StartGame(world, options, DirectoriesFor(options));
}

}  // namespace Zal
