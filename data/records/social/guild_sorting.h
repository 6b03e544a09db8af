// In which order players are offered alliances: those whose members are about as strong as they are come first, but after
// all that are open to everybody (OpenToAllOnTop).
#pragma once
#include "data/records/record.h"

namespace Zal {

// What an alliance loses for being weaker or stronger than the player, by their difference in trophies.
struct MalusDifferenceTrophies : Record {
  int32_t TrophiesMin = 0;  // from where a linear one grows
  int32_t TrophiesMax = 0;  // over how many trophies it grows; otherwise, above how many it counts
  int32_t Malus = 0;
  bool IsLinear = false;

  int64_t Of(int64_t difference) const;

  void Describe(Fields& fields) override;
};

struct GuildListSortConfigurationData : Record {
  int32_t DaysBeforeIgnoringScoreInAverageCalculation = 14;
  std::vector<Ptr<MalusDifferenceTrophies>> MalusDifferenceTrophiesList;  // all count
  int32_t DaysBetweenTwoCleanings = 30;  // after which an alliance forgets a member's score
  bool OpenToAllOnTop = true;

  // For an alliance whose members have so many trophies on average. The lowest comes first.
  int64_t MalusFor(int64_t average, int64_t ownTrophies) const;

  void Describe(Fields& fields) override;
};
using GuildListSortConfigurationDataWrapper = AuthoredObjectWrapper<GuildListSortConfigurationData>;

}  // namespace Zal
