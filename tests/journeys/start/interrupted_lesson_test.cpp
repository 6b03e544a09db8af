// A new player whose first day is interrupted, while the server goes on.
#include "commands/battle/match_messages.h"
#include "engine/device/device.h"
#include "events/match_events.h"
#include "events/session_events.h"
#include "features/growth_guide/popup_growth_guide.h"
#include "platform/consent/popup_legal.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"
#include "session/login/connectivity_controller.h"
#include "session/login/login_manager.h"
#include "session/login/multi_login_fallback_buttons.h"
#include "session/login/popup_network_error.h"
#include "tests/journeys/fixtures/each_device.h"
#include "tests/journeys/fixtures/led_journey.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "tests/session/line.h"
#include "ui/popups/generic/popup_ok.h"

namespace Zal {
namespace {

class InterruptedLessonJourney : public LedJourney<SharedBackendFixture> {
 protected:
  InterruptedLessonJourney() {
    StartBackend({.IsFirstDay = true});
    _line.emplace(_backend->GamePort());
  }
  ~InterruptedLessonJourney() override { _world.reset(); }  // before the line

  void Begin() {
    const bool isNew = !_world;
    StartGameAs(Words("own"), Player::IsAsked);
    _world->Find<OrvexNetWrapper>()->Settings->Values["GameServerPort"] = int64_t{_line->Port()};
    AllowAll();
    if (!isNew) return;
    SeePopup(PopupLegal::POPUP_ID);
    TapOnPopup("_proceedButton");
  }
  void AllowAll() {
    _world->Get<Engine::Device>().Permissions.UsualAnswer = Engine::PermissionStatus::Allowed;
  }
  bool PlayIntoBattle() {
    return PlayUntil([] { return Steps() == 2 && MatchController::Instance().CurrentTurn >= 1; });
  }
  // Until he is asked, and taps to reconnect.
  void LoseLineForLong() {
    _line->Break();
    ASSERT_TRUE(Engine::RepeatUntil([] { return IsOpen(PopupNetworkError::POPUP_ID); },
                                    [this] { _world->Step(0.5f); }));
    _line->Mend();
    TapPopup();
  }

  std::optional<Backend::Line> _line;  // to the game server
};

TEST_F(InterruptedLessonJourney, HisFirstBattleGoesOnWhenHeIsBack) {
  Begin();
  ASSERT_TRUE(PlayIntoBattle());
  const std::string battle = MatchController::Instance().MatchLoopUUID();
  const auto loseLine = [this] {
    _line->Break();
    for (int tenth = 0; tenth < 250; tenth++) _world->Step(0.1f);
    _line->Mend();
  };
  const auto reload = [this] {
    EventDelegate::FireReloadingGame();
    RunUntilState(GameState::Bootstrap);
    AllowAll();
  };
  const std::pair<const char*, std::function<void()>> interruptions[] = {
      {"he has lost his line", loseLine},
      {"he has closed the game", [this] { Begin(); }},
      {"the game is loaded anew", reload}};
  for (const auto& [name, interrupt] : interruptions) {
    SCOPED_TRACE(name);
    interrupt();
    ASSERT_TRUE(
        PlayUntil([] { return IsAt(GameState::Battle) && MatchController::Instance().IsMatchStarted(); }));
    EXPECT_EQ(MatchController::Instance().MatchLoopUUID(), battle);
  }
  ASSERT_TRUE(PlayUntil([] { return Steps() == 4; }));
}

// He is told so first, and only then what to tap.
TEST_F(InterruptedLessonJourney, HeFightsAnewWhenHisFirstBattleWasCalledOff) {
  Begin();
  {
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::ReadyToGoInBattle, [this] { _line->Break(); });
    ASSERT_TRUE(PlayUntil([this] { return _line->Refusals >= 1; }));
  }
  _backend->Advance(Orvex::TimeSpan::FromSeconds(31));
  _line->Mend();
  SeePopup(PopupOk::POPUP_ID);
  ASSERT_TRUE(RunUntil([] { return IsAt(GameState::CampaignMap); }));
  _world->Step(100, 0.05f);  // he takes his time
  LeaveNext("called off");
  TapPopup();
  ASSERT_TRUE(RunUntil([] { return IsOpen(PopupTutorialDialog::POPUP_ID); }));
  LeaveNext("told");
  EXPECT_TRUE(PlayUntil([] { return Steps() == 3; }));
}

// The tutorial has begun anew by then, and turns to the map in the moment in which the menu turns to its page of battles.
TEST_F(InterruptedLessonJourney, HeFightsAnewWhenHisBattleWasCalledOffAfterHisLineWasBack) {
  Begin();
  ASSERT_TRUE(PlayIntoBattle());
  {
    bool isBack = false;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::SyncMatchState, [&isBack](const auto&...) { isBack = true; });
    ASSERT_NO_FATAL_FAILURE(LoseLineForLong());
    ASSERT_TRUE(RunUntil([&isBack] { return isBack; }));
  }
  const MatchController& match = MatchController::Instance();
  const auto canceled = Engine::New<MatchCreationCanceled_Response>();
  canceled->MatchId = match.MatchLoopUUID();
  _backend->Push(match.MyAccountId, canceled);
  SeePopup(PopupOk::POPUP_ID);
  _world->Step(100, 0.05f);  // he takes his time
  TapOnPopup("_okButton");
  EXPECT_TRUE(RunUntil([] { return IsAt(GameState::CampaignMap) && IsOpen(PopupTutorialDialog::POPUP_ID); }));
  LeaveNext("called off");
}

// What was on the screen is asked anew.
TEST_F(InterruptedLessonJourney, HisAnswersCountAfterHisLineWasAwayForLong) {
  Begin();
  for (const std::string_view popup :
       {PopupWelcomeGift::POPUP_ID, PopupRename::POPUP_ID, GpsIntroductionPopup::POPUP_ID}) {
    SCOPED_TRACE(popup);
    ASSERT_TRUE(PlayUntil([popup] { return IsOpen(popup); }));
    ASSERT_NO_FATAL_FAILURE(LoseLineForLong());
    ASSERT_TRUE(RunUntil([] {
      return !IsOpen(PopupNetworkError::POPUP_ID) && LoginManager::Instance().IsBootstrapCompleted();
    }));
    _world->Step(20, 0.05f);
    ASSERT_TRUE(PlayUntil([popup] { return !IsOpen(popup); }));
  }
  EXPECT_TRUE(PlayUntil(&IsComplete));
}

// He has answered, and waits himself. With little memory, the map has just been loaded, and answers to what it has asked for
// still come.
TEST_F(InterruptedLessonJourney, HeSeesThatTheServerIsAwaitedWhenHeTakesHisGiftOnASilentLine) {
  const DeviceMemory memory(DeviceKind::Small);
  Begin();
  ASSERT_TRUE(PlayUntil([] { return IsOpen(PopupWelcomeGift::POPUP_ID); }));
  _line->Freeze();
  TapOnPopup("_claimButton");
  const Engine::SceneObject& wheel = *_world->Find<ConnectivityController>()->Owner().FindChild("_wheel");
  EXPECT_TRUE(RunUntil([&wheel] { return wheel.IsActive(); }));
}

// Nobody has answered what closes with his game.
TEST_F(InterruptedLessonJourney, WhatHeHasNotAnsweredComesAgainWhenSomebodyElseHasPlayed) {
  Begin();
  for (const std::string_view popup : {PopupWelcomeGift::POPUP_ID, PopupRename::POPUP_ID}) {
    SCOPED_TRACE(popup);
    ASSERT_TRUE(PlayUntil([popup] { return IsOpen(popup); }));
    ChangePlayer();
    ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsFallbackScreenShown; }));
    AllowAll();
    TapPart(_world->Find<MultiLoginFallbackButtons>()->Owner(), "_visitorButton");
    ASSERT_TRUE(PlayUntil([popup] { return IsOpen(popup); }));
  }
  EXPECT_TRUE(PlayUntil(&IsComplete));
}

// Then the guide's second day has begun, and the reward lies under the first.
TEST_F(InterruptedLessonJourney, HisRewardIsFoundADayLater) {
  Begin();
  ASSERT_TRUE(PlayUntil([] { return IsOpen(PopupGrowthGuide::POPUP_ID); }));
  _world.reset();
  _backend->Advance(Orvex::TimeSpan::FromDays(1));
  StartGameAs(Words("own"), Player::IsAsked);
  ASSERT_TRUE(PlayUntil([] { return IsOpen(PopupGrowthGuide::POPUP_ID); }));
  _world->Step(10, 0.05f);
  const auto days = _world->FindAll<GuideDayTab>();
  EXPECT_FALSE(days.at(0)->LeadsToReward()) << "it opens there";
  Engine::Tap(*days.at(1)->Owner().GetBelow<Engine::Toggle>());
  _world->Step(2, 0.05f);
  EXPECT_TRUE(days.at(0)->LeadsToReward());
  EXPECT_TRUE(PlayUntil(&IsComplete));
}

}  // namespace
}  // namespace Zal
