// A rarity tier: how it looks, what each creature level costs and is worth, and what fusions into it take.
#pragma once
#include "data/records/record.h"

namespace Zal {

// One creature level of a rarity.
struct LabEvolutionTable : Record {
  int32_t Level = 0;
  float PowerCoef = 0;  // in percent of the species' attack and health, and of Metascore
  int32_t DnaNeeded = 0;
  DataLink<CurrencyResourceData> Currency;
  int32_t CurrencyAmount = 0;

  void Describe(Fields& fields) override;
};

// The DNA that a fusion takes from an ingredient of this rarity.
struct FusionDnaCostByRarity : Record {
  DataLink<RarityStaticData> Rarity;
  int32_t DnaCost = 0;

  void Describe(Fields& fields) override;
};

struct CatalystPerLevel : Record {
  int32_t Level = 0;
  int32_t CatalystAmount = 0;

  void Describe(Fields& fields) override;
};

struct RarityStaticData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_RARITY";

  std::string DevName;
  std::string LocalizedName;  // a localisation key
  Colour AlbedoColor{0, 0, 0, 0};
  Colour LightColor{0, 0, 0, 0};
  float Intensity = 0;
  Colour EmissiveColor{0, 0, 0, 0};
  Colour VfxAlbedoColor{0, 0, 0, 0};
  Colour TextColor{0, 0, 0, 0};
  ImageLink BackImage;
  int32_t BaseLevel = 0;
  int32_t BaseMilestoneCreatureLevel = 0;
  int32_t MilestoneFlooringOrder = 0;
  int32_t AutoScalingMaxLevel = 0;
  // A row for each level from 1 on, also for those below the base level: their number is the highest level.
  std::vector<Zal::LabEvolutionTable> LabEvolutionTable;
  int64_t UnlockDnaAmount = 0;
  int32_t MaxDnaOverflow = 0;
  int32_t OrderingPriority = 0;
  int32_t Value = 0;
  DataLink<DroneRarityData> DroneData;
  int32_t Metascore = 0;  // at power coefficient 100
  SoundLink FlipSfx;
  SoundLink UnlockSfx;
  TemplateLink AdditionalPodTemplate;
  int32_t FusionMinimumLevel = 0;
  std::vector<Zal::FusionDnaCostByRarity> FusionDnaCostByRarity;
  int32_t FusionCost = 0;  // in the recipe's CashCurrency
  std::vector<CatalystPerLevel> CatalystGainPerLevel;
  Ptr<Limits> DnaLimits;
  TemplateLink RewardIncubatorModel;

  // The row of a level, or none.
  const Zal::LabEvolutionTable* GetEvoTable(int32_t creatureLevel) const;
  // The same; where there is none, levels above the game's highest one have that one's row.
  const Zal::LabEvolutionTable* GetEvoTableConsiderMaxLevelOverflow(int32_t creatureLevel) const;
  int32_t GetMetascore(int32_t level) const;
  std::string GetDevNameWithPriority() const;
  int32_t GetDnaCostToUseCreatureInFusion(const CreatureStaticData& creature) const;

  void Describe(Fields& fields) override;
};
using RarityStaticDataWrapper = AuthoredObjectWrapper<RarityStaticData>;

}  // namespace Zal
