// What a creature gains by the prestige levels that the player bought for it. Levels count from 1, and those
// beyond a species' last one count as that.
#pragma once
#include <string_view>
#include <vector>

#include "data/records/battles/aep_tier.h"

namespace Zal {

struct CreaturePrestigeHelper {
  // A factor for attack and health, 1 without a bonus; an amount to add for speed.
  static float GetPrestigeBonusStatByType(const CreatureStaticData& species, int32_t prestigeLevel,
                                          AepTierData::AttributeType type);
  // Boost levels beyond those that the creature may have anyway.
  static int32_t GetPrestigeAepBonusPoints(const CreatureStaticData& species, int32_t prestigeLevel);
  // By the names of CreatureAttributesData, such as "Stun".
  static float GetBonusResistancePercentageByType(const CreatureStaticData& species, int32_t prestigeLevel,
                                                  std::string_view resistance);
  // The latest first.
  static std::vector<DataLink<PassiveStaticData>> GetPrestigeBonusPassiveList(
      const CreatureStaticData& species, int32_t prestigeLevel);
  static std::vector<DataLink<ReactivePassiveStaticData>> GetPrestigeBonusReactivePassiveList(
      const CreatureStaticData& species, int32_t prestigeLevel);
};

}  // namespace Zal
