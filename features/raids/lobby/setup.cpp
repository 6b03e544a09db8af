#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "features/raids/lobby/lobby_commands.h"
#include "features/raids/lobby/lobby_interface_manager.h"
#include "features/raids/lobby/lobby_manager.h"
#include "features/raids/lobby/popup_cannot_access_lobby.h"
#include "features/raids/lobby/popup_lobby.h"
#include "features/raids/lobby/popup_lobby_chat.h"
#include "features/raids/lobby/popup_lobby_invite_player.h"
#include "features/raids/lobby/popup_lobby_kick_player.h"
#include "features/raids/lobby/popup_lobby_select_dino_to_add.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup RAID_LOBBIES([](Engine::World& world) {
  DefineCommands<LobbyInterfaceManager>(world);
  const auto createOrJoin = [](const CommandServices& services) {
    return std::make_unique<LobbyCreateOrJoin_Dispatcher>(services);
  };
  AddDefinedCommand(world, createOrJoin, {.NeedsPresentData = true});
  DefineManager<LobbyManager>(world);
  DefineScreenPopup<PopupLobby>(world);
  DefineScreenPopup<PopupLobbyChat>(world);
  DefineScreenPopup<PopupLobbySelectDinoToAdd>(world);
  DefinePopup<PopupCannotAccessLobby>(world);
  DefinePopup<PopupLobbyInvitePlayer>(world);
  DefinePopup<PopupLobbyKickPlayer>(world);
});

}  // namespace Zal
