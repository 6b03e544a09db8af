// A player wins an incubator in the arena, lets it take its time, and opens it after a restart.
#include "core/prefs/dont_show_again_cache.h"
#include "events/match_events.h"
#include "events/reward_events.h"
#include "features/battle_incubators/battle_incubator_controller.h"
#include "features/incubators/popup_incubator.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/reward_interface_manager.h"
#include "session/player/player_save.h"
#include "tests/journeys/game_fixture.h"
#include "tests/journeys/quick_player.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/results/result_layout_controller.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {
namespace {

class IncubatorJourney : public GameFixture {
 protected:
  using State = BattleIncubator::State;

  // He has seen already what the first arena brings, and how arenas work.
  bool WinInTheArena() {
    Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
    if (!RunUntilState(GameState::MainMenu)) return false;
    if (!RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; })) return false;
    const auto arena = New<Parameters>();
    arena->addParam(GetArenaUnlockedReward_Dispatcher::ARENA, int64_t{1});
    EventDelegate::OnExecuteCommand(CommandIds::GET_ARENA_UNLOCKED_REWARD, arena);
    const PlayerSave& save = PlayerSave::Instance();
    if (!RunUntil([&save] { return save.PlayerStatus->UnlockedRewardArena == 1; })) return false;
    if (!TapThroughRewards()) return false;
    DontShowAgainCache::SetEntry(DontShowAgainCache::ARENA_INFO_FIRST_TIME);
    MatchController& match = MatchController::Instance();
    match.Settings.GameMode = GameMode::Pvp_Legacy;
    match.SetAccountsIdInTheMatch({{match.MyAccountId}, {-30}});
    EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
    QuickPlayer player;
    return Engine::RepeatUntil([this] { return bool(_world->Find<ResultLayoutController>()); },
                               [&] {
                                 player.Play();
                                 _world->Step(0.5f);
                               });
  }
  // The player looks at his rewards on the way.
  bool OpenBattlePage() {
    if (!RunUntilState(GameState::MainMenu)) return false;
    if (!RunUntil([] { return ScrollRectSnap::IsValid(); })) return false;
    _world->Step(5, 0.1f);
    ScrollRectSnap::Instance().TriggerToggle(MainMenuIndexes::BATTLE_INDEX);
    return TapThroughRewards() && RunUntil([this] { return bool(_world->Find<BattleIncubatorIcon>()); });
  }
  bool TapThroughRewards() {
    const auto& rewards = RewardCollectController::Instance();
    return Engine::RepeatUntil(
        [&rewards] { return !rewards.IsCollecting() && !rewards.HasRewardToCollect(); },
        [this] {
          EventDelegate::OnRewardAction();
          _world->Step(0.05f);
        });
  }
  // The first place of the row.
  State Shown() const { return _world->Find<BattleIncubatorIcon>()->GetIconType(); }
  void TapPlace() {
    _world->Step(20, 0.05f);
    Engine::Tap(*_world->Find<BattleIncubatorIcon>()->Owner().Get<Engine::Button>());
    _world->Step();
  }
};

TEST_F(IncubatorJourney, AnIncubatorFromTheArenaIsStartedAndOpened) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  ASSERT_TRUE(WinInTheArena());
  _world->Step(20, 0.1f);
  LeavePicture("IncubatorWon");
  Engine::Tap(
      *_world->Find<ResultLayoutController>()->Owner().FindChild("_continueButton")->Get<Engine::Button>());
  ASSERT_TRUE(OpenBattlePage());
  ASSERT_TRUE(RunUntil([this] { return Shown() == State::Locked; }));
  _world->Step(40, 0.1f);
  LeavePicture("IncubatorWaits");
  TapPlace();
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PopupIncubator::POPUP_ID));
  _world->Step(10, 0.05f);
  LeavePicture("IncubatorOffer");
  Engine::Tap(*Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_buyButton")
                   ->Get<Engine::Button>());
  ASSERT_TRUE(RunUntil([this] { return Shown() == State::Unlocked; }));
  _world->Step(10, 0.05f);
  LeavePicture("IncubatorRuns");

  StartGame(Player::IsAbsent);
  Backend().Servers()->Advance(Orvex::TimeSpan::FromHours(24));  // the client learns it when it logs in
  ASSERT_TRUE(OpenBattlePage());
  ASSERT_TRUE(RunUntil([this] { return Shown() == State::OpenReady; }));
  TapPlace();
  ASSERT_TRUE(RunUntil([] { return RewardCollectController::Instance().IsCollecting(); }));
  _world->Step(20, 0.1f);
  LeavePicture("IncubatorOpens");
  ASSERT_TRUE(TapThroughRewards());
  EXPECT_EQ(Shown(), State::Empty);
}

}  // namespace
}  // namespace Zal
