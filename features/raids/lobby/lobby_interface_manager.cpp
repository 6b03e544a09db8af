#include "features/raids/lobby/lobby_interface_manager.h"

#include "features/raids/lobby/lobby_commands.h"

namespace Zal {

LobbyInterfaceManager::LobbyInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<LobbyLoopUpdate_Dispatcher>();
  AddCommand<LobbyInvite_Dispatcher>();
  AddCommand<LobbyRemoveInvite_Dispatcher>();
  AddCommand<LobbyStorageReceived_Dispatcher>();
  AddCommand<LobbyAddCreature_Dispatcher>();
  AddCommand<LobbyAddMessage_Dispatcher>();
  AddCommand<LobbyStartRaid_Dispatcher>();
  AddCommand<LobbyLoopQuitOrKick_Dispatcher>();
  AddCommand<LobbyLoopTransferPlayers_Dispatcher>();
  AddCommand<MutePlayer_Dispatcher>();
  AddCommand<UnmutePlayer_Dispatcher>();
  AddCommand<ToggleRaidOfflineInviteNotification_Dispatcher>();
}

}  // namespace Zal
