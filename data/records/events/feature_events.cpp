#include "data/records/events/feature_events.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/record_check.h"
#include "data/records/features/mission_data.h"
#include "data/records/map/isle_config.h"
#include "data/records/map/isle_data.h"
#include "data/records/resources/reward_list.h"
#include "data/records/store/contextual_offer_data.h"

namespace Zal {

using Orvex::TimeSpan;

EnumerationNames NamesOf(ResourceOrReferenceRewardObject::RewardType) {
  static constexpr auto NAMES = NumberedNames("res", "ref");
  return NAMES;
}

EnumerationNames NamesOf(LoginCalendarEvent::TimeUnit) {
  static constexpr auto NAMES = NumberedNames("days", "hrs");
  return NAMES;
}

EnumerationNames NamesOf(ButtonActionType) {
  static constexpr auto NAMES = NumberedNames("ban", "bau", "bap", "bass", "baed");
  return NAMES;
}

EnumerationNames NamesOf(TestGlimraObject::Choice) {
  static constexpr auto NAMES = NumberedNames("a", "b", "c", "dodo");
  return NAMES;
}

// The login calendar

void ResourceOrReferenceRewardObject::Describe(Fields& fields) {
  fields("rt", Type);
  fields("a", Amount);
  fields("rtd", ResourceTypeData);
  fields("rd", RewardData);
}

void CalendarRewardObject::Describe(Fields& fields) {
  fields("hvr", HighValue);
  fields("nt", NotificationLocId);
  fields("rd", Reward);
  fields("vrd", VipReward);
}

void CalendarSegmentObject::Describe(Fields& fields) {
  fields("lc", LoginCount);
  fields("cro", CalendarReward);
}

void CalendarSegmentListObject::Describe(Fields& fields) { fields("sl", SegmentList); }

void LoginCalendarEvent::Describe(Fields& fields) {
  fields("nl", NameLoc);
  fields("bip", BannerImageCdnPath);
  fields("tfu", TimeframeUnit);
  fields("tfl", TimeframeLength);
  fields("prio", Priority);
  fields("fll", ForceListLayout);
  fields("lbrs", LegacyBigRewardSave);
  fields("cslo", CalendarSegments);
}

// Missions

void MissionGlimraObject::Describe(Fields& fields) { fields("mv2d", MissionV2Data); }
void MissionV2Event::Describe(Fields& fields) { fields("mdo", MissionObject); }
void MissionV2SegmentationConfigEvent::Describe(Fields& fields) { fields("msl", MissionSegments); }

void MissionTimePeriodBucketObject::Describe(Fields& fields) {
  fields("brwd", BonusRewardDna);
  fields("brq", BonusRewardQuantity);
  fields("tp", TimePeriod);
}

void MissionSegmentObject::Describe(Fields& fields) {
  fields("pll", PlayerLevelLower);
  fields("plu", PlayerLevelUpper);
  fields("mtpbl", MissionTimePeriodBuckets);
}

Ptr<MissionTimePeriodBucketObject> MissionSegmentObject::GetBucketForTimePeriod(
    const std::string& timePeriodGuid) const {
  const auto bucket = std::ranges::find_if(MissionTimePeriodBuckets, [&timePeriodGuid](const auto& each) {
    return each && each->TimePeriod.Guid == timePeriodGuid;
  });
  return bucket == MissionTimePeriodBuckets.end() ? nullptr : *bucket;
}

Ptr<RewardList> MissionTimePeriodBucketObject::GetBonusReward() const {
  const auto amounts = BonusRewardQuantity.GetNoWarning();
  if (!amounts || !BonusRewardDna.GetNoWarning()) return nullptr;
  const auto bonus = New<RewardList>();
  bonus->List = amounts->List;
  for (RewardItem& item : bonus->List) item.Reward = DataLink<RewardData>(BonusRewardDna.Guid);
  return bonus;
}

Ptr<MissionSegmentObject> MissionV2SegmentationConfigEvent::GetSegmentForLevel(int32_t level) const {
  Ptr<MissionSegmentObject> highest;
  for (const auto& segment : MissionSegments) {
    if (!segment) continue;
    if (segment->PlayerLevelLower <= level && level <= segment->PlayerLevelUpper) return segment;
    if (!highest || segment->PlayerLevelUpper > highest->PlayerLevelUpper) highest = segment;
  }
  return highest;
}

Ptr<RewardList> MissionV2SegmentationConfigEvent::GetBonusReward(int32_t level,
                                                                 const std::string& timePeriodGuid) const {
  for (; level > 0; --level) {
    const auto segment = GetSegmentForLevel(level);
    if (const auto bucket = segment ? segment->GetBucketForTimePeriod(timePeriodGuid) : nullptr)
      return bucket->GetBonusReward();
  }
  return nullptr;
}

// News

void FeaturedNewsEvent::Describe(Fields& fields) {
  fields("fncp", ContentPrefab);
  fields("fnimg", ImageName);
  fields("fnvn", VideoName);
  fields("fnttl", TitleLoc);
  fields("fndsc", DescLoc);
  fields("fnst", ShowTimer);
  fields("fntpt", TimerPreText);
  fields("fnba", ButtonAction);
  fields("fnbt", ButtonText);
  fields("fnsc", ShopSection);
  fields("fnurl", Url);
  fields("fnccwl", CountryCodeWhiteList);
  fields("fnigb", InGameBrowser);
  fields("fncdh", CooldownHours);
}

std::string FeaturedNewsEvent::Validate() const {
  std::string problem;
  const auto check = [&problem](bool condition, const char* text) {
    if (condition) return;
    LogWrapper::LogError(problem = text);
  };
  check(!ContentPrefab.IsEmpty(), "Featured News Event is missing a popup content");
  check(ButtonAction != ButtonActionType::OpenUrl || !Url.empty(),
        "Featured News Event button action is set to url but url is empty");
  check(ButtonAction != ButtonActionType::OpenNewsPopup,
        "Featured News Event button action is set to open itself again.");
  return problem;
}

// The tutorial, and the first purchase

void FtciAbTestEvent::Describe(Fields& fields) { fields("fcd", FtciConfigData); }
void FtueEvent::Describe(Fields& fields) { fields("FtueData", FtueData); }

// Trial isles

void IsleOfTrialsEvent::Describe(Fields& fields) {
  fields("evna", EventNameLocId);
  fields("isda", IslesData);
}

bool IsleOfTrialsEvent::IsValid() const {
  RecordCheck checker("Error. The IsleOfTrials Glimra Event contains ");
  checker.Check(IslesData.size() <= MOST_ISLES, "more than 2 islands. Please fix it.");
  for (const auto& link : IslesData) {
    const auto isle = link.GetNoWarning();
    checker.Check(bool(isle), "a null island. Please fix it.");
    checker.Include(isle && isle->IsValid());
  }
  return checker.IsValid();
}

bool IsleOfTrialsEvent::IsStartTimeValidToShowPopup() const {
  const auto config = GetConfiguration<IsleConfig>();
  const TimeSpan since = Actual.Elapsed();
  return config && since >= TimeSpan() &&
         since <= TimeSpan::FromHours(static_cast<double>(config->HoursAfterStartToShowPopup));
}

bool IsleOfTrialsEvent::IsEndTimeValidToShowPopup() const {
  const auto config = GetConfiguration<IsleConfig>();
  const TimeSpan left = Actual.UtcEndAt - Actual.UtcBeginAt - Actual.Elapsed();
  return config && left >= TimeSpan() &&
         left <= TimeSpan::FromHours(static_cast<double>(config->HoursBeforeEndToShowPopup));
}

// For testers

void ContextualOffersOverrideEvent::Describe(Fields& fields) {
  fields("all", QaOverrideAllOffers);
  fields("qoo", QaOverrideOffers);
}

bool ContextualOffersOverrideEvent::IsValid() const {
  if (QaOverrideAllOffers) return true;
  RecordCheck checker("ContextualOffersOverrideEvent is invalid. ");
  checker.Check(!QaOverrideOffers.empty(), "No offers specified.");
  checker.Check(
      std::ranges::all_of(QaOverrideOffers, [](const auto& offer) { return bool(offer.GetNoWarning()); }),
      "One of the specified offers is null.");
  return checker.IsValid();
}

bool ContextualOffersOverrideEvent::Covers(const std::string& offerGuid) const {
  return IsValid() && (QaOverrideAllOffers || std::ranges::any_of(QaOverrideOffers, [&](const auto& offer) {
                         return offer.Guid == offerGuid;
                       }));
}

void TestGlimraObject::Describe(Fields& fields) {
  fields("id", Identifier);
  fields("str", Text);
  fields("enum", EnumTest);
  fields("int", Integer);
  fields("boo", Boolean);
  fields("res", ResourceTypeData);
  fields("regex", Digits);
}
void TestGlimraEvent::Describe(Fields& fields) { fields("tdo", TestGlimraObject); }

}  // namespace Zal
