// A player reaches an achievement in a battle, hears of it afterwards, and collects it in his profile.
#include "analytics/hub/recorded_analytics.h"
#include "battle/match/match_controller.h"
#include "commands/achievements/achievement_saves.h"
#include "commands/framework/command_ids.h"
#include "events/command_events.h"
#include "events/reward_events.h"
#include "events/settings_events.h"
#include "features/achievements/achievements_page.h"
#include "features/players/player_info_navigation.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/reward_collect_view.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/days_fixture.h"
#include "tests/journeys/fixtures/quick_player.h"
#include "ui/main_menu/top_bar_buttons.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/generic/top_notifications.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {
namespace {

using State = AchievementV2Progress::State;

State StateOf(const std::string& guid) {
  const auto* const progress = PlayerSave::Instance().Get<AchievementV2Save>().Find(guid);
  return progress ? progress->GetState() : State::Invalid;
}

// In his profile, which is open.
void TapCollect(const Engine::World& world, const std::string& guid) {
  for (const auto& row : world.FindAll<AchievementV2GroupTracker>()) {
    if (row->Entry().Guid == guid) return Engine::Tap(row->CollectButton());
  }
  FAIL() << guid << " isn't shown";
}

class AchievementsJourney : public GameFixture {
 protected:
  void Fight() {
    MatchController& match = MatchController::Instance();
    match.Settings.GameMode = GameMode::Pvp_Legacy;
    match.SetAccountsIdInTheMatch({{match.MyAccountId}, {-30}});
    EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
    ASSERT_TRUE(RunUntil([&match] { return match.IsMatchStarted(); }));
    QuickPlayer player;
    ASSERT_TRUE(Engine::RepeatUntil([this] { return bool(_world->Find<ResultLayoutController>()); },
                                    [&] {
                                      player.Play();
                                      _world->Step(0.5f);
                                    }));
  }
};

TEST_F(AchievementsJourney, WhatABattleBringsIsCollectedInTheProfile) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<TopBarButtons>()); }));
  TapPart(_world->Find<TopBarButtons>()->Owner(), "_profileButton");
  _world->Step(20, 0.05f);
  LeavePicture("Achievements");
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PlayerInfoNavigation::POPUP_ID));
  EventDelegate::OnClosePlayerInfo();
  EXPECT_EQ(StateOf("achievement_first_battle"), State::InProgress);
  ASSERT_NO_FATAL_FAILURE(Fight());
  EXPECT_TRUE(RunUntil([] { return StateOf("achievement_first_battle") == State::ReadyToCollect; }));
  EXPECT_FALSE(_world->Find<QueueableTopNotification>()) << "not while he fights";
  _world->Step(60, 0.05f);
  PlayerSave::Instance().PlayerStatus->UnlockedRewardArena = 10;  // no arena is new to him
  TapPart(_world->Find<ResultLayoutController>()->Owner(), "_continueButton");
  ASSERT_TRUE(ReadUntil([this] { return bool(_world->Find<QueueableTopNotification>()); }));
  _world->Step(20, 0.05f);
  LeavePicture("AchievementReached");

  EventDelegate::FireOpenPlayerProfile(PlayerInfoTab::Achievements);
  _world->Step(20, 0.05f);
  LeavePicture("AchievementsAfter");
  ASSERT_TRUE(RunUntil([] { return !UIManager::Instance().IsInputsAllBlocked(); }));
  const RecordedAnalytics reported;
  ASSERT_NO_FATAL_FAILURE(TapCollect(*_world, "achievement_first_battle"));
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<RewardCollectView>()); }));
  EXPECT_EQ(StateOf("achievement_first_battle"), State::Complete);
  EXPECT_EQ(reported->UserProperties["number_of_achievements_unlocked"],
            std::to_string(PlayerSave::Instance().Get<AchievementV2Save>().AchievementProgressMap.size()));
  ASSERT_TRUE(RunUntil([] {
    EventDelegate::OnRewardAction();
    return !RewardCollectController::Instance().IsCollecting();
  }));
}

using BrokenLineJourney = DaysFixture;

TEST_F(BrokenLineJourney, CostsNoAchievement) {
  const std::string guid = "achievement_first_steps";
  ASSERT_NO_FATAL_FAILURE(Play());
  EventDelegate::FireOpenPlayerProfile(PlayerInfoTab::Achievements);
  _world->Step(20, 0.05f);
  ASSERT_NO_FATAL_FAILURE(BreakLineDuring([&] { TapCollect(*_world, guid); }));
  if (PopupManager::Instance().IsPopupOpen(PopupOk::POPUP_ID)) TapOnPopup("_okButton");
  if (StateOf(guid) == State::ReadyToCollect) ASSERT_NO_FATAL_FAILURE(TapCollect(*_world, guid));
  EXPECT_TRUE(RunUntil([&] { return StateOf(guid) == State::Complete; }));
}

}  // namespace
}  // namespace Zal
