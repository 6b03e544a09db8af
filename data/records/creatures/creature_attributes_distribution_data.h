// How the player raises a creature's stats: levels bring tokens, tokens buy stat levels, and each stat level
// adds something, up to a highest value.
#pragma once
#include "data/records/resources/resource_cost.h"

namespace Zal {

// What one stat level adds.
struct AttributesPerStatLevelData : Record {
  int32_t Health = 0;
  int32_t Attack = 0;
  int32_t Speed = 0;
  float Defense = 0;
  float CriticalHitChance = 0;
  float CriticalHitMultiplier = 0;
  float Resistance = 0;  // for whichever resistance was raised

  void Describe(Fields& fields) override;
};
using AttributesPerStatLevelDataWrapper = AuthoredObjectWrapper<AttributesPerStatLevelData>;

struct StatTokensPerCreatureLevelData : Record {
  std::vector<int32_t> StatTokensStepInfo;  // from creature level 1 on

  // The tokens that reaching a level brings; 0 for levels without an entry.
  int32_t GetStatTokenOnCreatureLevel(int32_t creatureLevel) const;

  void Describe(Fields& fields) override;
};
using StatTokensPerCreatureLevelDataWrapper = AuthoredObjectWrapper<StatTokensPerCreatureLevelData>;

// What one stat level costs in place of the generic costs. 0 and empty lists leave those in force.
struct CostStepInfo : Record {
  int32_t CurrentStatLevel = 0;
  int32_t OverrideTokensRequired = 0;
  std::vector<Ptr<ResourceCost>> OverrideLevelUpCost;
  std::vector<Ptr<ResourceCost>> OverrideLevelDownCost;

  void Describe(Fields& fields) override;
};

struct StatTokensCostData : Record {
  int32_t GenericTokensRequired = 0;  // to raise a stat by one level
  std::vector<Ptr<ResourceCost>> GenericLevelUpCost;
  std::vector<Ptr<ResourceCost>> GenericLevelDownCost;
  std::vector<Ptr<ResourceCost>> ResetAllCost;
  std::vector<CostStepInfo> Level;

  // The level is the one from which the stat is raised or lowered.
  const CostStepInfo* GetCostStepInfoForStatLevel(int32_t currentStatLevel) const;
  int32_t GetTokensRequiredForStatLevel(int32_t currentStatLevel) const;
  const std::vector<Ptr<ResourceCost>>& GetLevelUpCostForStatLevel(int32_t currentStatLevel) const;
  const std::vector<Ptr<ResourceCost>>& GetLevelDownCostForStatLevel(int32_t currentStatLevel) const;

  void Describe(Fields& fields) override;
};
using StatTokensCostDataWrapper = AuthoredObjectWrapper<StatTokensCostData>;

struct CreatureAttributesDistributionData : Record {
  DataLink<CreatureAttributesCapData> Cap;
  DataLink<AttributesPerStatLevelData> AttributesPerStatLevel;
  DataLink<StatTokensPerCreatureLevelData> PointsPerLevel;
  DataLink<StatTokensCostData> TokenCostPerPointSpent;

  void Describe(Fields& fields) override;
};
using CreatureAttributesDistributionDataWrapper = AuthoredObjectWrapper<CreatureAttributesDistributionData>;

// Creatures whose spent tokens the server gives back once. The client only holds the list.
struct CreatureStatsResetEntry : Record {
  std::vector<DataLink<CreatureStaticData>> CreatureListToReset;
  bool ResetStatsForAllBrandCreatures = false;
  DataLink<RarityStaticData> BrandRarity;
  std::string ResetEntryName;  // unique

  void Describe(Fields& fields) override;
};

struct ResetCreatureStatsConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "RE_CR_ST_CONFIG";

  std::vector<CreatureStatsResetEntry> CreatureStatsResetEntries;  // new ones stand at the end

  void Describe(Fields& fields) override;
};
using ResetCreatureStatsConfigWrapper = AuthoredObjectWrapper<ResetCreatureStatsConfig>;

}  // namespace Zal
