// The experience that each player level takes.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct LevelEntryData : Record {
  int32_t Level = 0;
  int64_t ExperienceToNextLevel = 0;  // from the level before to this one
  int64_t CumulativeExperience = 0;   // gathered when the level is reached

  void Describe(Fields& fields) override;
};

struct PlayerExperienceCurveDB : Record {
  static constexpr std::string_view CONFIG_KEY = "DB_PLY_EXP";

  int32_t MaxLevel = 0;
  std::vector<LevelEntryData> LevelTable;

  // None for a level that isn't in the table, such as those past its end.
  const LevelEntryData* GetEntryAtLevel(int32_t level) const;

  void Describe(Fields& fields) override;
};
using PlayerExperienceCurveWrapper = AuthoredObjectWrapper<PlayerExperienceCurveDB>;

struct ExperienceEntryData : Record {
  DataLink<RarityStaticData> Rarity;
  int64_t Experience = 0;

  void Describe(Fields& fields) override;
};

// What brings experience. The server counts it; the client only holds the values.
struct ExperienceValuesDB : Record {
  int64_t ExperiencePerRoster = 0;
  std::vector<ExperienceEntryData> LabExperiencePerDna;
  std::vector<ExperienceEntryData> GiftingExperiencePerDna;

  void Describe(Fields& fields) override;
};
using ExperienceValuesWrapper = AuthoredObjectWrapper<ExperienceValuesDB>;

}  // namespace Zal
