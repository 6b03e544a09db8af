#include "creatures/sheet/parts/stat_distribution.h"

#include <algorithm>

namespace Zal {

using Rules = CreatureStatDistributionHelper;

void StatDistribution::Begin(Ptr<Creature> creature) {
  _creature = std::move(creature);
  _levels = _creature->GetStatLevels(_creature->Level);
  _levelOffsets.clear();
}

int32_t StatDistribution::LevelOf(EAttributeType stat) const {
  const auto level = _levels.find(stat);
  return level == _levels.end() ? 0 : level->second;
}

int32_t StatDistribution::LevelOffsetOf(EAttributeType stat) const {
  const auto offset = _levelOffsets.find(stat);
  return offset == _levelOffsets.end() ? 0 : offset->second;
}

int32_t StatDistribution::AvailableStatTokens() const {
  int32_t available = _creature->UnassignedPoints;
  for (const auto& [stat, offset] : _levelOffsets) {
    const int32_t level = LevelOf(stat);
    available -= Rules::GetTotalStatTokensCostFromOriginalToNewLevel(*_creature, level, level + offset);
  }
  return available;
}

std::vector<Ptr<ResourceCost>> StatDistribution::CostWith(EAttributeType raisedStat) const {
  std::vector<Ptr<ResourceCost>> total;
  for (const auto& stat : Rules::ORDERED_STATS) {
    const int32_t level = LevelOf(stat.Type);
    const int32_t newLevel = level + LevelOffsetOf(stat.Type) + (stat.Type == raisedStat ? 1 : 0);
    const auto costs = Rules::GetTotalResourceCostFromOriginalToNewLevel(*_creature, level, newLevel);
    total.insert(total.end(), costs.begin(), costs.end());
  }
  return ResourceCost::MergeResourceCosts(total);
}

std::vector<Ptr<ResourceCost>> StatDistribution::TotalCost() const { return CostWith(EAttributeType::None); }

StatDistribution::Obstacle StatDistribution::FindObstacle(EAttributeType stat) const {
  if (Rules::GetStatCapValueForAttribute(*_creature, stat) == 0) return Obstacle::NeverRaised;
  const auto canBuy = [](const auto& cost) { return cost->CanBuy(); };
  if (!std::ranges::all_of(CostWith(stat), canBuy)) return Obstacle::NoResources;
  const int32_t offset = LevelOffsetOf(stat), level = LevelOf(stat) + offset;
  const int32_t points = Rules::GetTotalStatTokensCostFromOriginalToNewLevel(*_creature, level, level + 1);
  if (AvailableStatTokens() < points) return Obstacle::NoPoints;
  return Rules::GoBeyondAttributeCapByUpgrading(*_creature, offset + 1, stat) ? Obstacle::Limit
                                                                              : Obstacle::None;
}

void StatDistribution::Raise(EAttributeType stat) {
  if (FindObstacle(stat) == Obstacle::None) _levelOffsets[stat]++;
}

void StatDistribution::Lower(EAttributeType stat) {
  if (CanLower(stat) && --_levelOffsets[stat] == 0) _levelOffsets.erase(stat);
}

void StatDistribution::AutoAssign() {
  StatLevels levels;
  for (const auto& stat : Rules::ORDERED_STATS)
    levels[stat.Type] = LevelOf(stat.Type) + LevelOffsetOf(stat.Type);
  Rules::AutoAssignStatTokens(*_creature, levels, AvailableStatTokens());
  for (const auto& [stat, level] : levels) {
    if (level != LevelOf(stat)) _levelOffsets[stat] = level - LevelOf(stat);
  }
}

void StatDistribution::Restore(const StatLevels& levels) {
  const auto before = _levelOffsets;
  for (const auto& [stat, level] : levels) {
    if (level > 0) _levelOffsets[stat] += level;
  }
  if (AvailableStatTokens() < 0) _levelOffsets = before;
}

bool StatDistribution::HasConfirmedLevels() const {
  return std::ranges::any_of(_levels, [](const auto& level) { return level.second > 0; });
}

bool StatDistribution::HasChanges() const {
  return std::ranges::any_of(_levelOffsets, [](const auto& offset) { return offset.second != 0; });
}

}  // namespace Zal
