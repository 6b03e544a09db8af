#include "creatures/stats/creature_stat_distribution_helper.h"

#include <algorithm>

#include "creatures/stats/creature_helper.h"
#include "creatures/stats/creature_prestige_helper.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_attributes_distribution_data.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

using Helper = CreatureStatDistributionHelper;

const std::array<Helper::Stat, 6> Helper::ORDERED_STATS = {
    {{EAttributeType::Attack, "Attack"},
     {EAttributeType::Health, "Health"},
     {EAttributeType::Speed, "Speed"},
     {EAttributeType::Defense, "Defense"},
     {EAttributeType::CriticalHitChance, "CriticalHitChance"},
     {EAttributeType::CriticalHitMultiplier, "CriticalHitMultiplier"}}};

namespace {

// One of a distribution's records; none where the species or the data lacks it.
template <class T>
Ptr<T> Find(const Creature& creature, DataLink<T> CreatureAttributesDistributionData::* link) {
  const auto distribution = creature.Data ? creature.Data->Distribution.GetNoWarning() : nullptr;
  return distribution ? ((*distribution).*link).GetNoWarning() : nullptr;
}
Ptr<StatTokensCostData> CostsOf(const Creature& creature) {
  return Find(creature, &CreatureAttributesDistributionData::TokenCostPerPointSpent);
}

// One of the stats in a record of them.
template <class Stats>
float ValueOf(const Stats& stats, EAttributeType stat) {
  switch (stat) {
    case EAttributeType::Health:
      return static_cast<float>(stats.Health);
    case EAttributeType::Attack:
      return static_cast<float>(stats.Attack);
    case EAttributeType::Speed:
      return static_cast<float>(stats.Speed);
    case EAttributeType::Defense:
      return stats.Defense;
    case EAttributeType::CriticalHitChance:
      return stats.CriticalHitChance;
    case EAttributeType::CriticalHitMultiplier:
      return stats.CriticalHitMultiplier;
    default:
      return 0;
  }
}

}  // namespace

int32_t Helper::GetTotalStatPointsFromCreatureLevelChange(const Creature& creature, int32_t originalLevel,
                                                          int32_t newLevel) {
  if (newLevel < originalLevel) {
    return -GetTotalStatPointsFromCreatureLevelChange(creature, newLevel, originalLevel);
  }
  const auto points = Find(creature, &CreatureAttributesDistributionData::PointsPerLevel);
  int32_t total = 0;
  for (int32_t level = originalLevel + 1; points && level <= newLevel; level++) {
    total += points->GetStatTokenOnCreatureLevel(level);
  }
  return total;
}

int32_t Helper::GetTotalStatTokensCostFromOriginalToNewLevel(const Creature& creature, int32_t originalLevel,
                                                             int32_t newLevel) {
  if (newLevel < originalLevel) {
    return -GetTotalStatTokensCostFromOriginalToNewLevel(creature, newLevel, originalLevel);
  }
  const auto costs = CostsOf(creature);
  int32_t total = 0;
  for (int32_t level = originalLevel; costs && level < newLevel; level++) {
    total += costs->GetTokensRequiredForStatLevel(level);
  }
  return total;
}

int32_t Helper::GetTokenSpentOnAttribute(const Creature& creature, EAttributeType stat) {
  const auto* const known = std::ranges::find(ORDERED_STATS, stat, &Stat::Type);
  return GetTotalStatTokensCostFromOriginalToNewLevel(creature, 0,
                                                      creature.GetAttributePoints(known->Name).value_or(0));
}

std::vector<Ptr<ResourceCost>> Helper::GetTotalResourceCostFromOriginalToNewLevel(const Creature& creature,
                                                                                  int32_t originalLevel,
                                                                                  int32_t newLevel) {
  const auto costs = CostsOf(creature);
  std::vector<Ptr<ResourceCost>> total;
  const auto add = [&total](const std::vector<Ptr<ResourceCost>>& prices) {
    total.insert(total.end(), prices.begin(), prices.end());
  };
  if (!costs) return total;
  for (int32_t level = originalLevel; level < newLevel; level++)
    add(costs->GetLevelUpCostForStatLevel(level));
  for (int32_t level = originalLevel; level > newLevel; level--) {
    add(costs->GetLevelDownCostForStatLevel(level));
  }
  return total;
}

float Helper::GetStatCapValueForAttribute(const Creature& creature, EAttributeType stat) {
  const auto caps = Find(creature, &CreatureAttributesDistributionData::Cap);
  return caps ? ValueOf(*caps, stat) : 0;
}

float Helper::GetBaseAttributeValueFromCreatureAttributeData(const Creature& creature, EAttributeType stat) {
  const Ptr<CreatureAttributesData> base = creature.Data->GetAttribute(0);
  const LabEvolutionTable* const row =
      creature.Data->Rarity()->GetEvoTableConsiderMaxLevelOverflow(creature.Level);
  const float coefficient = (row ? row->PowerCoef : 100) / 100;
  switch (stat) {
    case EAttributeType::Health:
      return coefficient * static_cast<float>(base->HealthPoint);
    case EAttributeType::Attack:
      return coefficient * static_cast<float>(base->MaxAttackPower);
    case EAttributeType::Speed:
      return static_cast<float>(base->Speed);
    case EAttributeType::Defense:
      return base->Defence;
    case EAttributeType::CriticalHitChance:
      return base->CriticalHitChance;
    case EAttributeType::CriticalHitMultiplier:
      return base->CriticalHitMultiplier;
    default:
      return 0;
  }
}

float Helper::GetCreatureUpgradedAttributeValue(const Creature& creature, int32_t levelOffset,
                                                EAttributeType stat) {
  const auto gains = Find(creature, &CreatureAttributesDistributionData::AttributesPerStatLevel);
  const auto levels = creature.GetStatLevels(creature.Level);
  const auto level = levels.find(stat);
  const int32_t newLevel = (level == levels.end() ? 0 : level->second) + levelOffset;
  return GetBaseAttributeValueFromCreatureAttributeData(creature, stat) +
         (gains ? ValueOf(*gains, stat) * static_cast<float>(newLevel) : 0);
}

float Helper::GetCreatureTotalUpgradedAttributeValue(const Creature& creature, int32_t levelOffset,
                                                     EAttributeType stat) {
  using enum AepTierData::AttributeType;
  if (GoBeyondAttributeCapByUpgrading(creature, levelOffset, stat)) {
    return GetStatCapValueForAttribute(creature, stat);
  }
  const float value = GetCreatureUpgradedAttributeValue(creature, levelOffset, stat);
  const auto type = stat == EAttributeType::Health   ? Health
                    : stat == EAttributeType::Attack ? Attack
                    : stat == EAttributeType::Speed  ? Speed
                                                     : Invalid;
  if (type == Invalid) return value;
  const float boost = CreatureHelper::GetBoost(creature, type).Bonus;
  const float prestige = CreaturePrestigeHelper::GetPrestigeBonusStatByType(
      *creature.Data, creature.CreaturePrestigeLevel, type);
  return type == Speed ? prestige + (value + boost) : prestige * (value * boost);
}

bool Helper::GoBeyondAttributeCapByUpgrading(const Creature& creature, int32_t levelOffset,
                                             EAttributeType stat) {
  if (!Find(creature, &CreatureAttributesDistributionData::Cap)) return false;
  const float cap = GetStatCapValueForAttribute(creature, stat);
  return cap == 0 || GetCreatureUpgradedAttributeValue(creature, levelOffset, stat) > cap;
}

int32_t Helper::AutoAssignStatTokens(const Creature& creature, StatLevels& levels, int32_t tokens) {
  const auto costs = CostsOf(creature);
  StatLevels own = creature.GetStatLevels(creature.Level);
  for (bool hasRaised = bool(costs); hasRaised;) {
    hasRaised = false;
    for (const Stat& stat : ORDERED_STATS) {
      int32_t& level = levels[stat.Type];
      if (GoBeyondAttributeCapByUpgrading(creature, level + 1 - own[stat.Type], stat.Type)) continue;
      // A level that costs nothing would be raised for ever.
      const int32_t cost = std::max(1, costs->GetTokensRequiredForStatLevel(level));
      if (tokens < cost) return tokens;
      tokens -= cost;
      level++;
      hasRaised = true;
    }
  }
  return tokens;
}

void Helper::PrepareForComputer(Creature& creature) {
  const auto milestones = creature.Data ? creature.Data->Milestone.GetNoWarning() : nullptr;
  creature.MilestoneLevel = milestones ? milestones->GetMilestoneLevel(creature.Level)
                                       : CreatureMilestoneData::BASE_MILESTONE_LEVEL;
  creature.Attributes = {};
  StatLevels levels;
  AutoAssignStatTokens(creature, levels,
                       GetTotalStatPointsFromCreatureLevelChange(creature, 0, creature.Level));
  for (const auto& [type, name] : ORDERED_STATS) creature.Attributes[name] = levels[type];
}

void Helper::AutoRemoveStatTokens(const Creature& creature, StatLevels& levels, int32_t tokens) {
  // Of equal ones, the first.
  using enum EAttributeType;
  static constexpr std::array ORDER = {Health, Attack, Defense, CriticalHitChance, CriticalHitMultiplier,
                                       Speed};
  const auto costs = CostsOf(creature);
  while (costs) {
    int32_t& highest = levels[*std::ranges::max_element(ORDER, {}, [&](auto stat) { return levels[stat]; })];
    if (highest <= 0) return;
    const int32_t refund = costs->GetTokensRequiredForStatLevel(highest - 1);
    if (tokens < refund) return;
    tokens -= refund;
    highest--;
  }
}

void Helper::ClampStatLevels(const Creature& creature, int32_t creatureLevel, StatLevels& levels) {
  if (!creature.Metadata.Contains("LevelClamped")) return;
  const bool isLower = creatureLevel < creature.Metadata.Get<int32_t>("LevelClamped");
  if (!isLower && creature.UnassignedPoints > 0)
    AutoAssignStatTokens(creature, levels, creature.UnassignedPoints);
  int32_t left = GetTotalStatPointsFromCreatureLevelChange(creature, 0, creatureLevel);
  for (const Stat& stat : ORDERED_STATS)
    left -= GetTotalStatTokensCostFromOriginalToNewLevel(creature, 0, levels[stat.Type]);
  if (left < 0) {
    AutoRemoveStatTokens(creature, levels, -left);
  } else {
    AutoAssignStatTokens(creature, levels, left);
  }
}

}  // namespace Zal
