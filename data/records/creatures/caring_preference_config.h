// Caring for creatures in a sanctuary brings DNA. Here are its factors: a score by rarity, factors by the
// kind of care and by sanctuary level, and what remains of them while the creature's needs are used up.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class CaringType { Invalid = -1, Food, Interaction, Play };
EnumerationNames NamesOf(CaringType);

// How a kind of care is shown.
struct CaringStaticData : Record {
  std::string LocalizedName;
  std::string IconPath;
  std::string IconPathNoBackground;

  void Describe(Fields& fields) override;
};
using CaringStaticDataWrapper = AuthoredObjectWrapper<CaringStaticData>;

struct CaringPreferenceEntryData : Record {
  Zal::CaringType CaringType{};
  float Factor = 0;

  void Describe(Fields& fields) override;
};

struct CaringPreferenceRowEntryData : Record {
  Ptr<CaringPreferenceEntryData> FoodPreference;
  Ptr<CaringPreferenceEntryData> InteractionPreference;
  Ptr<CaringPreferenceEntryData> PlayPreference;

  Ptr<CaringPreferenceEntryData> GetCaringPreferenceByType(CaringType caringType) const;
  // The kinds of care with the highest factor; none when all three are alike.
  std::vector<CaringType> GetHighestPreferences() const;

  void Describe(Fields& fields) override;
};
using CaringPreferenceRowEntryDataWrapper = AuthoredObjectWrapper<CaringPreferenceRowEntryData>;

struct NominalCaringEntry : Record {
  DataLink<RarityStaticData> RarityData;
  int64_t Score = 0;

  void Describe(Fields& fields) override;
};

struct NominalCaringData : Record {
  std::vector<NominalCaringEntry> Entries;

  const NominalCaringEntry* GetNominalEntryByRarityGuid(const std::string& rarityGuid) const;

  void Describe(Fields& fields) override;
};
using NominalCaringDataWrapper = AuthoredObjectWrapper<NominalCaringData>;

struct CaringPreferenceEntriesData : Record {
  std::vector<float> FactorsByLevel;  // from sanctuary level 1 on

  // The level counts from 0. 1 for levels without a factor.
  float GetFactorAtLevel(int32_t level) const;

  void Describe(Fields& fields) override;
};
using PreferenceFactorBySanctuaryLevelWrapper = AuthoredObjectWrapper<CaringPreferenceEntriesData>;

struct CaringPreferenceConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "CARING_PREF_CFG";

  Ptr<NominalCaringData> GlobalNominalDNAPreferenceTable;
  Ptr<CaringPreferenceRowEntryData> GlobalCaringPreferenceFactorTable;
  Ptr<CaringPreferenceEntriesData> PreferenceFactorBySanctuaryLevelTable;

  void Describe(Fields& fields) override;
};
using CaringPreferenceConfigWrapper = AuthoredObjectWrapper<CaringPreferenceConfig>;

struct CaringNeedData : Record {
  Zal::CaringType CaringType{};
  std::vector<float> Factors;  // by how much of the need is used up, from nothing on

  // 1 for a level without a factor.
  float GetCaringFactorAtLevelNeed(int32_t levelNeed) const;

  void Describe(Fields& fields) override;
};

struct CaringDiminishingValueEntry : Record {
  Ptr<CaringNeedData> Need;

  void Describe(Fields& fields) override;
};

struct CaringDiminishingValuesConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "DIM_CARING_CFG";

  int32_t DefaultNeedLevel = 3;  // of a fresh need; care lowers it
  int32_t RefillTimeInMinutes = 180;
  int32_t MaxCaringActionsLimit = 200;  // with so many tracked needs, all count as used up
  std::vector<CaringDiminishingValueEntry> Entries;

  Ptr<CaringNeedData> GetDiminishingCaringNeedFor(CaringType caringType) const;
  // The level says how much of the need is used up, from 0 on. 1 for kinds of care without a need.
  float GetDiminishingValueAtLevel(CaringType caringType, int32_t level) const;

  void Describe(Fields& fields) override;
};
using CaringDiminishingValuesConfigWrapper = AuthoredObjectWrapper<CaringDiminishingValuesConfig>;

}  // namespace Zal
