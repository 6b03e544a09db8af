// Whether a feature is of use to this player once it is open, so that nobody is told of what he can't reach. The folder that
// knows answers in its setup.cpp:
//
//   DefineUse(world, Unlockable::Recycling, [] { return HasRecyclingTab(); });
//
// A feature for which nobody answers is of use to everybody, unless it is switched off. What it answers may change while the game runs.
#pragma once
#include <functional>
#include <map>

#include "data/records/features/unlockable_data.h"
#include "engine/scene/world.h"

namespace Zal {

struct UsesOfFeatures {
  std::map<Unlockable, std::function<bool()>> ByFeature;
};

inline void DefineUse(Engine::World& world, Unlockable feature, std::function<bool()> isOfUse) {
  world.Get<UsesOfFeatures>().ByFeature[feature] = std::move(isOfUse);
}

}  // namespace Zal
