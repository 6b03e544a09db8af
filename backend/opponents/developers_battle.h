// A battle as a developer composes it: with any creatures against any, whether it is open to him or not. Only a brawl has to
// run.
#pragma once
#include "backend/battle/match.h"

namespace Backend {

// In a mode of one against one, the first player of each side fights. A raid takes the first side as its members, and a
// brawl the creatures of all players. Who has no creatures of his own in the developer's decks (CheatDecks) has those that
// the battle would give him.
MatchSetup ChosenByDeveloper(Account& player, const Zal::CreateMatch_Request& request);

}  // namespace Backend
