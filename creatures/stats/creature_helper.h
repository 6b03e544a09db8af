// What a creature is worth in numbers, at its own levels or at any others: base stats, what tokens and
// milestones add, boosts, and prestige. Computed anew each time.
#pragma once
#include <string_view>
#include <utility>
#include <vector>

#include "creatures/stats/attributes.h"
#include "data/records/battles/aep_tier.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

// One stat, with what the next creature level or boost level would make of it; -1 where there is none.
struct AepStats {
  int32_t Level = 0;  // of the boost
  bool IsMaxLevel = false;
  float NextLevel = -1;
  float NextAep = -1;
  int64_t PointsNextLevel = 0;
};
struct HealthStats : AepStats {
  float Round = -1;  // of the first round, without prestige
  float Total = -1;  // of all rounds
};
struct AttackStats : AepStats {
  float Attack = -1;
};
struct SpeedStats : AepStats {
  float Speed = -1;
};
struct Stats {
  HealthStats HealthStat;
  AttackStats AttackStat;
  SpeedStats SpeedStat;
  float Defense = -1;
  float CriticalChance = -1;
  float CriticalMultiplier = -1;
};

// The levels for which stats are computed.
struct CreatureLevels {
  int32_t Creature = 1;
  int32_t Prestige = 0;
  int32_t Milestone = -1;

  static CreatureLevels Of(const ICreature& creature) {
    return {creature.GetLevel(), creature.GetPrestigeLevel(), creature.GetMilestoneLevel()};
  }
};

struct CreatureHelper {
  static Stats CalculateStats(const ICreature& creature) {
    return CalculateStats(creature, CreatureLevels::Of(creature));
  }
  static Stats CalculateStats(const ICreature& creature, const CreatureLevels& levels);

  static int64_t GetAEPType(const ICreature& creature, AepTierData::AttributeType type);
  // Where the creature stands in the boost table of a stat. Without a table there is nothing to gain.
  static TierLevelInformation GetBoost(const ICreature& creature, AepTierData::AttributeType type);
  // What tokens bought.
  static Attributes CalculateAssignedAttributes(const ICreature& creature, int32_t creatureLevel);
  // The same and what milestones grant.
  static Attributes GetAssignedAndUnlockedAttributes(const ICreature& creature, int32_t creatureLevel,
                                                     int32_t milestoneLevel);
  static Attributes CalculateBasePlusAssignedAttributes(const ICreature& creature, Attributes assigned);

  enum class Zeros { Leave, Include };
  using Resistances = std::vector<std::pair<std::string_view, float>>;
  static Resistances CalculateResistances(const ICreature& creature, const CreatureAttributesData& base,
                                          int32_t prestigeLevel, int32_t milestoneLevel, Zeros zeros);

  // Whether the species has any passive in a round, or gains one by prestige; tiny creatures always do.
  static bool HasAtLeastOnePassiveAbility(const CreatureStaticData& species, int32_t prestigeLevel = 0,
                                          int32_t milestoneLevel = CreatureStaticData::ALL_MILESTONES,
                                          int32_t round = 0);
};

}  // namespace Zal
