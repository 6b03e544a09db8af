// Creatures that a battle puts into places of the player's team, whether he has them or not. The team selection and the
// server go by the same.
#pragma once
#include "commands/creatures/creature.h"
#include "data/records/battles/constraint.h"

namespace Zal {

// A new one each time; none where the player chooses.
Ptr<Creature> ForcedCreatureOf(const ITeamSelectSlotData& place);
// All places are taken: there is nothing left to choose.
bool AreAllForced(const std::vector<Ptr<ITeamSelectSlotData>>& places);

}  // namespace Zal
