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
  _listeners.Add(EventDelegate::TriggerArenaUnlockFlow, [this] { Start(GoWhenMenuIsThere()); });
  // Who left the game before he saw it finds it at the next start.
  _listeners.Add(EventDelegate::ChangeScreenSequenceState, [this](SequencedScreen screen,
                                                                  SequencedScreenState state) {
    const bool isTurn = screen == SequencedScreen::ArenaUnlock && state == SequencedScreenState::ReadyToShow;
    if (isTurn && IsDue()) Start(GoWhenMenuIsThere());
  });
}

// Its turn may come while the menu still loads, which must end before anybody can leave it. Leaving it would also close
// what the player is being told.
Engine::Routine ArenaUnlockFlow::GoWhenMenuIsThere() {
  const auto isThere = [] {
    const bool isLoading =
        LoadingScreenManager::IsValid() && LoadingScreenManager::Instance().IsLoadingScreenActive();
    return !isLoading && !PopupManager::Instance().IsPopupOpen();
  };
  co_await Engine::Until(isThere);
  if (GameStateController::Instance().IsInCurrentState(GameState::MainMenu) && IsNeeded())
    GameStateController::GoToArenaInfo(true);
}

void ArenaInfoUnlockController::OnEnabled() {
  _listeners.Add(EventDelegate::ArenaUnlocked, this, &ArenaInfoUnlockController::Celebrate);
}

void ArenaInfoUnlockController::Celebrate() {
  _isArenaUnlocked = true;
  EventDelegate::OnHideBottomHud();
  EventDelegate::OnHideTopHud();
  EventDelegate::OnShowHideRadarTopBar(false);
  Engine::Instantiate(Engine::Template<ArenaUnlockAnimation>(), &Owner());
}

void ArenaInfoUnlockController::OnDestroyed() {
  if (!_isArenaUnlocked) return;
  EventDelegate::OnShowHideRadarTopBar(true);
  EventDelegate::OnEndArenaUnlocked();
}

}  // namespace Zal
