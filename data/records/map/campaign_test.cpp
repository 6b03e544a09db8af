/*
 * Checks how CampaignData turns linked chapters into an ordered campaign and answers questions
 * about it. The tests put chapters and missions into an in-memory store, link them by guid, and
 * name the first chapter, mostly through the fixture's helpers. Init then works out depths,
 * difficulties and back links, which the queries are checked against. Logged errors are gathered
 * in a list, so a test can check the message along with the false result. The last test looks at a
 * single mission without a campaign.
 */
#include <gmock/gmock.h>

#include "core/logging/log_handler.h"
#include "data/framework/memory_data.h"
#include "data/records/map/campaign_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;
using Difficulty = PveDifficultyKind;
using Guids = CampaignData::Guids;

class CampaignTest : public testing::Test {
 protected:
  CampaignTest() {
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& message) { _errors.push_back(message); });
    // Chapters have course index 0 unless a test changes it, so one course is enough to keep them
    // in bounds.
    _campaign.Courses.resize(1);
  }

  // A chapter with the missions "a1", "a2" and so on.
  Ptr<CampaignChapterData> Chapter(const std::string& guid, const Guids& next, int32_t missions = 2) {
    const auto chapter = _data.Add(guid, New<CampaignChapterData>());
    for (const std::string& other : next) chapter->NextChapters.emplace_back(other);
    for (int32_t i = 1; i <= missions; i++) {
      const std::string mission = guid + std::to_string(i);
      _data.Add(mission, New<CampaignMissionData>());
      chapter->Missions.emplace_back(mission);
    }
    return chapter;
  }
  // May be called again after links were changed, to work out the same campaign anew.
  void Init(const std::string& first) {
    _campaign.FirstChapter.Guid = first;
    _campaign.InitChapterData();
  }
  // Takes links to chapters and to missions alike, since both bind to Link, and keeps their order
  // for ElementsAre.
  template <class L>
  static Guids GuidsOf(const std::vector<L>& links) {
    Guids guids;
    for (const Link& link : links) guids.push_back(link.Guid);
    return guids;
  }
  // These arguments lift the filters: chapters of every course and difficulty come back, optional
  // ones too.
  Guids AllChapters() const {
    return GuidsOf(_campaign.GetChapterList(CampaignData::ANY_COURSE, Difficulty::None, true));
  }

  Engine::World _world;
  MemoryData _data{RegisterBattleRecords, RegisterMapRecords, RegisterResourceRecords};
  CampaignData _campaign;
  std::vector<std::string> _errors;
  // Declared last, so it is destroyed first, while the _errors that its lambda writes to still
  // exists.
  Engine::Listeners _listeners;
};

TEST_F(CampaignTest, WaysMayMeetAgain) {
  Chapter("a", {"c", "b"});
  Chapter("b", {"d"});
  Chapter("c", {"e"});
  const auto d = Chapter("d", {});
  Chapter("e", {"d"});
  Init("a");
  EXPECT_THAT(AllChapters(), ElementsAre("a", "c", "b", "e", "d"));
  // The longest way counts: a, c, e, d takes 3 steps, while a, b, d takes only 2. This also puts d
  // behind e in the list above.
  EXPECT_EQ(d->MaxDepth, 3);
  EXPECT_THAT(GuidsOf(d->PreviousChapters), ElementsAre("e", "b"));
  // The first mission of a chapter follows the last mission of each chapter before it.
  EXPECT_THAT(GuidsOf(d->Missions[0].Get()->PreviousMissions), ElementsAre("e2", "b2"));
  // The ends may be given in either order; the answer still runs from the earlier chapter to the
  // later one.
  EXPECT_THAT(_campaign.GetChapterRange("d", "c"), ElementsAre("c", "e", "d"));
  // One way is followed to its end before the next adds what is new, so b comes after d here,
  // unlike in the list by depth.
  EXPECT_THAT(_campaign.GetChapterRange("a", "d"), ElementsAre("a", "c", "e", "d", "b"));
  // Both chapters belong to the campaign, but no way leads from one to the other.
  EXPECT_THAT(_campaign.GetChapterRange("b", "c"), IsEmpty());
}

TEST_F(CampaignTest, CirclesLeaveNoChapters) {
  Chapter("a", {"b"});
  const auto b = Chapter("b", {"a"});
  Init("a");
  EXPECT_THAT(AllChapters(), IsEmpty());
  EXPECT_THAT(_errors, ElementsAre("CampaignData Error : Cyclic Data!"));
  EXPECT_FALSE(_campaign.IsValid());

  // The second circle runs through the difficulty link alone: b is its own harder version. It must
  // empty the list just as a circle of next chapters does.
  b->NextChapters.clear();
  b->NextDifficultyChapter.Guid = "b";
  Init("a");
  EXPECT_THAT(AllChapters(), IsEmpty());
}

TEST_F(CampaignTest, CirclesOfAnotherCampaignDoNoHarm) {
  Chapter("a", {});
  Init("a");
  // Added after Init and not linked from a, so these chapters are outside the campaign. Both kinds
  // of links form a circle, and the queries must still come to an end, naming each chapter once.
  Chapter("b", {"c"})->NextDifficultyChapter.Guid = "c";
  Chapter("c", {"b"})->NextDifficultyChapter.Guid = "b";
  EXPECT_THAT(_campaign.GetNextDifficultyChapters("b"), ElementsAre("b", "c"));
  EXPECT_THAT(_campaign.GetChapterRange("b", "a"), IsEmpty());
  EXPECT_THAT(_campaign.GetChapterRange("b", "c"), ElementsAre("b", "c"));
}

TEST_F(CampaignTest, MissionsLieOnWays) {
  Chapter("a", {"b"}, 5);
  Chapter("b", {"c"});
  Chapter("c", {}, 3);
  Init("a");
  EXPECT_THAT(_campaign.GetMissionRange("a5", "a2"), ElementsAre("a2", "a3", "a4", "a5"));
  // The chapters in between come first and whole (b1, b2), then the rest of the first chapter from
  // a4 on, then the last chapter up to c2.
  const auto fromAToC = ElementsAre("b1", "b2", "a4", "a5", "c1", "c2");
  EXPECT_THAT(_campaign.GetMissionRange("a4", "c2"), fromAToC);
  EXPECT_THAT(_campaign.GetMissionRange("c2", "a4"), fromAToC);
  EXPECT_THAT(_campaign.GetMissionRange("a4", "unknown"), IsEmpty());

  EXPECT_TRUE(_campaign.IsAnyMissionFurther({"c3"}, "a5"));
  // A mission is not further than itself, so a5 does not count against a5.
  EXPECT_FALSE(_campaign.IsAnyMissionFurther({"a4", "a5"}, "a5"));
  // The index counts from 0 within the chapter, so c3 has index 2; -1 means that the mission was
  // not found.
  EXPECT_EQ(_campaign.GetMissionIndex("c3"), 2);
  EXPECT_EQ(_campaign.GetMissionIndex("unknown"), -1);
}

TEST_F(CampaignTest, ChaptersComeAgainHarder) {
  Chapter("a", {"b"})->NextDifficultyChapter.Guid = "a_hard";
  const auto b = Chapter("b", {"a_hard", "side"});
  b->CourseIndex = 1;
  const auto side = Chapter("side", {});
  const auto hard = Chapter("a_hard", {});
  _campaign.Courses.resize(2);
  _campaign.DifficultyName = {"IDS_EASY", "IDS_HARD"};
  Init("a");
  // b names a_hard before side, yet the harder chapter comes last.
  EXPECT_THAT(AllChapters(), ElementsAre("a", "b", "side", "a_hard"));
  EXPECT_EQ(hard->ChapterDifficulty, Difficulty::Beginner);
  EXPECT_TRUE(side->IsOptional);
  EXPECT_FALSE(b->IsOptional);
  // b is left out by its course, and a_hard by its difficulty.
  EXPECT_THAT(GuidsOf(_campaign.GetChapterList(0, Difficulty::Friendly, false)), ElementsAre("a"));
  // Harder versions of a mission are matched by position: the second mission of a leads to the
  // second of a_hard. The mission asked for comes first.
  EXPECT_THAT(GuidsOf(_campaign.GetNextDifficultyMissions("a2")), ElementsAre("a2", "a_hard2"));
  EXPECT_EQ(_campaign.GetLowestDifficultyOfChapter("a_hard"), "a");
  EXPECT_EQ(_campaign.GetLowestDifficultyChapter({"a_hard", "b", "a"}), "b");
  // The second name belongs to Beginner, and the flag adds the suffix. Experienced would need a
  // third name, so it gives an empty text.
  EXPECT_EQ(_campaign.GetDifficultyLocId(Difficulty::Beginner, true), "IDS_HARD_LOWCASE");
  EXPECT_EQ(_campaign.GetDifficultyLocId(Difficulty::Experienced, true), "");
}

TEST_F(CampaignTest, EachVersionOfAChapterIsHarder) {
  Chapter("a", {"a_hard", "b"})->NextDifficultyChapter.Guid = "a_hard";
  Chapter("a_hard", {"b_hard"});
  Chapter("b", {"b_hard"})->NextDifficultyChapter.Guid = "b_hard";
  Chapter("b_hard", {"b_harder"})->NextDifficultyChapter.Guid = "b_harder";
  Chapter("b_harder", {});
  Init("a");
  // a_hard and b are both one step from a, but b comes first although a names it second, because
  // a_hard is a harder version.
  EXPECT_THAT(AllChapters(), ElementsAre("a", "b", "a_hard", "b_hard", "b_harder"));
  // Two difficulty links lead from b to b_harder, each one level up, and a mission has the
  // difficulty of its chapter.
  EXPECT_EQ(_campaign.GetMissionDifficulty("b_harder1"), Difficulty::Experienced);
}

TEST_F(CampaignTest, SaysWhatIsWrongWithIt) {
  EXPECT_FALSE(_campaign.IsValid());
  EXPECT_THAT(_errors.back(), EndsWith("FirstChapter null"));

  const auto a = Chapter("a", {"b"});
  const auto b = Chapter("b", {});
  // Set without Init, so IsValid has to give its answer without the test calling InitChapterData
  // first.
  _campaign.FirstChapter.Guid = "a";
  EXPECT_TRUE(_campaign.IsValid());

  b->CourseIndex = 1;
  EXPECT_FALSE(_campaign.IsValid());
  EXPECT_THAT(_errors.back(), EndsWith("out of bounds course index"));
  _campaign.Courses.resize(4);
  // With four courses, index 3 is in bounds, but chapters use only courses 0 and 3, so the message
  // lists 1 and 2.
  b->CourseIndex = 3;
  EXPECT_FALSE(_campaign.IsValid());
  EXPECT_THAT(_errors.back(), EndsWith("not included in unlock flow : 1 2 "));

  // The gap in the courses stays from here on, so the checks below rely on the expected message
  // being the last one logged.
  a->NextDifficultyChapter.Guid = "hard";
  Chapter("hard", {}, 3);
  EXPECT_FALSE(_campaign.IsValid());
  EXPECT_THAT(_errors.back(), EndsWith("same number of missions across all difficulties"));
  // b now shares the missions of a, and the message names each shared guid.
  b->Missions = a->Missions;
  EXPECT_FALSE(_campaign.IsValid());
  EXPECT_THAT(_errors.back(), EndsWith("missions guids : a1 a2 "));
}

TEST_F(CampaignTest, AMissionGivesMoreThanACoin) {
  CampaignMissionData mission;
  EXPECT_FALSE(mission.IsValid());
  _data.Add("coins", New<CurrencyResourceData>())->TypeId = 2;
  _data.Add("reward", New<RewardCurrencyData>())->CurrencyResourceData.Guid = "coins";
  const auto reward = New<CampaignMissionRewardWrapper>();
  reward->RewardItem = New<RewardItem>();
  reward->RewardItem->Reward.Guid = "reward";
  reward->RewardItem->Quantity = New<FixedQuantity>(1);
  mission.RewardList = {reward};
  EXPECT_FALSE(mission.IsValid());
  // The mission holds a pointer to this same reward, so the new quantity reaches it without
  // filling RewardList again.
  reward->RewardItem->Quantity = New<FixedQuantity>(2);
  EXPECT_TRUE(mission.IsValid());
}

}  // namespace
}  // namespace Zal
