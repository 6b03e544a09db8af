// The rules of prestige: when it opens, what its levels cost, and what a creature gains by those that the player bought
// for it. Levels count from 1, and those beyond a species' last one count as that.
#pragma once
#include <string_view>
#include <vector>

#include "data/records/battles/aep_tier.h"
#include "data/records/creatures/creature_prestige_config_data.h"

namespace Zal {

struct CreaturePrestigeHelper {
  // --- The track. Species without prestige have no levels, and it never opens for them.
  static int32_t GetPrestigeSystemUnlockLevel(const CreatureStaticData& species);
  // For the player's own creature of the species.
  static bool IsPrestigeSystemUnlockForCreature(const CreatureStaticData& species);
  static Ptr<CreaturePrestigeLevelData> GetCreaturePrestigeLevelDataByLvl(const CreatureStaticData& species,
                                                                          int32_t prestigeLevel);
  static Ptr<CreaturePrestigeLevelData> GetNextPrestigeLevelData(const CreatureStaticData& species,
                                                                 int32_t prestigeLevel);
  static bool HasReachMaxPrestigeLevel(const CreatureStaticData& species, int32_t prestigeLevel);
  // The player can pay for the level, its DNA included.
  static bool CanPurchaseLevel(const CreatureStaticData& species, int32_t targetLevel);

  // --- What it brings
  // A factor for attack and health, 1 without a bonus; an amount to add for speed.
  static float GetPrestigeBonusStatByType(const CreatureStaticData& species, int32_t prestigeLevel,
                                          AepTierData::AttributeType type);
  static bool IsStatBoostedByPrestige(const CreatureStaticData& species, int32_t prestigeLevel,
                                      AepTierData::AttributeType type);
  // Boost levels beyond those that the creature may have anyway.
  static int32_t GetPrestigeAepBonusPoints(const CreatureStaticData& species, int32_t prestigeLevel);
  // By the names of CreatureAttributesData, such as "Stun".
  static float GetBonusResistancePercentageByType(const CreatureStaticData& species, int32_t prestigeLevel,
                                                  std::string_view resistance);
  // The ability that takes the place of one of the creature's own: the latest one counts. Empty for none.
  static std::string GetPrestigeSwapAbilityGuid(const CreatureStaticData& species, int32_t prestigeLevel);
  // What the creature can do in a round: as its species, but for the ability whose place that one takes. They count from 1;
  // 0 stands for the last one. The first one can't be chosen.
  static constexpr int32_t FIRST_REPLACEABLE = 2;
  static std::vector<Ptr<AbilityItem>> GetAbilities(const CreatureStaticData& species, int32_t round,
                                                    int32_t milestoneLevel, int32_t prestigeLevel,
                                                    int32_t replaced = 0);
  // The latest first.
  static std::vector<DataLink<PassiveStaticData>> GetPrestigeBonusPassiveList(
      const CreatureStaticData& species, int32_t prestigeLevel);
  static std::vector<DataLink<ReactivePassiveStaticData>> GetPrestigeBonusReactivePassiveList(
      const CreatureStaticData& species, int32_t prestigeLevel);
};

}  // namespace Zal
