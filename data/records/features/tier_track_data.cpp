/*
 * Maps the records of the tier tracks to their short data keys. A track links to its tiers, a tier
 * owns its items, and an item holds objectives and their reward.
 */
#include "data/records/features/tier_track_data.h"

#include <algorithm>

#include "data/records/events/objective_item.h"

namespace Zal {

void TierItem::Describe(Fields& fields) {
  fields("obic", ObjectiveIcon);
  fields("or", ObjectiveReward);
  fields("ol", ObjectiveList);
}

void TierData::Describe(Fields& fields) {
  fields("inic", IncubatorIcon);
  fields("nbs", NbStar);
  fields("ir", IncubatorReward);
  fields("til", TierItemList);
}

// Brings the stars into range after loading, so later readers can rely on 1 to 3: 0 becomes 1 and
// 5 becomes 3.
void TierData::OnDataLoaded() { NbStar = std::clamp(NbStar, 1, 3); }

void TierTrackData::Describe(Fields& fields) {
  fields("tit", Title);
  fields("des", Description);
  fields("ico", Icon);
  fields("tl", TierList);
}

void WeeklyMissionConfigurationData::Describe(Fields& fields) {
  fields("wd", WeekDay);
  fields("wmrh", WeeklyMissionResetHour);
  fields("dbtt", DefaultBattleTierTrack);
  fields("dgtt", DefaultGeoTierTrack);
}

}  // namespace Zal
