// Live events that carry content for single features: login calendars, missions, news, the tutorial, isles.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/record.h"
#include "data/records/store/shop_category.h"

namespace Zal {

// --- The login calendar

// An amount of a resource, or any reward.
struct ResourceOrReferenceRewardObject : Orvex::GlimraObject {
  enum class RewardType { Resource, Reference };

  RewardType Type = RewardType::Resource;
  int32_t Amount = 1;
  DataLink<Zal::ResourceTypeData> ResourceTypeData;
  DataLink<Zal::RewardData> RewardData;

  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(ResourceOrReferenceRewardObject::RewardType);

struct CalendarRewardObject : Orvex::GlimraObject {
  bool HighValue = false;
  std::string NotificationLocId;  // a localisation key
  Ptr<ResourceOrReferenceRewardObject> Reward;
  Ptr<ResourceOrReferenceRewardObject> VipReward;  // none when subscribers get the same

  Ptr<ResourceOrReferenceRewardObject> GetRewardObject(bool isVip) const {
    return isVip && VipReward ? VipReward : Reward;
  }
  void Describe(Fields& fields) override;
};

struct CalendarSegmentObject : Orvex::GlimraObject {
  int32_t LoginCount = 1;
  Ptr<CalendarRewardObject> CalendarReward;

  void Describe(Fields& fields) override;
};

struct CalendarSegmentListObject : Orvex::GlimraObject {
  std::vector<Ptr<CalendarSegmentObject>> SegmentList;

  void Describe(Fields& fields) override;
};

struct LoginCalendarEvent : Orvex::GlimraEvent {
  enum class TimeUnit { Days, Hours };

  std::string NameLoc;  // a localisation key
  std::string BannerImageCdnPath;
  TimeUnit TimeframeUnit = TimeUnit::Days;
  int32_t TimeframeLength = 1;
  int32_t Priority = 0;
  bool ForceListLayout = false;
  bool LegacyBigRewardSave = false;  // the player goes on from his big gifts for many logins
  Ptr<CalendarSegmentListObject> CalendarSegments;

  std::string GetDescription() const override { return "Login Calendar Event"; }
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(LoginCalendarEvent::TimeUnit);

// --- Missions

struct MissionGlimraObject : Orvex::GlimraObject {
  DataLink<Zal::MissionV2Data> MissionV2Data;

  void Describe(Fields& fields) override;
};

struct MissionV2Event : Orvex::GlimraEvent {
  Ptr<MissionGlimraObject> MissionObject;

  std::string GetDescription() const override { return "This is a Glimra Mission V2 object"; }
  void Describe(Fields& fields) override;
};

struct MissionTimePeriodBucketObject : Orvex::GlimraObject {
  DataLink<RewardDnaData> BonusRewardDna;
  DataLink<RewardList> BonusRewardQuantity;  // by player level
  DataLink<MissionV2TimePeriodData> TimePeriod;

  // The amounts of the list, each of this DNA; none when one of the two is missing.
  Ptr<RewardList> GetBonusReward() const;
  void Describe(Fields& fields) override;
};

struct MissionSegmentObject : Orvex::GlimraObject {
  int32_t PlayerLevelLower = 0;
  int32_t PlayerLevelUpper = 20;
  std::vector<Ptr<MissionTimePeriodBucketObject>> MissionTimePeriodBuckets;

  Ptr<MissionTimePeriodBucketObject> GetBucketForTimePeriod(const std::string& timePeriodGuid) const;
  void Describe(Fields& fields) override;
};

struct MissionV2SegmentationConfigEvent : Orvex::GlimraEvent {
  std::vector<Ptr<MissionSegmentObject>> MissionSegments;

  // Who is in no segment belongs to the highest; none without any.
  Ptr<MissionSegmentObject> GetSegmentForLevel(int32_t level) const;
  // What players of a level get in place of the period's usual bonus: that of their segment, or of the next lower one
  // that has such a period. None without any.
  Ptr<RewardList> GetBonusReward(int32_t level, const std::string& timePeriodGuid) const;
  std::string GetDescription() const override {
    return "Controls the bonus reward of missions. Must match the segments and time periods of the authored "
           "segmentation configuration.";
  }
  void Describe(Fields& fields) override;
};

// --- News

enum class ButtonActionType { None, OpenUrl, OpenNewsPopup, ShopSection, ExpeditionDrone };
EnumerationNames NamesOf(ButtonActionType);

struct FeaturedNewsEvent : Orvex::GlimraEvent {
  TemplateLink ContentPrefab;
  std::string ImageName;  // paths
  std::string VideoName;
  std::string TitleLoc;  // localisation keys
  std::string DescLoc;
  bool ShowTimer = false;
  std::string TimerPreText;
  ButtonActionType ButtonAction = ButtonActionType::None;
  std::string ButtonText;
  ShopCategory ShopSection = ShopCategory::Top;
  std::string Url;
  std::string CountryCodeWhiteList;
  bool InGameBrowser = false;
  int32_t CooldownHours = 0;

  std::string GetDescription() const override { return "This is a Glimra Featured News event"; }
  // The last problem, when there are several.
  std::string Validate() const override;
  void Describe(Fields& fields) override;
};

// --- The tutorial, and the first purchase

struct FtciAbTestEvent : Orvex::GlimraEvent {
  DataLink<Zal::FtciConfigData> FtciConfigData;

  std::string GetDescription() const override { return "Event used to A/B test the FTCI feature"; }
  void Describe(Fields& fields) override;
};

struct FtueEvent : Orvex::GlimraEvent {
  DataLink<FTUEData> FtueData;

  std::string GetDescription() const override { return "FtueEvent"; }
  void Describe(Fields& fields) override;
};

// --- Trial isles

struct IsleOfTrialsEvent : Orvex::GlimraEvent {
  static constexpr size_t MOST_ISLES = 2;

  std::string EventNameLocId;  // a localisation key
  std::vector<DataLink<IsleData>> IslesData;

  bool IsValid() const;
  // Whether it is the time to tell players that the isles open, or close.
  bool IsStartTimeValidToShowPopup() const;
  bool IsEndTimeValidToShowPopup() const;
  std::string GetDescription() const override { return "Event for the Isle of Trials"; }
  void Describe(Fields& fields) override;
};

// --- For testers

struct ContextualOffersOverrideEvent : Orvex::GlimraEvent {
  bool QaOverrideAllOffers = false;  // also those that are switched off
  std::vector<DataLink<ContextualOfferData>> QaOverrideOffers;

  bool IsValid() const;
  bool Covers(const std::string& offerGuid) const;
  std::string GetDescription() const override { return "Makes contextual offers available for tests"; }
  void Describe(Fields& fields) override;
};

// One field of each kind, for those who test the service.
struct TestGlimraObject : Orvex::GlimraObject {
  enum class Choice { A, B, C, D };

  std::string Identifier, Text;
  Choice EnumTest = Choice::A;
  int32_t Integer = 0;
  bool Boolean = false;
  DataLink<Zal::ResourceTypeData> ResourceTypeData;
  std::string Digits;

  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(TestGlimraObject::Choice);

struct TestGlimraEvent : Orvex::GlimraEvent {
  Ptr<Zal::TestGlimraObject> TestGlimraObject;

  std::string GetDescription() const override { return "Event for testing live events"; }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
