/*
 * Holds the per-rarity numbers of creatures and answers lookups in them. Each Describe ties the
 * members of a record to the keys under which its data names them. The level lookups all go
 * through GetEvoTable, which finds a row by its level; the overflow variant and the metascore
 * build on it and differ in what they do when there is no row. Nothing here changes the record
 * after it has been filled.
 */
#include "data/records/creatures/rarity_static_data.h"

#include <cmath>

#include "base/values/numbers.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/limits.h"

namespace Zal {

void LabEvolutionTable::Describe(Fields& fields) {
  fields("Level", Level);
  fields("PowerCoef", PowerCoef);
  fields("DnaNeeded", DnaNeeded);
  fields("Currency", Currency);
  fields("CurrencyAmount", CurrencyAmount);
}

void FusionDnaCostByRarity::Describe(Fields& fields) {
  fields("rarity", Rarity);
  fields("dnaCost", DnaCost);
}

void CatalystPerLevel::Describe(Fields& fields) {
  fields("Level", Level);
  fields("CatalystAmount", CatalystAmount);
}

void RarityStaticData::Describe(Fields& fields) {
  fields("devName", DevName);
  fields("localizedName", LocalizedName);
  fields("albedoColor", AlbedoColor);
  fields("lightColor", LightColor);
  fields("intensity", Intensity);
  fields("emissiveColor", EmissiveColor);
  fields("vfxAlbedoColor", VfxAlbedoColor);
  fields("txtcol", TextColor);
  fields("back", BackImage);
  fields("bLvl", BaseLevel);
  fields("bmLvl", BaseMilestoneCreatureLevel);
  fields("mfo", MilestoneFlooringOrder);
  fields("asmlvl", AutoScalingMaxLevel);
  fields("LabEvolutionTable", LabEvolutionTable);
  fields("uda", UnlockDnaAmount);
  fields("mdo", MaxDnaOverflow);
  fields("op", OrderingPriority);
  fields("Value", Value);
  fields("drone", DroneData);
  fields("meta", Metascore);
  fields("fsfx", FlipSfx);
  fields("usfx", UnlockSfx);
  fields("ap", AdditionalPodTemplate);
  fields("fusionMinimumLevel", FusionMinimumLevel);
  fields("fusionDnaCostByRarity", FusionDnaCostByRarity);
  fields("fusionCost", FusionCost);
  fields("cgpl", CatalystGainPerLevel);
  fields("dl", DnaLimits);
  fields("mdl", RewardIncubatorModel);
}

const LabEvolutionTable* RarityStaticData::GetEvoTable(int32_t creatureLevel) const {
  // Searches by the Level in the row, not by position, so the order of rows doesn't matter and the
  // first of two equal levels wins. The qualified name is needed because the member hides the type
  // of the same name.
  const auto row = std::ranges::find(LabEvolutionTable, creatureLevel, &Zal::LabEvolutionTable::Level);
  // The pointer leads into the vector itself, so it lasts only as long as the table stays
  // unchanged.
  return row == LabEvolutionTable.end() ? nullptr : &*row;
}

const LabEvolutionTable* RarityStaticData::GetEvoTableConsiderMaxLevelOverflow(int32_t creatureLevel) const {
  if (const auto* const row = GetEvoTable(creatureLevel)) return row;
  const auto config = GetConfiguration<CreatureMaxLevelConfig>();
  // With a highest level of 30, level 32 gets the row of 30. A level of 30 or below that has no
  // row still gives null, as does a missing configuration.
  return config && config->CreatureMaxLevel < creatureLevel ? GetEvoTable(config->CreatureMaxLevel) : nullptr;
}

int32_t RarityStaticData::GetMetascore(int32_t level) const {
  const auto* const row = GetEvoTable(level);
  // A level without a row counts as 100 percent, which gives the plain Metascore.
  const float coefficient = row ? row->PowerCoef : 100;
  // Rounds up: a coefficient of 50 and a Metascore of 25 give 12.5, so 13.
  return Orvex::ToInteger<int32_t>(std::ceil(coefficient / 100 * static_cast<float>(Metascore)));
}

std::string RarityStaticData::GetDevNameWithPriority() const {
  // There is no separator: priority 3 and the name "Rare" give "3Rare".
  return std::to_string(OrderingPriority) + DevName;
}

int32_t RarityStaticData::GetDnaCostToUseCreatureInFusion(const CreatureStaticData& creature) const {
  for (const auto& cost : FusionDnaCostByRarity) {
    if (cost.Rarity.Guid == creature.RarityData.Guid) return cost.DnaCost;
  }
  // A rarity that isn't listed looks the same to the caller as one listed with a cost of 0.
  return 0;
}

}  // namespace Zal
