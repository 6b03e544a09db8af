/*
 * Gives the record types of the features their short tokens, grouped by feature: the growth guide,
 * missions, tier tracks, badges with titles, and unlockables. It only fills the table it is handed
 * and keeps no state.
 */
#include "data/framework/type_tokens.h"
#include "data/records/features/growth_guide_data.h"
#include "data/records/features/mission_data.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/features/tier_track_data.h"
#include "data/records/features/unlockable_data.h"

namespace Zal {

void RegisterFeatureRecords(TypeTokens& tokens) {
  tokens.Add<GGDayData>("GGdD");
  tokens.Add<GGMilestoneData>("GGMiStDa");
  tokens.Add<GGMilestoneNodeData>("GGMiStNoDa");
  tokens.Add<GGMissionData>("GGMiD");
  tokens.Add<GGMissionFallbackListData>("GGMiFbD");
  tokens.Add<GGOfferData>("GGoD");
  tokens.Add<GGTrackData>("GGtD");
  tokens.Add<GrowthGuideConfig>("GGC");
  tokens.Add<StoreDeeplinkInfo>("StDeIn");

  // Tokens don't follow from the type names by a fixed rule: MissionTypeWeight is "MiSeTyWe" and
  // PlayerBadgeData is "BaDa". Look a token up here rather than deriving it, and keep each one
  // distinct from the rest.
  tokens.Add<MissionReroll>("MiRe");
  tokens.Add<MissionSegment>("MiSe");
  tokens.Add<MissionStreakMultiplier>("MiStMu");
  tokens.Add<MissionTimePeriodBucket>("MiTiPeBu");
  tokens.Add<MissionTypeWeight>("MiSeTyWe");
  tokens.Add<MissionV2Data>("MiV2Da");
  tokens.Add<MissionV2SegmentationConfigData>("MiV2SeCo");
  tokens.Add<MissionV2SelectionBucketData>("MiV2SeBu");
  tokens.Add<MissionV2TimePeriodData>("MiV2TiPeDa");

  tokens.Add<TierData>("TiDa");
  tokens.Add<TierItem>("TiIt");
  tokens.Add<TierTrackData>("TiTrDa");
  tokens.Add<WeeklyMissionConfigurationData>("WMCoDa");

  tokens.Add<CollectibleUnlockOrigin>("CoUnOrDa");
  tokens.Add<PlayerBadgeData>("BaDa");
  // A wrapper is a type of its own, so it has a token besides that of the record it wraps.
  tokens.Add<PlayerBadgeDataWrapper>("BaDaWr");
  tokens.Add<PlayerTitleData>("TtDa");
  tokens.Add<PlayerTitleDataWrapper>("TtDaWr");

  tokens.Add<UnlockableConfiguration>("UnCo");
  tokens.Add<UnlockableData>("UnDa");
  tokens.Add<UnlockableDataWrapper>("UnDaWr");
  tokens.Add<UnlockableListItem>("UnLiIt");
}

}  // namespace Zal
