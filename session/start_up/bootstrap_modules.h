// The two kinds of start-up, which have the same modules in the same order. A new module joins them in
// the .cpp. What a feature fetches, its own setup.cpp makes known. It runs once the player's saves are there:
//
//   DefineStartUpModule<GlimraEventBootstrapModule>(world);
#pragma once
#include "engine/scene/world.h"
#include "session/start_up/user_bootstrap.h"

namespace Zal {

// Brings the client from nothing to a session.
Ptr<UserBootstrap> FullBootstrap();
// Brings a game that was playing already back to its session.
Ptr<UserBootstrap> DefaultBootstrap();

struct FeatureModules {
  std::vector<std::function<void(UserBootstrap&)>> AddTo;
};
template <class Module>
void DefineStartUpModule(Engine::World& world) {
  world.Get<FeatureModules>().AddTo.push_back([](UserBootstrap& bootstrap) { bootstrap.AddState<Module>(); });
}

}  // namespace Zal
