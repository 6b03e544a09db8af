// Computer players who come into raid lobbies, so that one person can play. They leave a place for somebody whom he knows,
// unless he looks for any players.
#pragma once
#include <string>
#include <vector>

#include "backend/framework/forward.h"
#include "commands/creatures/creature.h"

namespace Backend {

// From now on, until the lobby ends. Nothing more happens when somebody does so already.
void KeepCompany(World& world, const std::string& lobby);
// At once, one for each of these creatures, who brings one like it, as long as there are free places.
void FillLobby(World& world, const std::string& id, const std::vector<Engine::Ptr<Zal::Creature>>& creatures);

}  // namespace Backend
