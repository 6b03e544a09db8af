// The way back from a battle. The screen with its result says where to; the main menu then opens on that page.
//
//   NavigationController::Instance().BackToBattleMenu();
//
// While all input is blocked, something else is about to happen, and BackToBattleMenu and BackToRadar do nothing.
#pragma once
#include "core/singleton/component_singleton.h"
#include "session/states/game_state_controller.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

class NavigationController : public ComponentSingleton<NavigationController> {
 public:
  void BackToBattleMenu();
  // To the map; after a battle among friends, to the page where he was. With isRetrying, the player's team fights once more, and
  // the server is asked for its lobby.
  void BackToRadar(bool isRetrying = false);
  // The player sees his last battle again: once he is back in the main menu, or from there.
  void AskForReplay();
  void LaunchLastReplay() {
    if (!_replay.IsRunning()) _replay = Start(LoadLastReplay());
  }

  // How the map is entered.
  GameStateController::RadarType RadarTransition = GameStateController::RadarType::Default;

 private:
  void OnCreated() override;

  void PerformTransition();
  Engine::Routine LearnAndLeave();
  void SkipBattleEnd();
  Engine::Routine LoadLastReplay();
  // Turns the main menu to the page that the player shall come to.
  Engine::Routine ResolveNavigation();

  bool _hasMatchEnded = false;
  int32_t _pageBeforeSearch = MainMenuIndexes::MAP_INDEX;
  Engine::RoutineHandle _leaving, _replay;
};

}  // namespace Zal
