// The tracks of tiers that alliances climb with their missions. Members do a tier's tasks together, and each
// member gets the reward of each task that is done, and the incubator of the highest tier that is.
#pragma once
#include "data/records/record.h"
#include "data/records/settings/game_settings_configuration.h"

namespace Zal {

struct TierItem : Record {
  ImageLink ObjectiveIcon;
  DataLink<RewardList> ObjectiveReward;
  std::vector<Ptr<ObjectiveItem>> ObjectiveList;

  void Describe(Fields& fields) override;
};

struct TierData : Record {
  ImageLink IncubatorIcon;
  int32_t NbStar = 1;                               // from 1 to 3
  DataLink<RewardIncubatorV2Data> IncubatorReward;  // a live event may replace it
  std::vector<Ptr<TierItem>> TierItemList;

  void Describe(Fields& fields) override;
  void OnDataLoaded() override;
};
using TierDataWrapper = AuthoredObjectWrapper<TierData>;

struct TierTrackData : Record {
  std::string Title = "IDS_PLACEHOLDER";
  std::string Description = "IDS_PLACEHOLDER";
  ImageLink Icon;
  std::vector<DataLink<TierData>> TierList;  // the lowest first

  void Describe(Fields& fields) override;
};
using TierTrackDataWrapper = AuthoredObjectWrapper<TierTrackData>;

// When the missions of a week begin, in universal time, and their tracks unless a live event brings others.
struct WeeklyMissionConfigurationData : Record {
  WeekDayType WeekDay = WeekDayType::Monday;
  int32_t WeeklyMissionResetHour = 0;
  DataLink<TierTrackData> DefaultBattleTierTrack;
  DataLink<TierTrackData> DefaultGeoTierTrack;

  void Describe(Fields& fields) override;
};
using WeeklyMissionConfigurationDataWrapper = AuthoredObjectWrapper<WeeklyMissionConfigurationData>;

}  // namespace Zal
