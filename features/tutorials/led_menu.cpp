#include "features/tutorials/led_menu.h"

#include "engine/scene/world.h"
#include "events/game_state_events.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "session/states/current_state.h"
#include "ui/back_button/escape_controller.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

constexpr const char* BLOCKER = "Tutorial";

}  // namespace

void LeaveBackButton(bool isFree) {
  if (EscapeController::IsValid()) EscapeController::Instance().IsPlayerLed = !isFree;
}

LedMenu::LedMenu() {
  LeaveBackButton(false);
  // Each time when it is loaded, it knows nothing of this.
  _listeners.Add(EventDelegate::MainMenuEntered, this, &LedMenu::OnMainMenuEntered);
  OnMainMenuEntered();
}

LedMenu::~LedMenu() {
  _listeners.Clear();
  _topBar.Clear();
  if (!Engine::World::Exists() || !Engine::World::Current().IsRunning()) return;
  ShowBottomBar(true);
  ShowMapButtons(true);
  EventDelegate::OnShowTopHud();
  LeaveBackButton(true);
}

// The player also comes back to one that has been there all the time.
void LedMenu::OnMainMenuEntered() {
  EventDelegate::OnHideTopHud();
  // Whatever closes over the map shows the bar again. This hears of it after the bar, which is there by now.
  _topBar.Clear();
  _topBar.Add(EventDelegate::ShowTopHud, [] {
    if (IsAt(GameState::MainMenu)) EventDelegate::OnHideTopHud();
  });
  const auto menu = Engine::World::Current().Find<MainMenuScreen>();
  if (!menu || menu == std::exchange(_menu, menu)) return;
  if (!_isBottomBarShown) EventDelegate::OnHideBottomHud(BLOCKER);
  if (!_areMapButtonsShown) EventDelegate::OnShowHideRadarTopBar(false);
}

void LedMenu::ShowBottomBar(bool isShown) {
  if (std::exchange(_isBottomBarShown, isShown) == isShown || !_menu) return;
  if (isShown) {
    EventDelegate::OnShowBottomHud(BLOCKER);
  } else {
    EventDelegate::OnHideBottomHud(BLOCKER);
  }
}

void LedMenu::ShowMapButtons(bool isShown) {
  if (std::exchange(_areMapButtonsShown, isShown) == isShown || !_menu) return;
  EventDelegate::OnShowHideRadarTopBar(isShown);
}

void LedMenu::BlockInputs() {
  _block = InputBlock(
      BLOCKER, {"Default", "HudBack", "HudMiddle", "HudFront", "Menu", "BottomBar", "TopBar", "MenuOverlay"});
}

}  // namespace Zal
