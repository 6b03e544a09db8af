// What the back button does where nothing is open: that depends on the part of the game.
#include "engine/scene/world.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "session/states/game_state_controller.h"
#include "ui/back_button/escape_controller.h"
#include "ui/main_menu/above_menu.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/open_panel.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

GameState State() {
  return GameStateController::IsValid() ? GameStateController::Instance().GetState() : GameState::None;
}
bool IsLoading() {
  return LoadingScreenManager::IsValid() && LoadingScreenManager::Instance().IsLoadingScreenActive();
}

}  // namespace

void EscapeController::LeavePart() const {
  const GameState state = State();
  if (state == GameState::Battle) return ToasterNotificationCenter::Instance().Post("IDS_BATTLE_LOCKED_NAV");
  if (UIManager::IsValid() && UIManager::Instance().IsInputsAllBlocked()) return;
  switch (state) {
    case GameState::CharacterSheet:
      if (!IsLoading() && IsBottomBarFree()) EventDelegate::FireOpenRecipeCreatureCharacterSheet();
      return;
    case GameState::ArenaInfo:
      if (!IsBottomBarFree()) return;
      return EventDelegate::OnSnapToElement(MainMenuIndexes::BATTLE_INDEX, "back_button");
    case GameState::MatchMaking:
    case GameState::IsleOfTrial:
      return EventDelegate::FireBackButtonPressedEvent();
    case GameState::Drone:
    case GameState::IotDrone:
    case GameState::Sanctuary:
    case GameState::CreatureViewer:
      if (!IsLoading()) EventDelegate::FireBackButtonPressedEvent();
      return;
    case GameState::CampaignMap:
    case GameState::TourMap:
      if (!IsLoading()) EventDelegate::FireBattleMenuBackButtonPressedEvent();
      return;
    case GameState::VaVezerode:
      return EventDelegate::FireArBackButtonPressedEvent();
    default:
      break;
  }
  const bool isOnOtherPage = state == GameState::MainMenu && _page != MainMenuScene::Radar && !IsLoading();
  if (isOnOtherPage) {
    EventDelegate::FireOpenMainMenu(MainMenuScene::Radar, "");
  } else {
    OfferToQuit();
  }
}

// Behind a loading screen, he would be asked out of the blue, and once he has arrived. What stands over it can be left.
void EscapeController::OfferToQuit() {
  if (!IsLoading() || OpenPanel::IsAnyOpen()) PopupOkCancel::OfferToQuit();
}

}  // namespace Zal
