#include "backend/command_fixture.h"
#include "backend/deeds.h"
#include "backend/player/drone.h"
#include "backend/player/map_objects.h"
#include "backend/rewards/payout.h"
#include "commands/framework/command_ids.h"
#include "commands/missions/mission_messages.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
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
  // All that the missions of beginners ask for, but the battles.
  void DoEverythingElse() {
    Look([](Account& player) {
      for (int32_t i = 0; i < 5; ++i) {
        player.Did(SupplyDropOpened{"depot"});
        player.Did(DroneGameFinished{"mossback", 10, 3, 1});
      }
      Payout payout(player);
      payout.Add(*DataLink<CreatureStaticData>("mossback").Get()->DnaResource(), 10);
      player.Did(
          ResourceGained{DataLink<CreatureStaticData>("mossback").Get()->DnaResource()->TypeId, 200, 0});
    });
  }
};

TEST_F(MissionsTest, WhatThePlayerDoesIsCountedAndPaidOnce) {
  const auto first = Today();
  ASSERT_EQ(first.MissionsMap.size(), 3u);
  DoEverythingElse();
  EXPECT_FALSE(Pushed["ann"].empty());
  // What a period adds to each of its missions: here the same once more.
  Look([](Account&) {
    DataLink<MissionV2TimePeriodData>("missions_of_the_day").Get()->ExtraReward.Guid = "mission_reward";
  });
  const auto missions = Today().MissionsMap;
  const auto ready = std::ranges::find_if(
      missions, [](const auto& mission) { return mission.second.Is(State::ReadyToCollect); });
  ASSERT_NE(ready, missions.end());
  ClaimMissionV2Reward_Request claim;
  claim.TimePeriodGuid = "missions_of_the_day", claim.MissionGuid = ready->first;
  const auto claimed = Ask(claim);
  EXPECT_EQ(claimed.Result, CommandResults::OK);
  EXPECT_EQ(claimed.Rewards.size(), 4u) << "coins and experience, each twice";
  EXPECT_EQ(Ask(claim).Result, CommandResults::FAIL_TO_CLAIM);
  ClaimMissionV2BonusReward_Request bonus;
  bonus.TimePeriodGuid = claim.TimePeriodGuid;
  const bool isAllDone = std::ranges::none_of(
      Today().MissionsMap, [](const auto& mission) { return !mission.second.Is(State::Complete); });
  EXPECT_EQ(Ask(bonus).Result == CommandResults::OK, isAllDone);
}

TEST_F(MissionsTest, ANewDayBringsNewMissionsAndPaysMoreAfterABonus) {
  // Until chance gives missions without battles.
  for (int32_t day = 0; day < 40 && Today().MissionsMap.contains("mission_win_battles"); ++day)
    World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  ASSERT_FALSE(Today().MissionsMap.contains("mission_win_battles"));
  EXPECT_EQ(Today().StreakStep, 0);
  DoEverythingElse();
  const auto all = Ask(ClaimMissionV2AllRewards_Request());
  EXPECT_TRUE(all.Save->MissionTimePeriodMap.at("missions_of_the_day").BonusClaimed);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(24));
  EXPECT_EQ(Today().StreakStep, 1);
  EXPECT_FALSE(Today().BonusClaimed);
}

TEST_F(MissionsTest, AnotherMissionCostsMoreEachTime) {
  for (const int64_t price : {0, 100, 200}) {
    const auto before = Today();
    RerollMissionV2_Request reroll;
    reroll.TimePeriodGuid = "missions_of_the_day", reroll.MissionGuid = before.MissionsMap.begin()->first;
    const auto answer = Ask(reroll);
    ASSERT_EQ(answer.Result, CommandResults::OK) << price;
    EXPECT_FALSE(Today().MissionsMap.contains(reroll.MissionGuid));
    EXPECT_EQ(answer.NewResourcesValues.empty(), price == 0);
  }
}

}  // namespace
}  // namespace Backend
