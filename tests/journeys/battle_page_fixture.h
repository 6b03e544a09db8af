// For journeys that begin on the page of battles: a player who looks for an opponent there, fights, and comes back with what
// he has won.
#pragma once
#include "core/prefs/dont_show_again_cache.h"
#include "events/reward_events.h"
#include "features/matchmaking/match_making_main.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/reward_interface_manager.h"
#include "session/player/player_save.h"
#include "tests/journeys/game_fixture.h"
#include "tests/journeys/quick_player.h"
#include "ui/battle_tab/main_menu_battle_controller.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {

class BattlePageFixture : public GameFixture {
 protected:
  bool OpenBattlePage() {
    if (!TurnToPage(MainMenuIndexes::BATTLE_INDEX)) return false;
    const bool isThere = RunUntil([this] { return bool(_world->Find<MainMenuBattleController>()); });
    _world->Step(20, 0.05f);
    return isThere;
  }
  // Before he opens the page. Otherwise the first arena is celebrated, and explained, when he comes back from a battle.
  bool CollectFirstArena() {
    if (!RunUntilState(GameState::MainMenu)) return false;
    if (!RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; })) return false;
    const auto arena = New<Parameters>();
    arena->addParam(GetArenaUnlockedReward_Dispatcher::ARENA, int64_t{1});
    EventDelegate::OnExecuteCommand(CommandIds::GET_ARENA_UNLOCKED_REWARD, arena);
    const PlayerSave& save = PlayerSave::Instance();
    DontShowAgainCache::SetEntry(DontShowAgainCache::ARENA_INFO_FIRST_TIME);
    return RunUntil([&save] { return save.PlayerStatus->UnlockedRewardArena == 1; }) && TapThroughRewards();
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
  // It enters the season, or begins a battle.
  void TapBattle() {
    const auto page = _world->Find<MainMenuBattleController>();
    TapPart(page->Owner().GetBelow<StartBattleButtonController>()->Owner(), "_startBattleButton");
  }

  // Nobody else searches, so the computer comes. Then the server waits only so long for the arena to load.
  bool GetIntoBattle() {
    if (!RunUntil([this] { return bool(_world->Find<MatchMakingMain>()); })) return false;
    _world->Step(10, 0.01f);
    return Engine::RepeatUntil([] { return MatchController::Instance().IsMatchStarted(); },
                               [this] {
                                 if (MatchController::Instance().MatchLoopUUID().empty())
                                   Backend().Servers()->Advance(Orvex::TimeSpan::FromSeconds(1));
                                 _world->Step(0.1f);
                               });
  }
  bool FightToResult() {
    QuickPlayer player;
    return Engine::RepeatUntil([this] { return bool(_world->Find<ResultLayoutController>()); },
                               [&] {
                                 player.Play();
                                 _world->Step(0.5f);
                               });
  }
  void LeaveResult() { TapPart(_world->Find<ResultLayoutController>()->Owner(), "_continueButton"); }
};

}  // namespace Zal
