// The players whom the computer plays (backend/companions/companions.h) take part in seasons and tournaments, so that
// their lists live.
#pragma once
#include "backend/framework/world.h"

namespace Zal {

class ITournamentEvent;

}  // namespace Zal

namespace Backend {

// They enter it, and fight their first battles there. To be called whenever a player has entered.
void LetCompanionsEnter(World& world, const Zal::ITournamentEvent& tournament);
// If it is a tournament's that runs, some of them have fought there since somebody last looked. To be called whenever somebody
// does.
void LetCompanionsFight(World& world, int64_t leaderboard);

}  // namespace Backend
