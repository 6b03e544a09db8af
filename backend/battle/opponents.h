// Who fights against whom, by what a client asks for. What it asks comes from outside: creatures that the player doesn't
// have, or missions that don't exist, are refused.
#pragma once
#include "backend/battle/match.h"

namespace Backend {

// As a client's request names it. Undefined for another text.
Zal::GameMode ModeOf(std::string_view name);

// Answers the match for a request of "j.cmc" that needs no second player.
MatchSetup AgainstComputer(Account& player, const Zal::CreateMatch_Request& request);
// Each with the team for such battles.
MatchSetup BetweenPlayers(Account& one, Account& other, const Zal::CreateMatch_Request& request);

// The player's own creatures, as they are now.
std::vector<Engine::Ptr<Zal::Creature>> TeamOf(Account& player, const std::vector<std::string>& species);

}  // namespace Backend
