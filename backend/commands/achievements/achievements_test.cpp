/*
 * Plays achievements through the commands a client sends: deeds are done with Look, and the lists
 * and claims that follow are asked for with Ask. Newer achievements are followed from progress to
 * payment and to the opening of the next one, older ones through the order of their chain. Ask
 * also repeats each success in another session, so a claim that paid twice would fail here without
 * a check of its own.
 */
#include "backend/command_fixture.h"
#include "backend/goals/goal_progress.h"
#include "backend/player/drone.h"
#include "backend/player/map_objects.h"
#include "commands/achievements/achievement_messages.h"

namespace Backend {
namespace {

using namespace Zal;
using State = AchievementV2Progress::State;

class AchievementsTest : public CommandFixture {
 protected:
  AchievementsByGuid All() { return *Ask(GetAchievementV2List_Request()).AchievementMap; }
  // Throws if the step has no entry, which fails the test.
  AchievementProgress Step(const std::string& guid) {
    return Ask(GetAchievementList_Request()).AchievementMap->at(guid);
  }
  void HitTheMiddle(int32_t darts) {
    Look([&](Account& player) { player.Did(DroneGameFinished{"mossback", 10, darts, darts, darts}); });
  }
};

TEST_F(AchievementsTest, WhatIsReachedIsPaidOnce) {
  const std::string guid = "achievement_well_supplied";
  const auto open = [this](int drops) {
    Look([&](Account& player) {
      for (int i = 0; i < drops; i++) player.Did(SupplyDropOpened{"depot"});
    });
  };
  EXPECT_TRUE(All().at(guid).Is(State::InProgress));
  // One short of the target, so the claim is refused; the single drop further down is the
  // hundredth.
  open(99);
  EXPECT_EQ(Ask(ClaimAchievementV2_Request(guid)).Result, CommandResults::ACHIEVEMENT_FAIL_TO_CLAIM);
  // Leaves only what the last drop pushes to be seen.
  Pushed.clear();
  open(1);
  EXPECT_FALSE(Pushed["ann"].empty());
  const auto claimed = Ask(ClaimAchievementV2_Request(guid));
  EXPECT_FALSE(claimed.Rewards.empty());
  EXPECT_TRUE(claimed.ModifiedAchievements.at(guid).Is(State::Complete));
  EXPECT_EQ(Ask(ClaimAchievementV2_Request(guid)).Result, CommandResults::ACHIEVEMENT_FAIL_TO_CLAIM);
  EXPECT_EQ(Ask(ClaimAchievementV2_Request("?")).Result, CommandResults::INVALID);
}

TEST_F(AchievementsTest, TheNextOneOpensOnceTheOneBeforeItIsReached) {
  const std::string first = "achievement_contender", next = "achievement_champion";
  ASSERT_TRUE(All().contains(first));
  EXPECT_FALSE(All().contains(next));
  Pushed.clear();
  Look([](Account& player) {
    // Adds ten to whichever goal it is asked about. The next achievement opens only after that
    // round, so it is still in progress below.
    player.Did(GoalProgress([](const RequirementData&, Tally& tally) { tally.Add(10); }));
  });
  EXPECT_FALSE(Pushed["ann"].empty());
  EXPECT_TRUE(All().at(next).Is(State::InProgress));
}

TEST_F(AchievementsTest, StepsAreCollectedOneAfterTheOther) {
  const auto claim = [this](const char* guid) { return Ask(ClaimAchievement_Request(guid)).Result; };
  EXPECT_EQ(Step("direct_hits_1").CurrentProgress, 0);
  HitTheMiddle(120);
  EXPECT_EQ(Step("direct_hits_1").CurrentProgress, 10);
  // The same hits count for a later step, though none before it is collected.
  EXPECT_EQ(Step("direct_hits_3").CurrentProgress, 120);
  EXPECT_EQ(claim("direct_hits_2"), CommandResults::ACHIEVEMENT_FAIL_TO_CLAIM) << "not before the first";
  EXPECT_EQ(claim("direct_hits_1"), CommandResults::OK);
  EXPECT_EQ(claim("direct_hits_1"), CommandResults::ACHIEVEMENT_FAIL_TO_CLAIM);
  EXPECT_EQ(claim("direct_hits_2"), CommandResults::OK);
  EXPECT_EQ(claim("direct_hits_3"), CommandResults::ACHIEVEMENT_FAIL_TO_CLAIM) << "not reached";
  EXPECT_TRUE(Step("direct_hits_1").IsCollected);
}

}  // namespace
}  // namespace Backend
