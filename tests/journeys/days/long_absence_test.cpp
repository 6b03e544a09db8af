// A player leaves his game open for hours, which is longer than the server repeats what it has to tell.
#include "base/support/monotonic_time.h"
#include "base/values/units_of_time.h"
#include "commands/account/get_resources.h"
#include "commands/live_events/community_messages.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "features/community_events/community_events.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "net/protocol/game_server.h"
#include "session/player/resource_manager.h"
#include "session/time/network_timer.h"
#include "tests/journeys/fixtures/campaign_fixture.h"
#include "tests/journeys/fixtures/days_fixture.h"
#include "ui/popups/generic/top_notifications.h"

namespace Zal {
namespace {

class LongAbsenceJourney : public CampaignSteps<DaysFixture> {
 protected:
  void BeAwayForHours() {
    _world->SetPaused(true);
    ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
    for (int minutes = 0; minutes < 120; minutes += 2) _backend->Advance(Orvex::TimeSpan::FromMinutes(2));
    Orvex::MonotonicTime::LetSleep(Orvex::TimeSpan::FromHours(2));
    _world->SetPaused(false);
  }
  static int64_t Coins() {
    return ResourceManager::Instance().GetCurrencyAmount(int32_t(SorvelResourceType::Softcash));
  }
};

TEST_F(LongAbsenceJourney, WhatABattleHasBroughtMeanwhileIsThere) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_TRUE(CollectFirstArena());
  ASSERT_NO_FATAL_FAILURE(OpenCampaign());
  ASSERT_NO_FATAL_FAILURE(TapMission(0));
  TapOnPopup("_startButton");
  ASSERT_NO_FATAL_FAILURE(PickTeamAndStart());
  ASSERT_TRUE(RunUntil([] { return MatchController::Instance().IsMatchStarted(); }));
  ASSERT_NO_FATAL_FAILURE(BeAwayForHours());
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<ResultLayoutController>()); }));
  _world->Step(60, 0.05f);
  LeavePicture("LongAbsenceResult");
  EXPECT_EQ(MatchController::Instance().Settings.PreviousMatchFailed,
            GameModeSettings::PreviousFailedState::None)
      << "nobody tells him later that it was called off";
  EXPECT_FALSE(_world->Find<QueueableTopNotification>()) << "it would cover his rewards";
  LeaveResult();
  EXPECT_TRUE(ReadUntil([this] { return bool(_world->Find<QueueableTopNotification>()); }))
      << "he has reached an achievement";
  _world->Step(20, 0.05f);
  LeavePicture("LongAbsenceAfterwards");
  EXPECT_EQ(States().GetMissionState("mission_meadow_2"), CampaignEntityState::Unlocked);
  const int64_t seen = Coins();
  const auto asked = Ask(GetResources_Request());
  ASSERT_TRUE(RunUntil([&asked] { return asked.IsDone(); }));
  EXPECT_EQ(seen, Coins());
}

TEST_F(LongAbsenceJourney, WhatHeHadNotCollectedWhenAnEventEndedIsShown) {
  const auto play = [this] {
    ASSERT_NO_FATAL_FAILURE(Play());
    ASSERT_TRUE(RunUntil([] { return bool(CommunityEventsManager::Current()); }));
  };
  ASSERT_NO_FATAL_FAILURE(play());
  const int64_t left =
      CommunityEventsManager::Current()->Actual.UtcEndAt.ToUnixMilliseconds() - NetworkTimer::GetServerTime();
  _world.reset();
  _backend->Advance(Orvex::TimeSpan::FromMilliseconds(double(left - Orvex::MS_PER_HOUR)));
  ASSERT_NO_FATAL_FAILURE(play());
  const auto reached = New<CheatCommunityEventUpdateProgress_Request>();
  reached->CounterUniqueId = CommunityEventsManager::Current()->CounterId();
  reached->ModifiedRewardStates["0"] = "ReadyToCollect";
  const auto told = OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->SendAsync(reached);
  ASSERT_TRUE(RunUntil([&told] { return told.IsDone(); }));
  _world->Step(200, 0.05f);  // the start has told him all that it had
  ASSERT_NO_FATAL_FAILURE(BeAwayForHours());
  EXPECT_TRUE(ReadUntil([] { return PopupManager::Instance().IsPopupOpen(PopupMissedRewards::POPUP_ID); }));
  _world->Step(20, 0.05f);
  LeavePicture("LongAbsenceRewards");
}

}  // namespace
}  // namespace Zal
