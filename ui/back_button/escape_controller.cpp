#include "ui/back_button/escape_controller.h"

#include <algorithm>

#include "base/toolbox/scene_extensions.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/interface/button.h"
#include "engine/interface/interface_input.h"
#include "events/game_state_events.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/unanswered.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/open_panel.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {

namespace {

// Their systems show an ended game's last picture for a while.
bool EndsBadlyFromFullScene(std::string model) {
  std::ranges::transform(model, model.begin(),
                         [](unsigned char letter) { return char(std::tolower(letter)); });
  return Engine::Contains(model, "motorola") || Engine::Contains(model, "xiaomi");
}

// By its ✕, which the tutorial takes away where he is to go on.
bool CanBeClosed(const char* popupId) {
  const auto popup = PopupManager::Instance().GetPopupById(popupId);
  const auto close = popup ? Orvex::FindObject(*popup, "_closeButton") : nullptr;
  return close && close->IsActive() && close->Get<Engine::Button>()->IsInteractable();
}

bool IsLedToPopup() {
  constexpr const char* POPUPS[] = {"PopupChallengeDesciption",
                                    "PopupTeamSelect",
                                    "PopupTeamSelectWithRestriction",
                                    "PopupTeamSelectTour",
                                    "PopupTeamSelectTourBoss",
                                    "LevelUp",
                                    "PopupOkCancel",
                                    "PopupConfirmation"};
  constexpr const char* LOOKED_AT[] = {"PopupRadarDinoFocus",  "PopupCampaignMissionDetail",
                                       "PopupCreatureToolTip", "PopupChangeGamerIcon",
                                       "PopupClassInfo",       "PopupAbilityDescriptionGlossary"};
  return std::ranges::any_of(POPUPS,
                             [](const char* id) { return PopupManager::Instance().IsPopupOpen(id); }) ||
         std::ranges::any_of(LOOKED_AT, &CanBeClosed);
}

}  // namespace

void EscapeController::OnCreated() {
  if (PopupManager::IsValid()) PopupManager::Instance().AnswersBackButton = false;
  GetWorld().Get<BackFromUnanswered>().Do = &PopupOkCancel::OfferToQuit;
  _listeners.Add(Engine::InterfaceInput::Of(GetWorld()).BackPressed, this, &EscapeController::OnBackPressed);
  _listeners.Add(EventDelegate::ExitGameDirectly, this, &EscapeController::ExitGame);
  _listeners.Add(EventDelegate::SceneSelected,
                 [this](MainMenuScene page, bool, const std::string&) { _page = page; });
}

void EscapeController::OnBackPressed() {
  if (GameStateController::IsValid() && IsAt(GameState::None)) return;
  if (IsPlayerLed) {
    if (IsLedToPopup()) return PopupManager::Instance().HandleBackButtonPressedEvent();
    const bool isExplained = TooltipManager::IsTooltipShown() && !PopupManager::Instance().IsPopupOpen();
    return isExplained ? TooltipManager::HideTooltip() : OfferToQuit();
  }
  const bool isFree = !UIManager::IsValid() || !UIManager::Instance().IsInputsAllBlocked();
  if (isFree && OpenPanel::IsAnyOpen()) {
    OpenPanel::GoBack();
  } else {
    LeavePart();
  }
}

void EscapeController::ExitGame() {
  if (EndsBadlyFromFullScene(GetWorld().Get<Engine::Device>().Identity.Model)) {
    Start(QuitFromEmptyScene());
  } else {
    Quit();
  }
}

Engine::Routine EscapeController::QuitFromEmptyScene() {
  if (LoadingScreenManager::IsValid()) LoadingScreenManager::Instance().ShowLoadingScreen(GameState::None);
  GetWorld().Scenes.Load(QUITTING_SCENE, Engine::LoadMode::Single).Forget();
  co_await Engine::NextFrame();
  Quit();
}

void EscapeController::Quit() {
  EventDelegate::FireLastChanceBeforeExitGame();
  GetWorld().Quit();
}

}  // namespace Zal
