// The device's back button closes what was opened last, one thing at a time (ui/shell/open_panel.h). Where
// nothing is open, it leaves the part of the game in which the player is, as leave_part.cpp says; on the map it
// offers to quit the game.
#pragma once
#include "core/singleton/component_singleton.h"
#include "events/main_menu_scene.h"

namespace Zal {

class EscapeController : public ComponentSingleton<EscapeController> {
 public:
  static constexpr const char* QUITTING_SCENE = "Quitting";

  // While the tutorial leads him, the player can leave nothing but the selections to which it leads, what he only looks at,
  // and the game.
  bool IsPlayerLed = false;

 private:
  void OnCreated() override;

  void OnBackPressed();
  void LeavePart() const;
  static void OfferToQuit();
  void ExitGame();
  void Quit();
  Engine::Routine QuitFromEmptyScene();

  // That was turned to last, also while the player is elsewhere.
  MainMenuScene _page = MainMenuScene::Radar;
};

}  // namespace Zal
