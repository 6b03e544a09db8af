#include "backend/command_fixture.h"
#include "backend/deeds.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/resources.h"
#include "commands/returning/returner_pass_messages.h"
#include "commands/session/welcome_back_bootstrap.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Backend {
namespace {

using namespace Zal;

class ReturningTest : public CommandFixture {
 protected:
  std::optional<WBReturnerPass> ComeBackAfter(int32_t days) {
    World->Clock.Advance(Orvex::TimeSpan::FromDays(days));
    Ask(WelcomeBackBootstrap_Request());
    return Pass();
  }
  std::optional<WBReturnerPass> Pass() { return Ask(GetWelcomeBackSave_Request()).Save->ReturnerPass; }
  std::string Collect(const std::string& track, int32_t step) {
    CollectReturnerPassReward_Request request;
    request.RewardTrackGuid = track, request.RewardIndex = step;
    return Ask(request).Result;
  }
};

TEST_F(ReturningTest, WhoWasAwayForLongGetsAPassAndReachesItsStepsWithMissions) {
  EXPECT_FALSE(ComeBackAfter(0));
  EXPECT_FALSE(ComeBackAfter(13));
  const auto pass = ComeBackAfter(14);
  ASSERT_TRUE(pass);
  const std::string free = pass->FreeRewardTrackGuid, paid = pass->PaidRewardTrackGuid;
  EXPECT_EQ(Collect(free, 0), CommandResults::CANT_COLLECT);
  Look([](Account& player) {
    for (int32_t i = 0; i < 4; i++) player.Did(MissionClaimed{"missions_of_the_day"});
    player.Get<Resources>().Amounts[int32_t(SorvelResourceType::Hardcash)] = 50;
  });
  EXPECT_EQ(Pass()->CurrentStepIndex * 10 + Pass()->CurrentMissionPoints, 11);
  EXPECT_EQ(Ask(PurchaseReturnerPassStep_Request()).ReturnerPass->CurrentStepIndex, 2);
  EXPECT_EQ(Ask(PurchaseReturnerPassStep_Request()).Result, CommandResults::NOT_ENOUGH_RESOURCES);
  EXPECT_EQ(Collect(free, 1), CommandResults::OK);
  EXPECT_EQ(Collect(free, 1), CommandResults::OPERATION_ALREADY_PROCESSED);
  EXPECT_EQ(Collect(paid, 1), CommandResults::CANT_COLLECT);
  EXPECT_EQ(Collect("mission_reward", 0), CommandResults::INVALID);
  ComeBackAfter(20);
  EXPECT_EQ(Collect(free, 0), CommandResults::INVALID) << "it is over, and the next one comes later";
  EXPECT_EQ(ComeBackAfter(60)->CurrentStepIndex, 0);
}

}  // namespace
}  // namespace Backend
