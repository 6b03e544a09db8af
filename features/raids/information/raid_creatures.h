// The creatures that wait in a raid, at their levels.
#pragma once
#include "commands/creatures/creature.h"
#include "data/records/battles/raid_data.h"

namespace Zal {

// None for an opponent without one.
Ptr<Creature> CreatureOf(const RaidData::RaidAIPlayerData& opponent);
Ptr<Creature> BossOf(const RaidData& raid);

}  // namespace Zal
