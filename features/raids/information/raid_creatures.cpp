#include "features/raids/information/raid_creatures.h"

namespace Zal {

Ptr<Creature> CreatureOf(const RaidData::RaidAIPlayerData& opponent) {
  const auto creature =
      PVEBattleCreature::CreateCreatureFromPVEBattleCreature(opponent.Creature).As<Creature>();
  return creature && creature->Data ? creature : nullptr;
}

Ptr<Creature> BossOf(const RaidData& raid) {
  return raid.AiPlayers.empty() ? nullptr : CreatureOf(raid.AiPlayers.front());
}

}  // namespace Zal
