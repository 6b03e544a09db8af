#include <gmock/gmock.h>
#include <set>

#include "backend/command_fixture.h"
#include "backend/framework/switches.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/creatures.h"
#include "backend/player/status.h"
#include "backend/rewards/missed_rewards.h"
#include "base/values/units_of_time.h"
#include "commands/missions/mission_messages.h"
#include "commands/new_day/daily_limits.h"
#include "commands/rewards/reward_parameters.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/recipe.h"
#include "data/records/resources/reward_list.h"

namespace Backend {
namespace {

using namespace Zal;
using State = MissionV2Progress::State;

class MissionsTest : public CommandFixture {
 protected:
  MissionsTest() : CommandFixture({.Level = 5}) {}
  MissionV2Save Save() { return *Ask(GetMissionV2Save_Request()).Save; }
  MissionV2TimePeriodProgress Today() { return Save().MissionTimePeriodMap.at("missions_of_the_day"); }
  void SwitchExpeditionsOff() {
    auto& options = World->Data.Options.emplace(Engine::Folder(Folder.PathOf("options")));
    options.Keep({1, OnlineOption::EVERYBODY, Switches::OPTION, R"({"expedition_drone": true})"});
  }
  // All that any mission asks for.
  void DoEverything() {
    Look([](Account& player) {
      player.Did(GoalProgress([](const RequirementData&, Tally& tally) { tally.Add(1'000); }));
    });
  }
};

TEST_F(MissionsTest, WhatThePlayerDoesIsCountedAndPaidOnce) {
  ASSERT_EQ(Today().MissionsMap.size(), 3u);
  // What a period adds to each of its missions.
  Look([](Account&) {
    DataLink<MissionV2TimePeriodData>("missions_of_the_day").Get()->ExtraReward.Guid = "pass_few_gems";
  });
  ClaimMissionV2Reward_Request claim;
  claim.TimePeriodGuid = "missions_of_the_day";
  claim.MissionGuid = Today().MissionsMap.begin()->first;
  EXPECT_EQ(Ask(claim).Result, CommandResults::FAIL_TO_CLAIM);
  DoEverything();
  EXPECT_FALSE(Pushed["ann"].empty());
  ClaimMissionV2BonusReward_Request bonus;
  bonus.TimePeriodGuid = claim.TimePeriodGuid;
  for (const auto& [guid, _] : Today().MissionsMap) {
    EXPECT_EQ(Ask(bonus).Result, CommandResults::FAIL_TO_CLAIM) << "not everything is collected";
    claim.MissionGuid = guid;
    const auto claimed = Ask(claim);
    EXPECT_EQ(claimed.Result, CommandResults::OK);
    EXPECT_EQ(claimed.Rewards.size(), 3u) << "coins, experience, and gems";
    EXPECT_EQ(Ask(claim).Result, CommandResults::FAIL_TO_CLAIM);
  }
  EXPECT_EQ(Ask(bonus).Result, CommandResults::OK);
  EXPECT_EQ(Ask(bonus).Result, CommandResults::OPERATION_ALREADY_PROCESSED);
}

TEST_F(MissionsTest, EachDayAsksOnlyForWhatThePlayerCanDo) {
  Look([](Account& player) {
    player.Get<Status>().SetLevel(10);
    player.Get<Status>().GpsLessLocationGuid = "somewhere";
  });
  SwitchExpeditionsOff();
  std::set<std::string> drawn;
  const auto playForAMonth = [&] {
    for (int day = 0; day < 30; day++) {
      for (const auto& [guid, _] : Today().MissionsMap) drawn.insert(guid);
      World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
    }
  };
  playForAMonth();
  EXPECT_GE(drawn.size(), 9u);
  EXPECT_FALSE(drawn.contains("mission_donate")) << "he is in no alliance";
  EXPECT_FALSE(drawn.contains("mission_fuse_dna")) << "his creatures are too small";
  EXPECT_FALSE(drawn.contains("mission_care")) << "he reaches no sanctuary";
  EXPECT_FALSE(drawn.contains("mission_send_expeditions")) << "they are switched off";
  World->Data.Options->Delete(1);
  Look([](Account& player) {
    player.Get<Status>().GpsLessLocationGuid.clear();
    const Ptr<Recipe> recipe = DataManager::Instance().Data.Recipe.Records().front();
    for (const auto& ingredient : {recipe->Ingredient1, recipe->Ingredient2}) {
      Creatures& creatures = player.Get<Creatures>();
      if (!creatures.Find(ingredient.Guid)) creatures.Add(ingredient.Guid, 1);
      creatures.Find(ingredient.Guid)->Level = 25;
    }
  });
  playForAMonth();
  EXPECT_TRUE(drawn.contains("mission_fuse_dna"));
  EXPECT_TRUE(drawn.contains("mission_care"));
  EXPECT_TRUE(drawn.contains("mission_send_expeditions"));
}

TEST_F(MissionsTest, WhatIsSwitchedOffGivesWayToAnotherMission) {
  const std::string expeditions = "mission_send_expeditions";
  Look([](Account& player) { player.Get<Status>().SetLevel(10); });
  while (!Today().MissionsMap.contains(expeditions)) World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  SwitchExpeditionsOff();
  EXPECT_FALSE(Today().MissionsMap.contains(expeditions));
  EXPECT_EQ(Today().MissionsMap.size(), 3u);
}

TEST_F(MissionsTest, AnIncubatorAmongRewardsCountsAsOpened) {
  Today();
  int32_t opened = 0;
  World->Deeds.On<IncubatorOpened>([&](Account&, const IncubatorOpened&) { opened++; });
  Look([](Account& player) {
    Payout payout(player);
    payout.Give(DataLink<RewardData>("incubator_nest").Get());
    payout.Give(DataLink<RewardData>("reward_coins").Get());
  });
  EXPECT_EQ(opened, 1);
}

TEST_F(MissionsTest, ANewDayBringsNewMissionsAndPaysMoreAfterABonus) {
  EXPECT_EQ(Ask(GetMissionV2Save_Request()).NewTimePeriodMissions.at("missions_of_the_day").size(), 3u);
  EXPECT_TRUE(Ask(GetMissionV2Save_Request()).NewTimePeriodMissions.empty()) << "he has been told";
  EXPECT_EQ(Today().StreakStep, 0);
  DoEverything();
  const auto all = Ask(ClaimMissionV2AllRewards_Request());
  EXPECT_TRUE(all.Save->MissionTimePeriodMap.at("missions_of_the_day").BonusClaimed);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  const auto next = Ask(GetMissionV2Save_Request());
  EXPECT_EQ(next.NewTimePeriodMissions.at("missions_of_the_day").size(), 3u);
  EXPECT_EQ(Today().StreakStep, 1);
  EXPECT_FALSE(Today().BonusClaimed);
}

TEST_F(MissionsTest, WhatWasFinishedIsHisWhenTheDayIsOver) {
  const std::string event = GoToEvent("Steady hand");
  Today();
  DoEverything();
  int32_t claimed = 0;
  World->Deeds.On<MissionClaimed>([&](Account&, const MissionClaimed&) { claimed++; });
  const auto missed = [this] {
    size_t count = 0;
    Look([&](Account& player) { count = player.Get<UnseenRewards>().Rewards.Ids().size(); });
    return count;
  };
  const size_t before = missed();
  World->Clock.Advance(Orvex::TimeSpan::FromHours(72));
  EXPECT_FALSE(Ask(GetDailyLimits_Request()).Log)
      << "what the missions bring isn't reported as that command's";
  EXPECT_EQ(Today().StreakStep, 1) << "he had earned the bonus";
  EXPECT_FALSE(Save().MissionGlimraMap.contains(event));
  EXPECT_EQ(claimed, 4) << "the event's, too";
  EXPECT_EQ(missed(), before + 1);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  Today();
  EXPECT_EQ(missed(), before + 1) << "once";
}

TEST_F(MissionsTest, APeriodThatHisLevelDoesntHaveAnyMoreEndsAndIsPaid) {
  Today();
  DoEverything();
  Look([](Account& player) {
    GetConfiguration<MissionV2SegmentationConfigData>()->GetSegmentForLevel(10)->MissionTimePeriodBuckets =
        {};
    player.Get<Status>().SetLevel(10);
  });
  EXPECT_EQ(Today().GetTotalMissions(), 3) << "the day isn't over";
  int32_t claimed = 0;
  World->Deeds.On<MissionClaimed>([&](Account&, const MissionClaimed& deed) { claimed += !deed.IsSpecial; });
  World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  EXPECT_TRUE(Save().MissionTimePeriodMap.empty());
  EXPECT_EQ(claimed, 3);
}

TEST_F(MissionsTest, ALiveEventGivesDnaInPlaceOfTheUsualBonus) {
  GoToEvent("Trackers' bonus");
  Today();
  DoEverything();
  ClaimMissionV2Reward_Request claim;
  claim.TimePeriodGuid = "missions_of_the_day";
  for (const auto& [guid, _] : Today().MissionsMap) {
    claim.MissionGuid = guid;
    Ask(claim);
  }
  ClaimMissionV2BonusReward_Request bonus;
  bonus.TimePeriodGuid = claim.TimePeriodGuid;
  const auto claimed = Ask(bonus);
  ASSERT_EQ(claimed.Rewards.size(), 1u) << "the usual one has two";
  EXPECT_EQ(claimed.Rewards[0]->Get<std::string>(RewardParameters::REWARD_TYPE),
            RewardParameters::REWARD_DNA);
}

TEST_F(MissionsTest, AClockThatWasWrongForADayCostsNoMissions) {
  World->Clock.Advance(Orvex::TimeSpan::FromDays(335));
  Today();
  World->Clock.Advance(Orvex::TimeSpan::FromDays(-335));
  EXPECT_LE(Today().EndTime, World->Clock.Time() + Orvex::MS_PER_DAY);
}

TEST_F(MissionsTest, ALiveEventsMissionIsThereAsLongAsTheEvent) {
  ClaimMissionV2Reward_Request claim;
  claim.TrackingId = GoToEvent("Steady hand");
  EXPECT_THAT(Ask(GetMissionV2Save_Request()).NewGlimraMissions, testing::Contains(claim.TrackingId));
  EXPECT_EQ(Ask(claim).Result, CommandResults::FAIL_TO_CLAIM);
  DoEverything();
  const auto claimed = Ask(claim);
  EXPECT_EQ(claimed.Result, CommandResults::OK);
  EXPECT_EQ(claimed.Rewards.size(), 2u);
  EXPECT_EQ(Ask(claim).Result, CommandResults::FAIL_TO_CLAIM);
  EXPECT_TRUE(Save().MissionGlimraMap.at(claim.TrackingId).Is(State::Complete));
  World->Clock.Advance(Orvex::TimeSpan::FromHours(72));
  EXPECT_FALSE(Save().MissionGlimraMap.contains(claim.TrackingId));
  EXPECT_EQ(Ask(claim).Result, CommandResults::INVALID);
}

TEST_F(MissionsTest, OnlyTheFirstRerollIsFree) {
  for (const int64_t price : {0, 100, 200}) {
    const auto before = Today();
    RerollMissionV2_Request reroll;
    reroll.TimePeriodGuid = "missions_of_the_day";
    reroll.MissionGuid = before.MissionsMap.begin()->first;
    const auto answer = Ask(reroll);
    ASSERT_EQ(answer.Result, CommandResults::OK) << price;
    EXPECT_FALSE(Today().MissionsMap.contains(reroll.MissionGuid));
    EXPECT_EQ(answer.NewResourcesValues.empty(), price == 0);
  }
}

}  // namespace
}  // namespace Backend
