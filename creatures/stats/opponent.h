// Who fights for the computer in a battle that is written down: screens show the same creature as the server lets fight.
#pragma once
#include "commands/creatures/creature.h"
#include "data/records/battles/pve_battle_data.h"

namespace Zal {

// With the stat points of its level, and with its milestones, unless its record says others. None for a species that the
// game no longer has.
Ptr<Creature> MakeOpponent(const Ptr<IBattleCreatureData>& entry);

}  // namespace Zal
