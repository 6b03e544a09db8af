// How many creatures of a rarity the player may catch, by day and by week, at each type of place.
#pragma once
#include "data/records/record.h"

namespace Zal {

// Holds from its level up to the level before the next entry. The limits of a single creature stay those
// of the last entry that uses them.
struct LevelDailyLimitKeyValue : Record {
  int32_t Level = 0;  // the player's
  int32_t DailyLimit = 0;
  bool UseIndividualCreatureDailyLimit = false;
  int32_t IndividualCreatureDailyLimit = 1;
  int32_t WeeklyLimit = 0;
  bool UseIndividualCreatureWeeklyLimit = false;
  int32_t IndividualCreatureWeeklyLimit = 1;

  void Describe(Fields& fields) override;
};

// What holds for one type of place, rarity and level.
struct RarityLimits {
  int32_t DailyLimit = 0;
  int32_t DailyIndividualLimit = 0;
  int32_t WeeklyLimit = 0;
  int32_t WeeklyIndividualLimit = 0;

  bool operator==(const RarityLimits&) const = default;
};

struct RarityLimiterData : Record {
  DataLink<RarityStaticData> RarityData;
  std::vector<LevelDailyLimitKeyValue> LevelDailyLimitList;  // by rising level

  RarityLimits GetLimits(int32_t level) const;

  void Describe(Fields& fields) override;
};

struct DailyRarityLimiterData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_GEO_DAILY_LIMIT";

  std::string RadarType;
  std::vector<RarityLimiterData> RarityLimiterList;

  // Without limits for the rarity, as many as an int32_t can count.
  RarityLimits GetLimits(const std::string& rarityGuid, int32_t level) const;

  void Describe(Fields& fields) override;
};
using DailyRarityLimiterDataWrapper = AuthoredObjectWrapper<DailyRarityLimiterData>;

}  // namespace Zal
