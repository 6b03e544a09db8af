// What the main menu shows while the tutorial leads the player: neither bars nor the buttons around the map, unless a step
// needs them. Ends with the tutorial's run, in whichever way, and the player has everything back.
#pragma once
#include "engine/core/listeners.h"
#include "ui/main_menu/main_menu_screen.h"
#include "ui/shell/input_block.h"

namespace Zal {

class LedMenu {
 public:
  LedMenu();
  ~LedMenu();
  LedMenu(const LedMenu&) = delete;
  LedMenu& operator=(const LedMenu&) = delete;

  void ShowBottomBar(bool isShown);
  // The buttons around the map.
  void ShowMapButtons(bool isShown);
  // On all layers but those of popups. What a TapPointer points at can be tapped all the same.
  void BlockInputs();
  void UnblockInputs() { _block = {}; }

 private:
  void OnMainMenuEntered();

  bool _isBottomBarShown = false, _areMapButtonsShown = false;
  Engine::Ref<MainMenuScreen> _menu;  // that knows what is hidden
  InputBlock _block;
  Engine::Listeners _listeners, _topBar;
};

// Whether the back button does what it usually does, or only what EscapeController::IsPlayerLed leaves to it.
void LeaveBackButton(bool isFree);

}  // namespace Zal
