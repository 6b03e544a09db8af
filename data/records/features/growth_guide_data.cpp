/*
 * Ties the growth guide's authored records to their data keys, answers what a mission leads to and
 * which offers are on sale, and decides whether the records are usable. Validity runs from the top
 * down: the config asks its tracks, a track its days and milestones, a day its mission lists, and
 * a list its missions. A list of links needs just one valid entry, so a broken record spoils its
 * parent only when no sibling is valid. GetActiveOffers joins the authored days with the player's
 * save by GUID, and both must know a day or offer for it to appear.
 */
#include "data/records/features/growth_guide_data.h"

#include <algorithm>
#include <set>

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/records/store/store_item_data.h"

namespace Zal {

// The short keys are what authored data is matched by, so renaming a member is harmless while
// changing a key cuts the field off from data written under the old one.
void GGMissionData::Describe(Fields& fields) {
  fields("desc", DescriptionKey);
  fields("mst", MissionSectionType);
  fields("rwd", Reward);
  fields("rqd", Requirement);
  fields("auto", CanAutoComplete);
  fields("dl", Deeplink);
  fields("sdi", StoreDeeplinkInfo);
  fields("ptlk", PopupTitleLocKey);
  fields("pdlk", PopupDescLocKey);
  fields("icl", ImageCdnLink);
}

void GGMissionFallbackListData::Describe(Fields& fields) { fields("ml", MissionList); }

void GGOfferData::Describe(Fields& fields) {
  fields("desc", DescriptionKey);
  fields("ttl", TimeToLive);
  fields("ofr", Offer);
}

void GGDayData::Describe(Fields& fields) {
  fields("dm", DayMissions);
  fields("do", DayOffers);
}

void GGMilestoneNodeData::Describe(Fields& fields) {
  fields("rew", Reward);
  fields("mr", MissionRequirement);
}

void GGMilestoneData::Describe(Fields& fields) { fields("mnl", MilestoneNodeList); }

void GGTrackData::Describe(Fields& fields) {
  fields("days", DayList);
  fields("milestone", MilestoneData);
  fields("dut", DayUnlockTimer);
}

void GrowthGuideConfig::Describe(Fields& fields) { fields("trax", TrackList); }

// What the records do

Ptr<DeeplinkParameter> GGMissionData::GetDeeplinkParameter() const {
  Ptr<DeeplinkParameter> parameter;
  if (Deeplink == DeeplinkLocation::Store) {
    const auto toStore = New<StoreDeeplinkParameter>();
    // Zal:: is needed because inside this struct the plain name finds the member
    // StoreDeeplinkInfo, not the type.
    toStore->StoreDeeplinkInfo = New<Zal::StoreDeeplinkInfo>();
    toStore->StoreDeeplinkInfo->StoreSection = ShopCategory::SoftCash;
    parameter = toStore;
  } else {
    parameter = New<DeeplinkParameter>();
  }
  // Set after the branch so that both kinds of parameter carry it. A mission with
  // DeeplinkLocation::None still gets a parameter, so the result is not null.
  parameter->Location = Deeplink;
  if (Deeplink == DeeplinkLocation::Store || Deeplink == DeeplinkLocation::Roster)
    parameter->EntryPointNameForAnalytics = "growth_guide";
  return parameter;
}

DataLink<GGMissionData> GGMissionFallbackListData::GetFirstValidMission() const {
  for (const auto& link : MissionList) {
    // A link that doesn't resolve is passed over like an invalid mission. IsValid logs the
    // problems of each mission it rejects, so this lookup can write errors and still succeed: with
    // a broken first mission and a good second, it logs the first and returns the second.
    const Ptr<GGMissionData> mission = link.GetNoWarning();
    if (mission && mission->IsValid(link.Guid)) return link;
  }
  return {};
}

int32_t GGMissionFallbackListData::GetIndexOfMission(const DataLink<GGMissionData>& mission) const {
  // Compares GUIDs alone, so neither link has to resolve. If a mission is listed twice, the first
  // place counts.
  const auto place = std::ranges::find(MissionList, mission.Guid, &Link::Guid);
  return place == MissionList.end() ? -1 : static_cast<int32_t>(place - MissionList.begin());
}

std::vector<int64_t> GGMilestoneData::GetRequirementAmountList() const {
  std::vector<int64_t> amounts;
  // Every node adds one amount, even when it is invalid, so that an index here is the same index
  // in MilestoneNodeList. CanCollectReward relies on this; skipping a node would shift the later
  // rewards.
  for (const auto& link : MilestoneNodeList) amounts.push_back(link.GetOrDefault()->MissionRequirement);
  return amounts;
}

std::vector<GGOfferInfo> GGTrackData::GetActiveOffers(const GrowthGuideTrackSave& trackSave) const {
  // Server time, because the timers in the save are compared with it directly. It is read once so
  // that all offers are measured against the same moment.
  const int64_t now = RunningGame::Current().ServerTime();
  std::vector<GGOfferInfo> offers;
  for (const auto& dayLink : DayList) {
    const GrowthGuideDaySave* const daySave = trackSave.GrowthGuideDaySaves.Find(dayLink.Guid);
    // One missing day is logged and skipped; the other days still give their offers.
    if (!daySave) {
      LogWrapper::LogError("Could not find day save " + dayLink.Guid + " for track");
      continue;
    }
    const Ptr<GGDayData> day = dayLink.GetNoWarning();
    if (!day || daySave->DayUnlockTimer >= now) continue;
    for (const auto& offerLink : day->DayOffers) {
      const GrowthGuideOfferSave* const save = daySave->GrowthGuideOffers.Find(offerLink.Guid);
      // An offer without a save has no expiration to measure and is left out. Dropping those that
      // expire at this very moment keeps TimeRemaining above 0: with an expiration of 5000 and now
      // at 2000, 3000 remain.
      if (!save || save->Purchased || save->ExpirationTimer <= now) continue;
      // The save is copied into the result, so a later purchase doesn't change a list that was
      // already returned.
      offers.push_back({offerLink.Get(), *save, save->ExpirationTimer - now});
    }
  }
  return offers;
}

// Whether they are valid

namespace {

// One record's check: reports each problem, and remembers that there was one.
class GuideCheck {
 public:
  explicit GuideCheck(std::string prefix) : _prefix(std::move(prefix)) {}
  // Makes a prefix such as "GGDayData: guid - ", so that each message names the record it is
  // about.
  GuideCheck(const std::string& recordName, const std::string& guid)
      : GuideCheck(recordName + ": " + guid + " - ") {}

  // A failure doesn't end the check, so one pass can report several problems of a record. _isValid
  // only ever goes from true to false; a later success can't undo an earlier failure.
  void Expect(bool condition, const std::string& problem) {
    if (condition) return;
    // Fetched at the first failure and then shared by all checks.
    static const LogLayer& logger = LogHandler::GetLogger("ZAL.GrowthGuide.Data");
    logger.LogError(_prefix + problem);
    _isValid = false;
  }
  // One valid record is enough.
  template <class T>
  void ExpectOneValid(const std::vector<DataLink<T>>& links, const char* isEmpty, const char* hasNone) {
    // Returns here so that an empty list gives one message, not a second one about having no valid
    // entry.
    if (links.empty()) return Expect(false, isEmpty);
    // Stops at the first valid record, so problems in later ones go unreported. Invalid ones
    // before it have already logged their own errors, although the parent may turn out valid.
    const bool hasValidOne = std::ranges::any_of(links, [](const auto& link) {
      const Ptr<T> record = link.GetNoWarning();
      // This call is how the check descends a level. Any record type used here needs an IsValid
      // that takes a GUID.
      return record && record->IsValid(link.Guid);
    });
    Expect(hasValidOne, hasNone);
  }
  bool IsValid() const { return _isValid; }

 private:
  const std::string _prefix;
  bool _isValid = true;
};

}  // namespace

// Walks the records anew on each call and keeps no result, so repeated calls repeat the messages
// as well.
bool GrowthGuideConfig::IsValid() const {
  GuideCheck check("GrowthGuideConfig ");
  check.ExpectOneValid(TrackList, "Track list is empty.", "Track list has no valid tracks.");
  return check.IsValid();
}

bool GGTrackData::IsValid(const std::string& trackGuid) const {
  GuideCheck check("GGTrackData", trackGuid);
  check.ExpectOneValid(DayList, "Daylist is empty.", "Daylist has no valid day.");
  // Tells a link that was never set from one that is set but doesn't resolve or leads to invalid
  // milestones. The days have been checked by now, so a track can report both kinds of problem.
  if (MilestoneData.IsEmpty()) {
    check.Expect(false, "Milestone data is null.");
  } else {
    const Ptr<GGMilestoneData> milestones = MilestoneData.GetNoWarning();
    check.Expect(milestones && milestones->IsValid(MilestoneData.Guid), "Milestone data is invalid.");
  }
  return check.IsValid();
}

// Compares the store items behind the offers, not the offers' own GUIDs: two different offers of
// the same item are duplicates.
bool GGDayData::HasDuplicateOffers() const {
  std::set<std::string> itemIds;
  return std::ranges::any_of(DayOffers, [&itemIds](const auto& link) {
    const Ptr<GGOfferData> offer = link.GetNoWarning();
    const Ptr<StoreItemData> item = offer ? offer->Offer.GetNoWarning() : nullptr;
    // insert gives false in second when the ID is already in the set. With items A, B, A the third
    // insert fails and the search ends. Offers or items that don't resolve are ignored.
    return item && !itemIds.insert(item->ItemId).second;
  });
}

bool GGDayData::IsValid(const std::string& dayGuid) const {
  GuideCheck check("GGDayData", dayGuid);
  check.ExpectOneValid(DayMissions, "Mission Fallback List is empty.",
                       "Mission Fallback List has no valid data.");
  // Offers are optional: a day without any passes. Missions are not, as the check above requires a
  // valid list.
  check.Expect(!HasDuplicateOffers(), "Duplicate offers for the growth guide day");
  return check.IsValid();
}

bool GGMissionFallbackListData::IsValid(const std::string& fallbackGuid) const {
  GuideCheck check("GGMissionFallbackList", fallbackGuid);
  check.ExpectOneValid(MissionList, "Mission list is empty.", "Mission List has no valid Mission.");
  return check.IsValid();
}

bool GGMissionData::IsValid(const std::string& missionGuid) const {
  GuideCheck check("GGMissionDataWrapper", missionGuid);
  check.Expect(!Reward.IsEmpty(), "Reward is null.");
  check.Expect(bool(Requirement), "Requirement is null");
  // The checks below dereference the requirement. The problem is already logged, so only the
  // result is left to give.
  if (!Requirement) return false;
  // The message is built before Expect runs, even when the amount is fine, so Requirement must not
  // be null here in either case.
  check.Expect(
      Requirement->GetTargetAmount() > 0,
      "Requirement: " + Engine::ReadableTypeName(typeid(*Requirement).name()) + " target amount is set to 0");
  return check.IsValid();
}

bool GGMilestoneData::IsValid(const std::string& milestoneGuid) const {
  GuideCheck check("GGMilestoneData", milestoneGuid);
  check.ExpectOneValid(MilestoneNodeList, "Milestone Node List is empty.",
                       "Milestone Node List has no valid Nodes.");
  return check.IsValid();
}

// The GUID goes unused, but ExpectOneValid passes one to each record it checks, so the parameter
// has to stay.
bool GGMilestoneNodeData::IsValid(const std::string&) const {
  GuideCheck check("GGMilestoneNodeData ");
  check.Expect(!Reward.IsEmpty(), "Reward data is null.");
  check.Expect(MissionRequirement > 0, "Mission requirement must be above 0.");
  return check.IsValid();
}

bool GGOfferData::IsValid() const {
  const Ptr<StoreItemData> item = Offer.GetNoWarning();
  // The item is tested first because the other two read through it.
  return item && item->ItemCost && item->ItemProduct;
}

}  // namespace Zal
