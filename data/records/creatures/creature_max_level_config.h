// The highest level that any creature can reach, and the largest stats, which serve as the scale of the stat
// screens.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CreatureMaxLevelConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "CML_CONFIG";
  // Not in use.
  static constexpr int32_t DATA_FIELD_CREATURE_MAX_LEVEL = 35;
  static constexpr int32_t DATA_FIELD_PRESTIGE_MAX_LEVEL = 5;
  static constexpr int32_t DATA_FIELD_MILESTONE_MAX_LEVEL = 5;
  // The highest level while no configuration is loaded.
  static constexpr int32_t OriginalMaxCharacterLevel = 30;

  int32_t CreatureMaxLevel = 0;
  int32_t MaxHealth = 0;
  int32_t MaxAttack = 0;
  int32_t MaxSpeed = 0;
  float MaxDefense = 1;
  float MaxCriticalHitChance = 1;
  float MaxCriticalHitMultiplier = 1;

  // The highest level of a species: as far as its rarity's evolution table goes, within the game's limit. The
  // limit itself without a species or a table.
  static int32_t GetMaxLevel(const Ptr<CreatureStaticData>& creature);
  int32_t GetMedianMaxValueForStats() const { return MaxSpeed; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
