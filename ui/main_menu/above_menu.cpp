#include "ui/main_menu/above_menu.h"

#include "engine/scene/world.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_step.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

bool CanLeaveForMenu() {
  const GameState state = GameStateController::Instance().GetState();
  const bool isAbove = state == GameState::CampaignMap || state == GameState::TourMap ||
                       state == GameState::CharacterSheet || state == GameState::ArenaInfo;
  return isAbove && !LoadingScreenManager::Instance().IsLoadingScreenActive() && IsBottomBarFree() &&
         !Engine::World::Current().Get<MainMenuSteps>().IsPlayerLed();
}

bool IsBottomBarFree() { return !UIManager::IsValid() || !UIManager::Instance().IsBlockedInput("BottomBar"); }

}  // namespace Zal
