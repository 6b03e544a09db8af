// Small models of what players collect, win and buy, and of who guides them, for pictures of it. Each is about two units wide.
#pragma once
#include <string>

#include "engine/core/ptr.h"
#include "engine/rendering/mesh.h"

namespace Zal::ItemModels {

// By a name of several words, such as "store_gems_sack" or "any_epic_dna". None for what isn't a good.
Engine::Ptr<Engine::Mesh> Find(const std::string& name);

}  // namespace Zal::ItemModels
