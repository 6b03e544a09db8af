// A player hears of the new season, collects and buys steps of its pass, and gets what he left when it has ended.
#include "base/values/units_of_time.h"
#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/framework/ask.h"
#include "core/developers/debug_options.h"
#include "engine/device/device.h"
#include "engine/interface/scroll_view.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/battle_pass/popup_battle_pass.h"
#include "features/battle_pass/popup_pass_steps.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/missions/mission_row.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "tests/journeys/fixtures/pass_season.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/announcements/popup_start_end_feature.h"

namespace Zal {
namespace {

class PassJourney : public GameFixture {
 protected:
  // The game begins by itself. From then on somebody is there who reads what it has to tell.
  void Play(std::optional<Backend::Beginning> beginning = {}) {
    StartGame(Player::IsAbsent, beginning);
    Backend().Servers()->Advance(_ahead);
    ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().Has<BattlePassSave>(); }));
    _world->Get<Engine::Device>().TestLab = {};
  }
  bool SeePopupOf(std::string_view id) {
    const bool comesByItself = id == PopupStartEndFeature::POPUP_ID || id == PopupMissedRewards::POPUP_ID;
    const auto isThere = [id] { return PopupManager::Instance().IsPopupOpen(id); };
    const bool isOpen = comesByItself ? ReadUntil(isThere) : RunUntil(isThere);
    _world->Step(40, 0.05f);
    LeavePicture(std::string(id) + std::to_string(_pictures++));
    return isOpen;
  }
  // What he collected is shown, one after the other, until he is back.
  void SeeRewards() {
    ASSERT_TRUE(RunUntil([] { return RewardCollectController::Instance().IsCollecting(); }));
    _world->Step(40, 0.05f);
    LeavePicture("PassReward");
    Engine::PressBackButton();  // which goes on, too
    ASSERT_TRUE(TapThroughRewards());
  }
  // He looks for it among the steps.
  void TapAmongSteps(std::string_view name) {
    const auto part = Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), name);
    const auto steps = part->GetAbove<Engine::ScrollView>();
    for (float place = 1; place >= 0 && !Engine::WhatBlocksTap(*part->Get<Engine::Button>()).empty();
         place -= 0.02f) {
      steps->SetVerticalPosition(place);
      _world->Step();
    }
    TapOnPopup(name);
  }
  static BattlePassSave& Save() { return BattlePassManager::Save(); }
  // So many hours after a season has begun: of the next one, or of the one that he has played already.
  void GoTo(double hours) {
    const int64_t now = Orvex::DateTime::UtcNow().ToUnixMilliseconds();
    if (_season == 0) _season = NextPassSeason();
    _ahead = Orvex::TimeSpan::FromMilliseconds(double(_season - now) + hours * Orvex::MS_PER_HOUR);
  }
  int64_t _season = 0;  // when it began
  Orvex::TimeSpan _ahead;
  int _pictures = 0;
  const DeveloperMode _developer;
};

TEST_F(PassJourney, ASeasonIsPlayedFromItsBeginningToItsEnd) {
  GoTo(1);
  Play(Backend::Beginning{.Level = 5, .Fortune = Backend::Fortune::Rich});
  ASSERT_TRUE(SeePopupOf(PopupStartEndFeature::POPUP_ID));
  TapOnPopup("_actionButton");
  ASSERT_TRUE(SeePopupOf(PopupBattlePass::POPUP_ID));

  TapOnPopup("_collectButton");
  ASSERT_TRUE(RunUntil([] { return Save().HasCollected(0, PassTrack::Free); }));
  SeeRewards();
  Cheat_AdjustBattlePassProgress_Request further;
  further.ExperienceDelta = 250;
  Ask(further).Forget();
  ASSERT_TRUE(RunUntil([] { return Save().CurrentStepIndex == 3; }));
  ASSERT_TRUE(SeePopupOf(PopupBattlePass::POPUP_ID));

  TapAmongSteps("_unlockButton");
  TapOnPopup("_plusButton");
  ASSERT_TRUE(SeePopupOf(PopupPassSteps::POPUP_ID));
  TapPart(*PopupManager::Instance().GetPopupById(PopupPassSteps::POPUP_ID), "_buyButton");
  ASSERT_TRUE(RunUntil([] { return Save().CurrentStepIndex == 5; }));
  ASSERT_TRUE(SeePopupOf(PopupBattlePass::POPUP_ID));

  Engine::Tap(*Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_missionsTab")
                   ->Get<Engine::Toggle>());
  ASSERT_TRUE(SeePopupOf(PopupBattlePass::POPUP_ID));
  EXPECT_GT(_world->FindAll<MissionRow>().size(), 0u);

  GoTo(625);
  Play();
  ASSERT_TRUE(SeePopupOf(PopupStartEndFeature::POPUP_ID));
  TapOnPopup("_actionButton");
  ASSERT_TRUE(SeePopupOf(PopupBattlePass::POPUP_ID));

  GoTo(673);
  Play();
  ASSERT_TRUE(SeePopupOf(PopupMissedRewards::POPUP_ID));
  EXPECT_EQ(Save().CurrentStepIndex, 1);
}

}  // namespace
}  // namespace Zal
