#include "data/records/creatures/player_experience.h"

#include <algorithm>

namespace Zal {

void LevelEntryData::Describe(Fields& fields) {
  fields("lvl", Level);
  fields("nxexp", ExperienceToNextLevel);
  fields("cmexp", CumulativeExperience);
}

void PlayerExperienceCurveDB::Describe(Fields& fields) {
  fields("mxlvl", MaxLevel);
  fields("lvltb", LevelTable);
}

void ExperienceEntryData::Describe(Fields& fields) {
  fields("r", Rarity);
  fields("exp", Experience);
}

void ExperienceValuesDB::Describe(Fields& fields) {
  fields("epru", ExperiencePerRoster);
  fields("lepdc", LabExperiencePerDna);
  fields("gepdc", GiftingExperiencePerDna);
}

const LevelEntryData* PlayerExperienceCurveDB::GetEntryAtLevel(int32_t level) const {
  const auto entry = std::ranges::find(LevelTable, level, &LevelEntryData::Level);
  return entry == LevelTable.end() ? nullptr : &*entry;
}

}  // namespace Zal
