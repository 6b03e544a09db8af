// Announcements don't cover anything: they wait until the player sees the main menu with nothing open and nothing more to come
// by itself, and has had a moment to look around.
#pragma once
#include <algorithm>

#include "engine/scene/routine.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/open_panel.h"

namespace Zal {

// The moment for what could come as soon as a new player's map is there: he should see that first.
inline constexpr float FIRST_LOOK = 10;

inline bool IsScreenFree() {
  const bool isElsewhere = GameStateController::IsValid() && !IsAt(GameState::MainMenu);
  return !isElsewhere && !MainMenuSequencer::IsUnderWay() && !OpenPanel::IsAnyOpen() &&
         !PopupManager::Instance().IsPopupOpen();
}

// For what would disturb him on another page, such as in the store.
inline bool IsMapFree() {
  const bool isOnOtherPage =
      ScrollRectSnap::IsValid() && ScrollRectSnap::Instance().CurrentScreen() != MainMenuIndexes::MAP_INDEX;
  return IsScreenFree() && !isOnOtherPage;
}

// With no moment given, one who has nothing open needn't wait.
inline Engine::Routine WaitForFreeScreen(float moment = 0, bool (*isFree)() = &IsScreenFree) {
  constexpr float INTERVAL = 0.5f;
  if (!isFree()) moment = std::max(moment, 1.0f);
  for (float free = 0; free < moment;) {
    co_await Engine::Seconds(INTERVAL);
    free = isFree() ? free + INTERVAL : 0;
  }
}

}  // namespace Zal
