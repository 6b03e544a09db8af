#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/raids/lobby_messages.h"
#include "core/setup/definitions.h"
#include "features/raids/lobby/lobby_manager.h"
#include "features/raids/lobby/popup_cannot_access_lobby.h"
#include "features/raids/lobby/popup_lobby.h"
#include "features/raids/lobby/popup_lobby_chat.h"
#include "features/raids/lobby/popup_lobby_invite_player.h"
#include "features/raids/lobby/popup_lobby_kick_player.h"
#include "features/raids/lobby/popup_lobby_select_dino_to_add.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const LobbyStorageReceived_Response& told) {
  LobbyManager::Instance().ProcessLoopMessage(told.LobbyData, told.Result);
}

}  // namespace

const Setup RAID_LOBBIES([](Engine::World& world) {
  DefinePush<LobbyStorageReceived_Response>(world, &TakeOver);
  DefineCommand<LobbyLoopUpdate_Request>(world, {.Refused = Refusal::Unasked});
  DefineCommand<LobbyLoopQuitOrKick_Request>(world, {.Refused = Refusal::Explained});
  DefineCommand<LobbyLoopTransferPlayers_Request>(world, {.Refused = Refusal::Explained});
  DefineCommand<LobbyAddCreature_Request>(world, {.Refused = Refusal::Explained});
  DefineCommand<LobbyAddMessage_Request>(world, {.Refused = Refusal::Explained});
  DefineCommand<LobbyStartRaid_Request>(world, {.Refused = Refusal::Explained});
  DefineManager<LobbyManager>(world);
  DefineScreenPopup<PopupLobby>(world);
  DefineScreenPopup<PopupLobbyChat>(world);
  DefineScreenPopup<PopupLobbySelectDinoToAdd>(world);
  DefinePopup<PopupCannotAccessLobby>(world);
  DefinePopup<PopupLobbyInvitePlayer>(world);
  DefinePopup<PopupLobbyKickPlayer>(world);
});

}  // namespace Zal
