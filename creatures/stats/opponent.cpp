#include "creatures/stats/opponent.h"

#include "creatures/stats/creature_stat_distribution_helper.h"
#include "data/records/map/isle_battle_data.h"

namespace Zal {

Ptr<Creature> MakeOpponent(const Ptr<IBattleCreatureData>& entry) {
  const auto creature = entry->MakeCreature().As<Creature>();
  if (!creature || !creature->Data) return nullptr;
  CreatureStatDistributionHelper::PrepareForComputer(*creature);
  const auto isle = entry.As<IsleBattleData::IsleBattleCreature>();
  if (!isle || !isle->OverrideScalingData) return creature;
  // A record may leave the milestones to the level.
  const OpponentScalingData& scaling = *isle->OverrideScalingData;
  if (scaling.MilestoneLevel >= 0) creature->MilestoneLevel = scaling.MilestoneLevel;
  creature->CreaturePrestigeLevel = scaling.PrestigeLevel;
  return creature;
}

}  // namespace Zal
