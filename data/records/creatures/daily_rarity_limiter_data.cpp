#include "data/records/creatures/daily_rarity_limiter_data.h"

#include <algorithm>
#include <limits>

namespace Zal {

namespace {

constexpr int32_t UNLIMITED = std::numeric_limits<int32_t>::max();

}  // namespace

void LevelDailyLimitKeyValue::Describe(Fields& fields) {
  fields("l", Level);
  fields("dl", DailyLimit);
  fields("uicdl", UseIndividualCreatureDailyLimit);
  fields("icdl", IndividualCreatureDailyLimit);
  fields("wl", WeeklyLimit);
  fields("uicwl", UseIndividualCreatureWeeklyLimit);
  fields("icwl", IndividualCreatureWeeklyLimit);
}

void RarityLimiterData::Describe(Fields& fields) {
  fields("r", RarityData);
  fields("ldl", LevelDailyLimitList);
}

void DailyRarityLimiterData::Describe(Fields& fields) {
  fields("rt", RadarType);
  fields("rll", RarityLimiterList);
}

RarityLimits RarityLimiterData::GetLimits(int32_t level) const {
  RarityLimits limits{0, UNLIMITED, 0, UNLIMITED};
  for (const auto& entry : LevelDailyLimitList) {
    if (entry.Level > level) break;
    limits.DailyLimit = entry.DailyLimit;
    limits.WeeklyLimit = entry.WeeklyLimit;
    if (entry.UseIndividualCreatureDailyLimit)
      limits.DailyIndividualLimit = entry.IndividualCreatureDailyLimit;
    if (entry.UseIndividualCreatureWeeklyLimit) {
      limits.WeeklyIndividualLimit = entry.IndividualCreatureWeeklyLimit;
    }
  }
  return limits;
}

RarityLimits DailyRarityLimiterData::GetLimits(const std::string& rarityGuid, int32_t level) const {
  const auto limiter = std::ranges::find(RarityLimiterList, rarityGuid,
                                         [](const auto& entry) { return entry.RarityData.Guid; });
  if (limiter == RarityLimiterList.end()) return {UNLIMITED, UNLIMITED, UNLIMITED, UNLIMITED};
  return limiter->GetLimits(level);
}

}  // namespace Zal
