// How the tokens that a creature earns with its levels raise its stats, one stat level at a time: what that costs, and
// how far it goes. Screens show it, and the server goes by it. Species without a distribution earn none.
#pragma once
#include "commands/creatures/creature.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

struct CreatureStatDistributionHelper {
  // How often each stat was raised.
  using StatLevels = std::unordered_map<EAttributeType, int32_t>;

  // The stats that tokens raise, in the order in which they are raised in turn, with their names in maps.
  struct Stat {
    EAttributeType Type;
    std::string_view Name;
  };
  static const std::array<Stat, 6> ORDERED_STATS;

  // The tokens that a creature earns between two of its levels; below 0 on the way down.
  static int32_t GetTotalStatPointsFromCreatureLevelChange(const Creature& creature, int32_t originalLevel,
                                                           int32_t newLevel);
  // The tokens that it takes to raise a stat from one level to another.
  static int32_t GetTotalStatTokensCostFromOriginalToNewLevel(const Creature& creature, int32_t originalLevel,
                                                              int32_t newLevel);
  // The tokens that a stat has taken so far.
  static int32_t GetTokenSpentOnAttribute(const Creature& creature, EAttributeType stat);
  // What else it takes to raise a stat, or to lower it, price by price.
  static std::vector<Ptr<ResourceCost>> GetTotalResourceCostFromOriginalToNewLevel(const Creature& creature,
                                                                                   int32_t originalLevel,
                                                                                   int32_t newLevel);
  // What a stat is worth: at most, before any token, and with so many levels more than now.
  static float GetStatCapValueForAttribute(const Creature& creature, EAttributeType stat);
  static float GetBaseAttributeValueFromCreatureAttributeData(const Creature& creature, EAttributeType stat);
  static float GetCreatureUpgradedAttributeValue(const Creature& creature, int32_t levelOffset,
                                                 EAttributeType stat);
  // The last one as players see it: with boosts and prestige, or the bare highest value where it would go beyond that.
  static float GetCreatureTotalUpgradedAttributeValue(const Creature& creature, int32_t levelOffset,
                                                      EAttributeType stat);
  // So many levels more would bring the stat above its highest value.
  static bool GoBeyondAttributeCapByUpgrading(const Creature& creature, int32_t levelOffset,
                                              EAttributeType stat);
  // Spreads tokens evenly over the stats. Answers those that are left.
  static int32_t AutoAssignStatTokens(const Creature& creature, StatLevels& levels, int32_t tokens);
  // As the computer plays a creature: with the milestones of its level, and with its tokens spent evenly.
  static void PrepareForComputer(Creature& creature);
  // Takes tokens back, always from the highest stat.
  static void AutoRemoveStatTokens(const Creature& creature, StatLevels& levels, int32_t tokens);
  // For a creature that a rule lets play at another level than its own: as many tokens as that level brings.
  static void ClampStatLevels(const Creature& creature, int32_t creatureLevel, StatLevels& levels);
};

}  // namespace Zal
