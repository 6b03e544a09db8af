// The season of the battle pass. What a player has reached in it is in backend/battle_pass/battle_pass.h.
#pragma once
#include "backend/framework/account.h"

namespace Zal {

struct BattlePassEvent;

}  // namespace Zal

namespace Backend {

// None between two seasons.
Engine::Ptr<Zal::BattlePassEvent> RunningSeason(World& world);
// The season to which points count for him at the moment, by its tracking id: from the level on that opens the pass, and
// until the grace period. Otherwise empty.
std::string SeasonThatGainsPoints(Account& player);

}  // namespace Backend
