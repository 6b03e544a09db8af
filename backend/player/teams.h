// Which of his creatures a player brings to a battle.
#pragma once
#include "backend/framework/account.h"
#include "commands/creatures/creature.h"
#include "commands/creatures/creature_deck.h"

namespace Backend {

// Of one side of a battle.
inline constexpr size_t LARGEST_TEAM = 4;

// With whom he fights in the arena. Who hasn't chosen a team brings his strongest creatures.
std::vector<Engine::Ptr<Zal::Creature>> MainTeamOf(Account& player,
                                                   const Engine::Ptr<Zal::CreatureDeck>& deck = nullptr);

// The player's own creatures, as they are now.
std::vector<Engine::Ptr<Zal::Creature>> TeamOf(Account& player, const std::vector<std::string>& species);

}  // namespace Backend
