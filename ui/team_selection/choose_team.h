// Lets the player choose his team for a battle. It begins with the one that he last chose for it, and keeps what he
// chooses: also when he leaves, but only until he fights where other battles begin with the same team. Main thread only.
#pragma once
#include "commands/creatures/creature_deck.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {

// The kind and the id name the deck that is kept. The action begins the battle.
void ChooseTeam(const Ptr<PveInitializeStrategy>& strategy, CreatureDeckContextId kind,
                const std::string& deckId, PveTeamSelectController::TeamAction start);

}  // namespace Zal
