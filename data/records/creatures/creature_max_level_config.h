// The highest level that any creature can reach, and the largest stats, which serve as the scale of the stat
// screens.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CreatureMaxLevelConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "CML_CONFIG";
  // The highest level while no configuration is loaded.
  static constexpr int32_t OriginalMaxCharacterLevel = 30;

  int32_t CreatureMaxLevel = 0;
  int32_t MaxHealth = 0;
  int32_t MaxAttack = 0;
  int32_t MaxSpeed = 0;
  float MaxDefense = 1;
  float MaxCriticalHitChance = 1;
  float MaxCriticalHitMultiplier = 1;

  int32_t GetMedianMaxValueForStats() const { return MaxSpeed; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
