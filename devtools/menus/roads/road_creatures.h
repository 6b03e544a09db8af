// The species that may take part on a road, and how the player's creatures are there.
#pragma once
#include "data/records/creatures/creature_hp_state.h"
#include "devtools/framework/debug_menu.h"

namespace Zal {

struct RoadCreatures {
  std::string Ownership = "All", Health = "All";  // which are listed
  DebugMenu::TableState Table;
};

using StateOfSpecies = std::function<Engine::Ptr<CreatureHpState>(const std::string& species)>;
// Answers the one that is chosen, if the player has it.
std::string ListCreatures(DebugMenu& menu, RoadCreatures& shown, const std::vector<std::string>& species,
                          const StateOfSpecies& stateOf);

}  // namespace Zal
