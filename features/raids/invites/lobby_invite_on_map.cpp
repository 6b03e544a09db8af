#include "features/raids/invites/lobby_invite_on_map.h"

#include <algorithm>

#include "events/game_state.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/shell_events.h"
#include "features/raids/information/popup_raid_info.h"
#include "features/raids/muted/muted_players.h"
#include "ui/popups/generic/popup_tutorial.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void LobbyRadarInviteNotificationController::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_inviteNotification", _inviteNotification);
}

void LobbyRadarInviteNotificationController::ArrangeTemplate() {
  constexpr float TOP = 180, WIDTH = LobbyInviteNotification::WIDTH;
  _canvas->Canvas().SetSortingLayer("MenuOverlay");
  PlaceFromTop(*_inviteNotification, (1080 - WIDTH) / 2, TOP, {WIDTH, LobbyInviteNotification::HEIGHT});
  _inviteNotification->Owner().SetActive(false);
}

void LobbyRadarInviteNotificationController::OnCreated() {
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string&) {
    _isRadarScene = page == MainMenuScene::Radar;
    Refresh();
  });
  // A creature's sheet may have been opened from the map. No lobby opens there.
  _listeners.Add(EventDelegate::GameStateChangeTriggeredEvent, [this](GameState, GameState) {
    _isInMenu = false;
    Refresh();
  });
  _listeners.Add(EventDelegate::MainMenuEntered, [this] {
    _isInMenu = true;
    Refresh();
  });
  for (auto* const popup : {&EventDelegate::OpenPopup, &EventDelegate::ClosePopup})
    _listeners.Add(*popup, [this](const std::string&) { Refresh(); });
  RaidInviteManager::Watch(_listeners, [this] { Refresh(); });
  Refresh();
}

// What the card itself opens lies over it.
void LobbyRadarInviteNotificationController::Refresh() {
  const RaidInviteManager& invites = RaidInviteManager::Instance();
  const auto next = std::ranges::find_if(invites.RaidInvites(), [](const Ptr<RaidInvite>& invite) {
    return !MutedPlayers::Instance().IsPlayerMuted(invite->InviterAccountId);
  });
  const PopupManager& popups = PopupManager::Instance();
  const bool isFree = !popups.IsPopupOpen() || popups.IsOnlyPopupOpen(PopupRaidInfo::POPUP_ID) ||
                      popups.IsOnlyPopupOpen(PopupTutorial::POPUP_ID);
  const bool isShown = _isInMenu && _isRadarScene && isFree && next != invites.RaidInvites().end();
  if (isShown) _inviteNotification->SetInvite(*next);
  _inviteNotification->Owner().SetActive(isShown);
}

}  // namespace Zal
