// What the player is about to do with a creature's stat tokens: changes that wait until he confirms them.
#pragma once
#include <map>

#include "creatures/stats/creature_stat_distribution_helper.h"

namespace Zal {

class StatDistribution {
 public:
  // Why a stat can't be raised.
  enum class Obstacle { None, NoPoints, NoResources, Limit, NeverRaised };

  explicit StatDistribution(Ptr<Creature> creature) { Begin(std::move(creature)); }
  // Drops all changes, and goes on from the creature as it is now.
  void Begin(Ptr<Creature> creature);

  const Creature& GetCreature() const { return *_creature; }
  int32_t AvailableStatTokens() const;
  // The resources that all changes cost together, once for each resource.
  std::vector<Ptr<ResourceCost>> TotalCost() const;

  Obstacle FindObstacle(EAttributeType stat) const;
  // Confirmed levels can't be lowered here.
  bool CanLower(EAttributeType stat) const { return LevelOffsetOf(stat) > 0; }
  // Both do nothing when that isn't possible.
  void Raise(EAttributeType stat);
  void Lower(EAttributeType stat);
  // Spreads the available tokens over the stats, beside the changes that are there.
  void AutoAssign();
  // Makes the levels of a former distribution changes of this one, unless the tokens don't suffice for all.
  void Restore(const CreatureStatDistributionHelper::StatLevels& levels);

  int32_t LevelOffsetOf(EAttributeType stat) const;
  bool HasChanges() const;
  // By how many levels each stat is to be raised; without those that stay.
  const std::map<EAttributeType, int32_t>& LevelOffsets() const { return _levelOffsets; }
  // The creature has levels that a reset would take back.
  bool HasConfirmedLevels() const;
  const CreatureStatDistributionHelper::StatLevels& ConfirmedLevels() const { return _levels; }

 private:
  using StatLevels = CreatureStatDistributionHelper::StatLevels;
  int32_t LevelOf(EAttributeType stat) const;
  std::vector<Ptr<ResourceCost>> CostWith(EAttributeType raisedStat) const;

  Ptr<Creature> _creature;
  StatLevels _levels;  // confirmed ones
  std::map<EAttributeType, int32_t> _levelOffsets;
};

}  // namespace Zal
