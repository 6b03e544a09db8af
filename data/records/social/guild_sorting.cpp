/*
 * Computes how much an alliance loses in the order of the list for the gap between its average and
 * the player's trophies. MalusFor() takes the gap without its sign and adds up what each step
 * makes of it.
 */
#include "data/records/social/guild_sorting.h"

#include <algorithm>
#include <cstdlib>

namespace Zal {

void MalusDifferenceTrophies::Describe(Fields& fields) {
  fields("tmin", TrophiesMin);
  fields("tmax", TrophiesMax);
  fields("malus", Malus);
  fields("linear", IsLinear);
}

// A linear step with TrophiesMin 100, TrophiesMax 400 and Malus 50 gives 200 / 400 * 50 = 25 for a
// difference of 300, nothing up to 100, and 50 from 500 on. Fractions are cut off.
int64_t MalusDifferenceTrophies::Of(int64_t difference) const {
  if (!IsLinear) return difference > TrophiesMax ? Malus : 0;
  // Keeps the division below from a zero divisor and clamp from an upper bound under its lower
  // one.
  if (TrophiesMax <= 0) return difference > TrophiesMin ? Malus : 0;
  const auto beyond = std::clamp<int64_t>(difference - TrophiesMin, 0, TrophiesMax);
  return static_cast<int64_t>(static_cast<float>(beyond) / static_cast<float>(TrophiesMax) *
                              static_cast<float>(Malus));
}

void GuildListSortConfigurationData::Describe(Fields& fields) {
  fields("dbisac", DaysBeforeIgnoringScoreInAverageCalculation);
  fields("mdtl", MalusDifferenceTrophiesList);
  fields("clean", DaysBetweenTwoCleanings);
  fields("oot", OpenToAllOnTop);
}

int64_t GuildListSortConfigurationData::MalusFor(int64_t average, int64_t ownTrophies) const {
  int64_t malus = 0;
  for (const auto& step : MalusDifferenceTrophiesList) malus += step->Of(std::abs(average - ownTrophies));
  return malus;
}

}  // namespace Zal
