/*
 * Tests the growth guide, missions, unlockable features, tiers, badges and titles on records that
 * live in memory. FeaturesTest registers the record types and gathers the logged errors, so that a
 * test can compare the exact messages and their order. GrowthGuideTest adds a small valid guide,
 * linked by GUIDs from the track down to the mission, which its tests then break or extend.
 */
#include <gmock/gmock.h>

#include "core/logging/log_handler.h"
#include "data/framework/memory_data.h"
#include "data/records/features/growth_guide_data.h"
#include "data/records/features/mission_data.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/features/tier_track_data.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/resources/resource_cost.h"
#include "data/records/store/store_item_data.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::StartsWith;

// A requirement whose target and text values the tests set at will. Its name appears in an
// expected error message, so renaming it breaks that test.
struct WinsRequirement : RequirementData {
  int64_t Wins = 3;
  std::vector<Orvex::FormatArgument> Values;

  int64_t GetTargetAmount() const override { return Wins; }
  std::vector<Orvex::FormatArgument> GetDynamicSubstrings() const override { return Values; }
};

class FeaturesTest : public testing::Test {
 protected:
  FeaturesTest() {
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& text) { _errors.push_back(text); });
  }
  // Empties the list as it hands it over, so the next call sees only errors logged since.
  std::vector<std::string> TakeErrors() { return std::exchange(_errors, {}); }

  MemoryData _data{RegisterAbilityRecords,  RegisterBattleRecords,   RegisterCreatureRecords,
                   RegisterEventRecords,    RegisterFeatureRecords,  RegisterMapRecords,
                   RegisterResourceRecords, RegisterSettingsRecords, RegisterStoreRecords};
  std::vector<std::string> _errors;
  // Declared last and so destroyed first: _errors still exists for as long as the listener can
  // write to it.
  Engine::Listeners _listeners;
};

// A guide of one day with a mission, an offer and a milestone.
class GrowthGuideTest : public FeaturesTest {
 protected:
  // The members below are already built when this body runs, so the records exist before they are
  // linked.
  GrowthGuideTest() {
    _mission->Reward.Guid = "reward";
    _mission->Requirement = _requirement;
    // The first link is empty, so the valid mission stands at index 1 and a search has to pass
    // over one entry to find it.
    _missions->MissionList = {DataLink<GGMissionData>(), DataLink<GGMissionData>("mission")};
    _offer->Offer.Guid = "item";
    _day->DayMissions = {DataLink<GGMissionFallbackListData>("missions")};
    _day->DayOffers = {DataLink<GGOfferData>("offer")};
    _node->Reward.Guid = "reward";
    _node->MissionRequirement = 1;
    _data.Add("milestones", New<GGMilestoneData>())->MilestoneNodeList = {
        DataLink<GGMilestoneNodeData>("node")};
    _track->DayList = {DataLink<GGDayData>("day")};
    _track->MilestoneData.Guid = "milestones";
    _guide.TrackList = {DataLink<GGTrackData>("track")};
  }

  const Ptr<WinsRequirement> _requirement = New<WinsRequirement>();
  const Ptr<GGMissionData> _mission = _data.Add("mission", New<GGMissionData>());
  const Ptr<GGMissionFallbackListData> _missions = _data.Add("missions", New<GGMissionFallbackListData>());
  const Ptr<StoreItemData> _item = _data.Add("item", New<StoreItemData>());
  const Ptr<GGOfferData> _offer = _data.Add("offer", New<GGOfferData>());
  const Ptr<GGDayData> _day = _data.Add("day", New<GGDayData>());
  const Ptr<GGMilestoneNodeData> _node = _data.Add("node", New<GGMilestoneNodeData>());
  const Ptr<GGTrackData> _track = _data.Add("track", New<GGTrackData>());
  GrowthGuideConfig _guide;
};

TEST_F(GrowthGuideTest, ReportsWhatIsWrongDownToTheMission) {
  EXPECT_TRUE(_guide.IsValid());
  EXPECT_EQ(_missions->GetFirstValidMission().Guid, "mission");
  EXPECT_EQ(_missions->GetIndexOfMission(DataLink<GGMissionData>("mission")), 1);
  // Drops what the checks so far have logged, so that the list below holds only the errors of the
  // broken guide.
  TakeErrors();
  // A target of 0 makes the only mission invalid, and each level above then has no valid child
  // left. The errors therefore come from the inside out, from the mission up to the guide.
  _requirement->Wins = 0;
  EXPECT_FALSE(_guide.IsValid());
  EXPECT_THAT(
      TakeErrors(),
      ElementsAre("GGMissionDataWrapper: mission - Requirement: WinsRequirement target amount is set to 0",
                  "GGMissionFallbackList: missions - Mission List has no valid Mission.",
                  "GGDayData: day - Mission Fallback List has no valid data.",
                  "GGTrackData: track - Daylist has no valid day.",
                  "GrowthGuideConfig Track list has no valid tracks."));
  EXPECT_TRUE(_missions->GetFirstValidMission().IsEmpty());
}

TEST_F(GrowthGuideTest, ADaySellsEachItemOnce) {
  // The second offer has another GUID but sells the same item, and it is the item that counts as a
  // duplicate.
  _data.Add("again", New<GGOfferData>())->Offer.Guid = "item";
  EXPECT_TRUE(_day->IsValid("day"));
  TakeErrors();
  _day->DayOffers.emplace_back("again");
  EXPECT_FALSE(_day->IsValid("day"));
  EXPECT_THAT(TakeErrors(), ElementsAre("GGDayData: day - Duplicate offers for the growth guide day"));
}

TEST_F(GrowthGuideTest, AMilestoneNeedsARewardAndMissions) {
  // Both problems are reported in one call: the check doesn't stop at the first.
  EXPECT_FALSE(GGMilestoneNodeData().IsValid("node"));
  EXPECT_THAT(TakeErrors(), ElementsAre("GGMilestoneNodeData Reward data is null.",
                                        "GGMilestoneNodeData Mission requirement must be above 0."));
}

TEST_F(GrowthGuideTest, OffersAreOnSaleFromTheirDayOnUntilTheyExpire) {
  GrowthGuideTrackSave save;
  auto& day = save.GrowthGuideDaySaves["day"];
  day.DayUnlockTimer = 1000;
  day.GrowthGuideOffers["offer"].ExpirationTimer = 2000;
  // Both ends are excluded: with the day unlocked at 1000 and the offer expiring at 2000, it is on
  // sale from 1001 to 1999.
  const std::pair<int64_t, size_t> examples[] = {{1000, 0}, {1001, 1}, {1999, 1}, {2000, 0}};
  for (const auto& [now, count] : examples) {
    _data.Time = now;
    EXPECT_THAT(_track->GetActiveOffers(save), SizeIs(count)) << now;
  }
  _data.Time = 1500;
  EXPECT_EQ(_track->GetActiveOffers(save).at(0).TimeRemaining, 500);
  EXPECT_EQ(_track->GetActiveOffers(save).at(0).OfferData, _offer);
  day.GrowthGuideOffers["offer"].Purchased = true;
  EXPECT_THAT(_track->GetActiveOffers(save), IsEmpty());
  day.GrowthGuideOffers["offer"].Purchased = false;
  // A day without a save is put in front; it is logged and skipped, and the offer of the day after
  // it is still found.
  _track->DayList.emplace(_track->DayList.begin(), "second");
  EXPECT_THAT(_track->GetActiveOffers(save), SizeIs(1));
  EXPECT_THAT(TakeErrors(), ElementsAre("Could not find day save second for track"));
}

TEST_F(GrowthGuideTest, AMissionIsDescribedWithItsValues) {
  _mission->DescriptionKey = "Win {0}";  // before any texts are loaded, a key reads as itself
  EXPECT_EQ(_mission->GetDynamicDescription(), "Win {0}");
  _requirement->Values = {1500};
  EXPECT_EQ(_mission->GetDynamicDescription(), "Win 1500");
  // There is only a value for {0}, so {1} can't be filled; the result is an error text, not an
  // exception.
  _mission->DescriptionKey = "Win {1}";
  EXPECT_THAT(_mission->GetDynamicDescription(), StartsWith("Error: "));
}

TEST_F(GrowthGuideTest, AMissionLeadsToTheStoresSoftCurrency) {
  _mission->Deeplink = DeeplinkLocation::Store;
  const auto link = _mission->GetDeeplinkParameter().As<StoreDeeplinkParameter>();
  ASSERT_TRUE(link);
  EXPECT_EQ(link->StoreDeeplinkInfo->StoreSection, ShopCategory::SoftCash);
  EXPECT_EQ(link->EntryPointNameForAnalytics, "growth_guide");
  _mission->Deeplink = DeeplinkLocation::Map;
  EXPECT_EQ(_mission->GetDeeplinkParameter()->Location, DeeplinkLocation::Map);
  EXPECT_EQ(_mission->GetDeeplinkParameter()->EntryPointNameForAnalytics, "");
}

// Missions

TEST_F(FeaturesTest, RerollsCostMoreAndMore) {
  MissionReroll reroll;
  // Without extra costs there is no cost, whatever the count. With two of them, 0 still has none,
  // 1 and 2 take them in order, and 3 stays at the last.
  EXPECT_FALSE(reroll.GetContinueCost(5));
  reroll.ExtraCosts = {New<ResourceCost>(), New<ResourceCost>()};
  EXPECT_FALSE(reroll.GetContinueCost(0));
  EXPECT_EQ(reroll.GetContinueCost(1), reroll.ExtraCosts[0]);
  EXPECT_EQ(reroll.GetContinueCost(2), reroll.ExtraCosts[1]);
  EXPECT_EQ(reroll.GetContinueCost(3), reroll.ExtraCosts[1]);
}

TEST_F(FeaturesTest, ASegmentKnowsItsPeriods) {
  const auto missions = _data.AddText<MissionV2SegmentationConfigData>("missions", R"({"msl":[
    {"plu":8,"mtpbl":[{"tp":{"guid":"day"},"brwd":{"guid":"a"}},{"tp":{"guid":"week"},"brwd":{"guid":"b"}}]},
    {"pll":8,"mtpbl":[{"tp":{"guid":"day"},"brwd":{"guid":"c"}}]}]})");
  EXPECT_EQ(missions.Get()->GetBucketForLevel(8, "day")->BonusReward.Guid, "c");
  // The second segment has no bucket for the week, so the one of the segment before it is used.
  EXPECT_EQ(missions.Get()->GetBucketForLevel(8, "week")->BonusReward.Guid, "b") << "the last that had one";
  EXPECT_FALSE(missions.Get()->GetSegmentForLevel(40));
  const MissionSegment& segment = *missions.Get()->MissionSegments.at(0);
  EXPECT_EQ(segment.GetBucketForTimePeriod("week")->BonusReward.Guid, "b");
  EXPECT_FALSE(segment.GetBucketForTimePeriod("month"));
  MissionV2TimePeriodData period;
  EXPECT_FALSE(period.IsBonusDescValid());
  period.NoBonusDescKey = "IDS_NONE";
  EXPECT_TRUE(period.IsBonusDescValid());
}

// Features

TEST_F(FeaturesTest, AFeatureOpensAtTheLevelOfItsFirstEntry) {
  _data.AddText<UnlockableData>("raid", R"({"fn":"r","i":{"guid":""}})");
  const auto features = _data.AddText<UnlockableConfiguration>("features", R"({"ucfd":[
    {"f":"r","ufdl":{"guid":"raid"}},{"f":"mf","ufdl":{"guid":""}},{"f":"mf","ufdl":{"guid":"raid"}}]})");
  const UnlockableConfiguration& config = *features.Get();
  EXPECT_EQ(config.GetUnlockableRequiredLevel(Unlockable::Raid), 20);
  EXPECT_EQ(config.GetUnlockableDataFromList(Unlockable::Raid)->Icon().BundleName(), "featureIcon");
  EXPECT_THAT(TakeErrors(), IsEmpty());
  // Two entries carry mf, and the second links to the raid record; -1 shows that the first one
  // decides. The failed lookup and the missing level are logged one after the other.
  EXPECT_EQ(config.GetUnlockableRequiredLevel(Unlockable::MultiFusion), -1);
  EXPECT_THAT(TakeErrors(),
              ElementsAre("Unlockable data not found in config: MultiFusion",
                          "Couldn't find level on unlockable: MultiFusion. Data might be broken in "
                          "UnlockableConfig."));
}

TEST_F(FeaturesTest, ATierHasOneToThreeStars) {
  // The number of stars is kept within 1 to 3: 0 is raised to 1, and 7 is lowered to 3.
  EXPECT_EQ(_data.AddText<TierData>("low", R"({"nbs":0})").Get()->NbStar, 1);
  const auto tier =
      _data.AddText<TierData>("high", R"({"nbs":7,"til":[{"ol":[{"$type":"ObTaDa","nt":4}]}]})").Get();
  EXPECT_EQ(tier->NbStar, 3);
  EXPECT_THAT(tier->TierItemList.at(0)->ObjectiveList, SizeIs(1));
}

// Badges and titles

TEST_F(FeaturesTest, AnalyticsNamesBadgesAndTitlesWithoutTheirKind) {
  PlayerBadgeData badge;
  badge.Id = "7";
  badge.IsLegacyIcon = true;
  // Without a DevName the Id is used, with a suffix for legacy icons. A DevName loses its badge_
  // prefix and gets spaces for underscores, while GetDevName keeps it whole and adds the suffix.
  EXPECT_EQ(badge.GetBadgeNameForTracking(), "bdg_7Legacy");
  badge.DevName = "badge_map_walker";
  EXPECT_EQ(badge.GetBadgeNameForTracking(), "map walker");
  EXPECT_EQ(badge.GetDevName(), "badge_map_walkerLegacy");
  PlayerTitleData title;
  title.Id = "a1";
  title.TitleIndex = 12;
  // Without a DevName the two names differ: GetDevName takes the index, the tracking name the Id.
  EXPECT_EQ(title.GetDevName(), "ttl_12");
  EXPECT_EQ(title.GetTitleNameForTracking(), "ttl_a1");
  title.DevName = "title_of_the_day";
  EXPECT_EQ(title.GetTitleNameForTracking(), "of the day");
}

}  // namespace
}  // namespace Zal
