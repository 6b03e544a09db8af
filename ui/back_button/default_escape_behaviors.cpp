// What the back button closes or leaves.
#include <algorithm>
#include <initializer_list>

#include "base/toolbox/scene_extensions.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "creatures/cards/filter_menu.h"
#include "creatures/cards/popup_sorting_roster_controller.h"
#include "creatures/roster/recycle_tooltip.h"
#include "engine/scene/world.h"
#include "events/alliance_events.h"
#include "events/battle_tab_events.h"
#include "events/emote_events.h"
#include "events/game_state_events.h"
#include "events/mission_events.h"
#include "events/reward_events.h"
#include "events/settings_events.h"
#include "events/shell_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/states/game_state_controller.h"
#include "ui/back_button/escape_controller.h"
#include "ui/back_button/open_panels.h"
#include "ui/main_menu/bottom_bar_controller.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/toaster.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {

namespace {

constexpr const char* ENTRY_POINT = "back_button";

// --- Where the player is

GameState State() {
  return GameStateController::IsValid() ? GameStateController::Instance().GetState() : GameState::None;
}
bool IsIn(std::initializer_list<GameState> states) {
  return std::ranges::find(states, State()) != states.end();
}
bool IsLoading() {
  return LoadingScreenManager::IsValid() && LoadingScreenManager::Instance().IsLoadingScreenActive();
}
bool AreInputsFree() { return !UIManager::IsValid() || !UIManager::Instance().IsInputsAllBlocked(); }
bool IsBottomBarFree() { return !UIManager::IsValid() || !UIManager::Instance().IsBlockedInput("BottomBar"); }

// An active object of this name in a loaded scene.
bool IsShownIn(const char* sceneName, std::string_view name) {
  const Engine::Scene* const scene = Engine::World::Current().Scenes.Find(sceneName);
  if (!scene) return false;
  return std::ranges::any_of(scene->Roots(), [name](Engine::SceneObject* root) {
    const auto found = root->Name() == name ? Engine::Ref(*root) : Orvex::FindObject(*root, name);
    return found && found->IsActive();
  });
}

// A menu within a page, which is open while its object is active.
template <class Menu>
EscapeBehavior Hide() {
  const auto find = [] { return Engine::World::Current().Find<Menu>(); };
  return {[find] { return bool(find()); }, [find] { find()->Owner().SetActive(false); }};
}

// --- Popups

bool CanClosePopup() {
  if (!PopupManager::IsValid()) return false;
  const auto popup = PopupManager::Instance().GetLastPopupOpened();
  if (!popup || !AreInputsFree()) return false;
  return popup->Name() == PopupOkCancel::POPUP_ID ||
         std::ranges::count(EscapeController::Instance().DoNotClosePopups, popup->Name()) == 0;
}

bool IsAnyPopupOpen(std::initializer_list<const char*> ids) {
  return PopupManager::IsValid() &&
         std::ranges::any_of(ids, [](const char* id) { return PopupManager::Instance().IsPopupOpen(id); });
}

void GoBackInPopup() { PopupManager::Instance().HandleBackButtonPressedEvent(); }

void OfferToQuit() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupOkCancel::TITLE_KEY, Localize("IDS_EXIT_POPUP_TITLE"));
  parameters->addParam(PopupOkCancel::MESSAGE_KEY, Localize("IDS_EXIT_POPUP_DESC"));
  parameters->addParam(PopupOkCancel::OK_TEXT_KEY, Localize("IDS_OK"));
  parameters->addParam(PopupOkCancel::FORCE_INTERACTABLE_KEY, true);
  parameters->addParam(PopupOkCancel::OK_ACTION_KEY, Popup::Action(&EventDelegate::FireExitGameDirectly));
  PopupManager::Instance().Show(PopupOkCancel::POPUP_ID, parameters);
}

// --- The panels at the top

void ClosePlayerInfo(const OpenPanels& open) {
  if (open.NotificationSettings) return EventDelegate::FireSetVisibleNotificationSettingsMenu(false);
  if (open.PermissionSettings) return EventDelegate::FireSetVisiblePermissionSettings(false);
  if (open.LegalMenu) return EventDelegate::FireSetVisibleLegalMenu(false);
  if (open.HelpAndInfo) return EventDelegate::FireSetVisibleHelpAndInfo(false);
  EventDelegate::OnClosePlayerInfo();
}

// --- Out of a part of the game

bool CanGoBackToMainMenu(const OpenPanels& open) {
  const bool isCovered = IsIn({GameState::MatchMaking, GameState::ArenaInfo});
  const bool isElsewhere =
      IsIn({GameState::CharacterSheet, GameState::Drone, GameState::Sanctuary, GameState::IotDrone});
  const bool isFree = AreInputsFree() && IsBottomBarFree();
  return (isFree && (isCovered || (isElsewhere && !IsLoading()))) || open.GrowthGuide;
}

void TurnToPage(int32_t page) {
  EventDelegate::OnSnapToElement(page, ENTRY_POINT);
  EventDelegate::OnToggleButtonBar(true);
}

void GoBackToMainMenu(const OpenPanels& open) {
  if (!BottomBarController::IsHidden()) {
    switch (State()) {
      case GameState::CharacterSheet:
        TurnToPage(MainMenuIndexes::ROSTER_INDEX);
        break;
      case GameState::ArenaInfo:
        TurnToPage(MainMenuIndexes::BATTLE_INDEX);
        break;
      case GameState::Drone:
      case GameState::Sanctuary:
      case GameState::IotDrone:
        EventDelegate::FireBackButtonPressedEvent();
        break;
      case GameState::MatchMaking:
        EventDelegate::FireForceExitMatchmaking();
        break;
      default:
        break;
    }
  }
  if (open.GrowthGuide) EventDelegate::FireSetActiveGrowthGuideEvent(false);
}

Engine::Routine GoToMapInNextFrame() {
  co_await Engine::NextFrame();
  GameStateController::GoToRadar(true, GameStateController::RadarType::Default).Forget();
}

void LeaveIsle() {
  PopupManager::Instance().CloseAllPopup();
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::IsleOfTrial);
  GameStateController::Instance().Start(GoToMapInNextFrame());
}

bool CanLeaveForMap() {
  return AreInputsFree() && !IsIn({GameState::CharacterSheet, GameState::Drone, GameState::Sanctuary});
}

}  // namespace

void EscapeController::SetDefaultEscapeBehaviors() {
  const auto open = std::make_shared<OpenPanels>();
  SetBehaviors({
      {[open] { return IsAnyPopupOpen({OpenPanels::SUPPLY_DROP_POPUP}) && !open->SupplyDropOpens; },
       &EventDelegate::FireCloseSupplyDropFocusView},
      {&CanClosePopup, &GoBackInPopup},
      {&TooltipManager::IsTooltipShown, &TooltipManager::HideTooltip},
      {[open] { return IsIn({GameState::Battle}) && open->CardSelection; },
       &EventDelegate::FireCloseCardSelection},
      {[] { return Engine::World::Current().Scenes.Find(RewardCollectController::SCENE_NAME) != nullptr; },
       &EventDelegate::OnRewardAction},
      {[] {
         return IsIn({GameState::Battle}) && !IsLoading() &&
                (IsShownIn("Battle_UI", "EmoticonTray") || IsShownIn("Battle_VictoryScreen", "EmoticonTray"));
       },
       &EventDelegate::FireHideEmoteTrayEvent},
      {[open] { return open->TierInfo; }, &EventDelegate::FireClosePopupTierInfo},
      {[open] { return AreInputsFree() && open->PlayerInfo; }, [open] { ClosePlayerInfo(*open); }},
      Hide<PopupSortingRosterController>(),
      Hide<FilterMenu>(),
      {[] {
         return AreInputsFree() && IsBottomBarFree() && IsIn({GameState::CharacterSheet}) && !IsLoading();
       },
       &EventDelegate::FireOpenRecipeCreatureCharacterSheet},
      {[open] {
         return AreInputsFree() && IsIn({GameState::MainMenu}) && open->Page == MainMenuScene::Guild &&
                open->AllianceModule && !IsLoading();
       },
       &EventDelegate::FireGuildBackButtonPressedEvent},
      {[open] {
         return AreInputsFree() && IsIn({GameState::TourMap, GameState::CampaignMap}) &&
                open->Page == MainMenuScene::Battle && !IsLoading();
       },
       &EventDelegate::FireBattleMenuBackButtonPressedEvent},
      {[open] { return CanGoBackToMainMenu(*open); }, [open] { GoBackToMainMenu(*open); }},
      {[] { return IsIn({GameState::VaVezerode}); }, &EventDelegate::FireArBackButtonPressedEvent},
      Hide<RecycleTooltip>(),
      {[open] { return CanLeaveForMap() && open->Page != MainMenuScene::Radar && !IsLoading(); },
       [] { EventDelegate::FireOpenMainMenu(MainMenuScene::Radar, ""); }},
      {[] { return AreInputsFree() && IsIn({GameState::IsleOfTrial}); }, &LeaveIsle},
      {[] { return IsIn({GameState::Battle}) && Engine::World::Current().Scenes.Find("Battle_UI"); },
       [] { ToasterNotificationCenter::Instance().Post("IDS_BATTLE_LOCKED_NAV"); }},
      {&CanLeaveForMap, &OfferToQuit},
  });
}

void EscapeController::SetTutorialEscapeBehaviors() {
  SetBehaviors({
      {[] { return IsAnyPopupOpen({"PopupChallengeDesciption"}); }, &GoBackInPopup},
      {[] {
         return IsAnyPopupOpen({"PopupTeamSelect", "PopupTeamSelectWithRestriction", "PopupTeamSelectTour",
                                "PopupTeamSelectTourBoss"});
       },
       &GoBackInPopup},
      {[] { return true; }, &OfferToQuit},
  });
}

}  // namespace Zal
