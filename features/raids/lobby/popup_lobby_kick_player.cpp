#include "features/raids/lobby/popup_lobby_kick_player.h"

#include "core/util/localize.h"
#include "events/shell_events.h"
#include "features/raids/lobby/lobby_manager.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/popup_extension.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

void PopupLobbyKickPlayer::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_gamerIcon", _gamerIcon);
  fields("_gamerName", _gamerName);
  fields("_yesButton", _yesButton);
  fields("_closeButton", _closeButton);
}

void PopupLobbyKickPlayer::OnEnabled() {
  Popup::OnEnabled();
  Sibling<PopupExtension>().Tag = PopupTag::Lobby;
  _title->SetText(Localize("IDS_RAID_PLAYER_REMOVED_TITLE"));
  SetLabel(*_yesButton, Localize("IDS_RAID_PLAYER_REMOVED_BUTTON"));
  CloseOnClick(_yesButton, [this] { OnButtonYes(); });
  CloseOnClick(_closeButton);
}

void PopupLobbyKickPlayer::SetPopupParameters(const Parameters& parameters) {
  _lobbyPlayer = parameters.getParam(PLAYER_KEY);
  _lobbyLoopUuid = parameters.getParam(LOBBY_KEY);
  if (!_lobbyPlayer) return ClosePopup();
  ShowPlayerBadge(*_gamerIcon, _lobbyPlayer->PlayerGamerIcon, _lobbyPlayer->AccountId);
  const std::string name = GamerIdProvider::GetPseudoFromGamerId(_lobbyPlayer->ProfileName);
  _gamerName->SetText(Localize("IDS_RAID_PLAYER_REMOVED_DESC", {name}));
}

void PopupLobbyKickPlayer::OnButtonYes() {
  if (!_lobbyPlayer) return;
  LobbyManager::Instance().QuitOrKickFromLobby(_lobbyLoopUuid, _lobbyPlayer->AccountId, [](bool hasGone) {
    if (!hasGone) EventDelegate::TellFailure();
  });
}

}  // namespace Zal
