#include "ui/arenas/arena_info_unlock_controller.h"

#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "engine/scene/template.h"
#include "events/battle_tab_events.h"
#include "events/game_state_events.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "fx/interface/arena_unlock_animation.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/bottom_bar_controller.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/main_menu/screen_sequence_controller.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

bool ArenaUnlockFlow::IsNeeded() {
  const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  const PlayerSave& player = PlayerSave::Instance();
  return arena && player.IsPvpUnlocked() && player.PlayerStatus->UnlockedRewardArena < arena->TypeId;
}

bool ArenaUnlockFlow::IsDue() {
  return PlayerSave::Instance().PlayerStatus->UnlockedRewardArena > 0 && IsNeeded();
}

void ArenaUnlockFlow::OnCreated() {
  _listeners.Add(EventDelegate::TriggerArenaUnlockFlow, this, &ArenaUnlockFlow::Begin);
  // Who left the game before he saw it finds it at the next start.
  _listeners.Add(EventDelegate::ChangeScreenSequenceState, [this](SequencedScreen screen,
                                                                  SequencedScreenState state) {
    const bool isTurn = screen == SequencedScreen::ArenaUnlock && state == SequencedScreenState::ReadyToShow;
    if (isTurn && IsDue()) Start(BeginAfterNews());
  });
}

void ArenaUnlockFlow::Begin() {
  if (!_visit.IsRunning()) _visit = Start(Visit());
}

// What the menu tells by itself would cover the celebration.
Engine::Routine ArenaUnlockFlow::BeginAfterNews() {
  co_await Engine::Until([] { return !MainMenuSequencer::IsUnderWay(); });
  Begin();
}

// Its turn may come while the menu still loads, which must end before anybody can leave it. Leaving it would also close
// what the player is being told.
Engine::Routine ArenaUnlockFlow::Visit() {
  co_await Engine::Until([] {
    const bool isLoading =
        LoadingScreenManager::IsValid() && LoadingScreenManager::Instance().IsLoadingScreenActive();
    return !isLoading && !PopupManager::Instance().IsPopupOpen();
  });
  const GameStateController& states = GameStateController::Instance();
  if (!states.IsInCurrentState(GameState::MainMenu) || !IsNeeded()) co_return;
  GameStateController::GoToArenaInfo(true);
  // He hasn't asked for the list of arenas: once he has seen his own and what it brings, he is back on his map.
  co_await Engine::Until([&states] { return !states.IsInCurrentState(GameState::MainMenu); });
  co_await Engine::Until([&states] { return !states.IsInCurrentState(GameState::ArenaInfo) || !IsNeeded(); });
  co_await Engine::Until(
      [] { return !BottomBarController::HasRewardsToShow() && !PopupManager::Instance().IsPopupOpen(); });
  if (states.IsInCurrentState(GameState::ArenaInfo)) GameStateController::GoToRadar(false).Forget();
}

void ArenaInfoUnlockController::OnEnabled() {
  _listeners.Add(EventDelegate::ArenaUnlocked, this, &ArenaInfoUnlockController::Celebrate);
}

void ArenaInfoUnlockController::Celebrate() {
  _isArenaUnlocked = true;
  EventDelegate::OnHideBottomHud();
  EventDelegate::OnHideTopHud();
  EventDelegate::OnShowHideRadarTopBar(false);
  // Who is led on before it has ended gets them back first: what waits for him there may hide them again.
  _listeners.Add(EventDelegate::GameStateChangeTriggeredEvent, [](GameState, GameState) {
    EventDelegate::OnShowBottomHud();
    EventDelegate::OnShowTopHud();
  });
  Engine::Instantiate(Engine::Template<ArenaUnlockAnimation>(), &Owner());
}

void ArenaInfoUnlockController::OnDestroyed() {
  if (!_isArenaUnlocked) return;
  EventDelegate::OnShowHideRadarTopBar(true);
  EventDelegate::OnEndArenaUnlocked();
}

}  // namespace Zal
