/*
 * Answers at which times of day a creature is most likely, working from four weights that an
 * implementation of IBucketWeight supplies through GetWeights.
 */
#include "data/records/map/bucket_weight.h"

#include <algorithm>

#include "data/records/creatures/creature_tracker_config.h"

namespace Zal {

int32_t DayWeights::At(DayMoment moment) const {
  switch (moment) {
    case DayMoment::Dawn:
      return Dawn;
    case DayMoment::Day:
      return Day;
    case DayMoment::Dusk:
      return Dusk;
    case DayMoment::Night:
      return Night;
    default:
      return 0;
  }
}

void DayWeights::Describe(Fields& fields) {
  fields("dawnWeight", Dawn);
  fields("dayWeight", Day);
  fields("duskWeight", Dusk);
  fields("nightWeight", Night);
}

void BucketWeight::Describe(Fields& fields) {
  fields("dino", Dino);
  Weights.Describe(fields);
}

std::vector<DayMoment> IBucketWeight::GetHighestPeriods() const {
  const DayWeights weights = GetWeights();
  // The highest is one of the four, so the list is never empty; equal weights, even four zeros,
  // give all four moments.
  const int32_t highest = std::max({weights.Dawn, weights.Day, weights.Dusk, weights.Night});
  std::vector<DayMoment> periods;
  for (const DayMoment moment : {DayMoment::Dawn, DayMoment::Day, DayMoment::Dusk, DayMoment::Night}) {
    if (weights.At(moment) == highest) periods.push_back(moment);
  }
  return periods;
}

TimePeriodInGeo IBucketWeight::GetTimePeriodInGeo() const {
  const auto [dawn, day, dusk, night] = GetWeights();
  // Dawn and dusk are one period to players, so these two aren't compared with each other.
  if (std::max(dawn, dusk) > std::max(day, night)) return TimePeriodInGeo::DawnDusk;
  // A tie for the highest falls through: day 5 and night 5 name neither. Then the smallest weight
  // decides: 3, 3, 3, 3 gives AllTimes, but 1, 3, 3, 3 gives Rarely, as 1 is below the minimum of
  // 2.
  if (night > std::max({dawn, day, dusk})) return TimePeriodInGeo::Night;
  if (day > std::max({dawn, dusk, night})) return TimePeriodInGeo::Day;
  const bool isRare = std::min({dawn, day, dusk, night}) < ALL_TIMES_MINIMUM_WEIGHT;
  return isRare ? TimePeriodInGeo::Rarely : TimePeriodInGeo::AllTimes;
}

}  // namespace Zal
