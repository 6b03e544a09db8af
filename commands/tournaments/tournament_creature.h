// A creature as it fights in a tournament. The client shows it so, and the server has it fight so.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/tournaments/tournament_event.h"

namespace Zal {

// A copy. Where all fight at the same level, neither prestige nor boosts count. Milestones above the tournament's limit
// never do.
Ptr<Creature> AsInTournament(const Creature& creature, const ITournamentEvent& tournament);

}  // namespace Zal
