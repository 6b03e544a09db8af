#include <gmock/gmock.h>

#include "backend/command_fixture.h"
#include "backend/goals/goal_progress.h"
#include "backend/player/status.h"
#include "backend/player/unlocks.h"
#include "backend/rewards/missed_rewards.h"
#include "commands/achievements/achievement_messages.h"
#include "commands/growth_guide/guide_messages.h"
#include "commands/missions/mission_messages.h"
#include "commands/session/reliable_direct_message.h"
#include "data/records/features/growth_guide_data.h"
#include "engine/core/contains.h"

namespace Backend {
namespace {

using namespace Zal;
using State = MissionProgress::State;

constexpr const char *TRACK = "guide_first_days", *FIRST = "guide_day_1", *SECOND = "guide_day_2";

class GuideTest : public CommandFixture {
 protected:
  GuideTest() : CommandFixture({.Level = 2}) {}
  GrowthGuideTrackSave Track() { return Ask(GetGrowthGuideSave_Request()).Save->TrackSaves[TRACK]; }
  GrowthGuideDaySave Day(const char* guid) { return Track().GrowthGuideDaySaves[guid]; }
  void DoEverything() {
    Look([](Account& player) {
      player.Did(GoalProgress([](const RequirementData&, Tally& tally) { tally.Add(1'000); }));
    });
  }
  std::string Collect(const char* day, const std::vector<std::string>& missions) {
    CollectGrowthGuideMission_Request request;
    request.TrackGuid = TRACK;
    request.DayGuid = day;
    request.MissionGuids = missions;
    const auto answer = Ask(request);
    EXPECT_EQ(answer.Rewards.empty(), answer.Result != CommandResults::OK);
    return answer.Result;
  }
  std::string CollectMilestone(int32_t index) {
    CollectGrowthGuideMilestoneReward_Request request;
    request.TrackGuid = TRACK;
    request.RewardIndex = index;
    return Ask(request).Result;
  }
};

TEST_F(GuideTest, DaysOpenOneAfterAnother) {
  EXPECT_EQ(Day(FIRST).CountMissions(State::InProgress), 3);
  EXPECT_TRUE(Day(SECOND).GrowthGuideMissionProgresses.empty());
  DoEverything();
  World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  EXPECT_EQ(Day(FIRST).CountMissions(State::ReadyToCollect), 4);
  EXPECT_EQ(Day(SECOND).GrowthGuideMissionProgresses.size(), 3u);
  EXPECT_LT(Day(SECOND).CountMissions(State::ReadyToCollect), 3) << "what he did before doesn't count";
}

TEST_F(GuideTest, MissionsAndTheirMilestonesArePaidOnce) {
  const std::vector<std::string> missions = {"guide_fly_drones", "guide_collect_dna", "guide_supply_drops",
                                             "guide_first_team"};
  EXPECT_EQ(Collect(FIRST, missions), CommandResults::CANT_COLLECT);
  EXPECT_EQ(Collect(SECOND, {"guide_own_creatures"}), CommandResults::INVALID);
  DoEverything();
  EXPECT_EQ(Collect(FIRST, {missions[0], missions[0]}), CommandResults::OPERATION_ALREADY_PROCESSED);
  EXPECT_EQ(CollectMilestone(0), CommandResults::CANT_COLLECT);
  EXPECT_EQ(Collect(FIRST, missions), CommandResults::OK);
  EXPECT_EQ(Collect(FIRST, missions), CommandResults::OPERATION_ALREADY_PROCESSED);
  EXPECT_TRUE(Day(FIRST).DayComplete);
  EXPECT_FALSE(Track().Finished) << "two days are still to come";
  EXPECT_EQ(CollectMilestone(0), CommandResults::OK);
  EXPECT_EQ(CollectMilestone(0), CommandResults::OPERATION_ALREADY_PROCESSED);
  EXPECT_EQ(CollectMilestone(-1), CommandResults::CANT_COLLECT);
}

// Whoever closes his game right after a push never confirms it.
TEST_F(GuideTest, WhatAStartFetchesIsntToldToItAgain) {
  const std::vector<std::string> changes = {CommandIds::UPDATE_GG_MISSIONS, CommandIds::UPDATE_MISSIONV2,
                                            CommandIds::UPDATE_ACHIEVEMENTV2, CommandIds::UPDATE_ACHIEVEMENT};
  const auto told = [&] {
    std::set<std::string> commands;
    for (const auto& message : Ask(ReliableDirectMessageRequest()).Messages)
      if (Engine::Contains(changes, message->Key)) commands.insert(message->Key);
    return commands.size();
  };
  DoEverything();
  EXPECT_EQ(told(), changes.size());
  Ask(GetGrowthGuideSave_Request());
  Ask(GetMissionV2Save_Request());
  Ask(GetAchievementV2List_Request());
  Ask(GetAchievementList_Request());
  EXPECT_EQ(told(), 0u);
}

TEST_F(GuideTest, SomeMissionsAreCollectedByThemselves) {
  Look([](Account&) { DataLink<GGMissionData>("guide_fly_drones").Get()->CanAutoComplete = true; });
  DoEverything();
  EXPECT_EQ(Day(FIRST).CountMissions(State::Complete), 1);
  EXPECT_EQ(Day(FIRST).CountMissions(State::InProgress), 0);
  EXPECT_EQ(Track().GGMissionsCompleted, 1);
  Look([](Account& player) { EXPECT_EQ(player.Get<UnseenRewards>().Rewards.Ids().size(), 1u); });
}

TEST_F(GuideTest, BeginsWithTheLevelThatOpensIt) {
  Look([](Account& player) {
    player.Get<Status>().Level = 1;
    player.Get<Unlocks>().Times.clear();
  });
  const auto answer = Ask(GetGrowthGuideSave_Request());
  EXPECT_TRUE(answer.Ineligible);
  EXPECT_TRUE(answer.Save->TrackSaves.empty());
}

TEST_F(GuideTest, AfterABeginningByAWrongClockTheNextDayComesInADay) {
  World->Clock.Advance(Orvex::TimeSpan::FromDays(335));
  Track();
  World->Clock.Advance(Orvex::TimeSpan::FromDays(-335));
  Track();
  World->Clock.Advance(Orvex::TimeSpan::FromHours(23));
  EXPECT_TRUE(Day(SECOND).GrowthGuideMissionProgresses.empty());
  World->Clock.Advance(Orvex::TimeSpan::FromHours(1));
  EXPECT_FALSE(Day(SECOND).GrowthGuideMissionProgresses.empty());
}

}  // namespace
}  // namespace Backend
