// The growth guide leads new players through a track of days. A day unlocks some time after the one before,
// and has missions and offers; missions count towards milestones, which have rewards.
#pragma once
#include "data/records/features/deeplink.h"
#include "data/records/features/growth_guide_save.h"
#include "data/records/features/mission_section_type.h"
#include "data/records/features/requirement_data.h"

namespace Zal {

struct GGMissionData : IProgressable {
  std::string DescriptionKey = "IDS_PLACEHOLDER";
  Zal::MissionSectionType MissionSectionType = Zal::MissionSectionType::Other;
  DataLink<RewardList> Reward;
  Ptr<RequirementData> Requirement;
  bool CanAutoComplete = false;
  DeeplinkLocation Deeplink = DeeplinkLocation::None;  // where the mission's button leads
  Ptr<Zal::StoreDeeplinkInfo> StoreDeeplinkInfo;       // nobody reads it: the store opens at its coins

  // The popup that explains the mission
  std::string PopupTitleLocKey;
  std::string PopupDescLocKey;
  std::string ImageCdnLink;

  Ptr<RequirementData> GetRequirement() const override { return Requirement; }
  std::string GetDynamicDescription() const { return DescribeRequirement(DescriptionKey); }
  Ptr<DeeplinkParameter> GetDeeplinkParameter() const;
  bool IsValid(const std::string& missionGuid) const;

  void Describe(Fields& fields) override;
};
using GGMissionDataWrapper = AuthoredObjectWrapper<GGMissionData>;

// The first valid one of these missions is the day's.
struct GGMissionFallbackListData : Record {
  std::vector<DataLink<GGMissionData>> MissionList;

  // Empty when none is valid.
  DataLink<GGMissionData> GetFirstValidMission() const;
  // -1 for a mission that isn't listed.
  int32_t GetIndexOfMission(const DataLink<GGMissionData>& mission) const;
  bool IsValid(const std::string& fallbackGuid) const;

  void Describe(Fields& fields) override;
};
using GGMissionFallbackListDataWrapper = AuthoredObjectWrapper<GGMissionFallbackListData>;

struct GGOfferData : Record {
  std::string DescriptionKey = "IDS_PLACEHOLDER";
  int64_t TimeToLive = 0;  // hours from when the player first plays after its day has unlocked
  DataLink<StoreItemData> Offer;

  // It sells something for a price. Reports nothing.
  bool IsValid() const;

  void Describe(Fields& fields) override;
};
using GGOfferDataWrapper = AuthoredObjectWrapper<GGOfferData>;

struct GGDayData : Record {
  std::vector<DataLink<GGMissionFallbackListData>> DayMissions;
  std::vector<DataLink<GGOfferData>> DayOffers;

  bool IsValid(const std::string& dayGuid) const;

  void Describe(Fields& fields) override;

 private:
  bool HasDuplicateOffers() const;
};
using GGDayDataWrapper = AuthoredObjectWrapper<GGDayData>;

struct GGMilestoneNodeData : Record {
  DataLink<RewardData> Reward;
  int64_t MissionRequirement = 0;  // how many missions of the track must be complete

  bool IsValid(const std::string& guid) const;

  void Describe(Fields& fields) override;
};
using GGMilestoneNodeDataWrapper = AuthoredObjectWrapper<GGMilestoneNodeData>;

struct GGMilestoneData : Record {
  std::vector<DataLink<GGMilestoneNodeData>> MilestoneNodeList;

  std::vector<int64_t> GetRequirementAmountList() const;
  bool IsValid(const std::string& milestoneGuid) const;

  void Describe(Fields& fields) override;
};
using GGMilestoneDataWrapper = AuthoredObjectWrapper<GGMilestoneData>;

// An offer that is on sale.
struct GGOfferInfo {
  Ptr<GGOfferData> OfferData;
  GrowthGuideOfferSave OfferSave;
  int64_t TimeRemaining = 0;  // in milliseconds
};

struct GGTrackData : Record {
  std::vector<DataLink<GGDayData>> DayList;
  DataLink<GGMilestoneData> MilestoneData;
  int64_t DayUnlockTimer = 0;  // hours from one day to the next

  // The offers of unlocked days that the player can still buy, in the order of the days. A day that the save lacks has none, and a
  // message.
  std::vector<GGOfferInfo> GetActiveOffers(const GrowthGuideTrackSave& trackSave) const;
  bool IsValid(const std::string& trackGuid) const;

  void Describe(Fields& fields) override;
};
using GGTrackDataWrapper = AuthoredObjectWrapper<GGTrackData>;

// The guide runs only while this is valid.
struct GrowthGuideConfig : Record {
  std::vector<DataLink<GGTrackData>> TrackList;

  bool IsValid() const;

  void Describe(Fields& fields) override;
};
using GrowthGuideConfigWrapper = AuthoredObjectWrapper<GrowthGuideConfig>;

}  // namespace Zal
