#include "features/raids/lobby/popup_lobby.h"

#include "events/map_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_tutorial.h"
#include "ui/popups/popup_extension.h"

namespace Zal {

void PopupLobby::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_lobbyController", _lobbyController, Engine::OnSameObject{});
}

void PopupLobby::SetPopupParameters(const Parameters& parameters) {
  _lobbyController->SetLobbyStorage(parameters.getParam(LOBBY_STORAGE_KEY));
}

void PopupLobby::OnEnabled() {
  Popup::OnEnabled();
  Sibling<PopupExtension>().Tag = PopupTag::Lobby;
  SetBackAction([this] { _lobbyController->OnCloseLobby(); });
  EventDelegate::OnShowHideRadarTopBar(false);
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  EventDelegate::OnHideTopHud();
}

void PopupLobby::OnDisabled() {
  EventDelegate::OnShowHideRadarTopBar(true);
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
  EventDelegate::OnShowTopHud();
}

// Who comes by another way than the map hasn't been told yet.
void PopupLobby::OnFirstFrame() {
  if (PlayerSave::Instance().PlayerStatus->IsRaidTutorialCompleted) return;
  PopupTutorial::OpenRaidPopupTutorial();
  PopupTutorial::SetRaidTutoDone(true);
}

}  // namespace Zal
