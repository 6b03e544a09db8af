// The client's end of what commands/raids/lobby_messages.h lists. LobbyManager sends them, and hears of what the server
// pushes.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/raids/lobby_messages.h"

namespace Zal {

// Whoever asked hears whether it went well.
template <class Request>
class LobbyOperation : public NetworkCommand<Request> {
 protected:
  using NetworkCommand<Request>::NetworkCommand;
  using Callback = std::function<void(bool success)>;

  void Tell(bool success) const {
    const auto callback =
        this->Arguments().template getParam<Callback>(LobbyInputCommandParameters::CALLBACK);
    if (callback) callback(success);
  }
  void CommandCallBack(const Ptr<typename Request::ResponseType>& response) override {
    Tell(response && response->Ok);
  }
};

// --- Into the lobby, and out of it

class LobbyCreateOrJoin_Dispatcher : public NetworkCommand<LobbyCreateOrJoin_Request> {
 public:
  explicit LobbyCreateOrJoin_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::LOBBY_CREATE_OR_JOIN) {}

 protected:
  void Fill(LobbyCreateOrJoin_Request& request) override;
  void CommandCallBack(const Ptr<LobbyCreateOrJoin_Response>& response) override;
};

class LobbyStorageReceived_Dispatcher : public PushedCommand<LobbyStorageReceived_Response> {
 public:
  explicit LobbyStorageReceived_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::LOBBY_STORAGE_RECEIVED) {}

 protected:
  void CommandCallBack(const Ptr<LobbyStorageReceived_Response>& event) override;
};

class LobbyLoopUpdate_Dispatcher : public NetworkCommand<LobbyLoopUpdate_Request> {
 public:
  explicit LobbyLoopUpdate_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::LOBBY_LOOP_UPDATE) {}

 protected:
  void Fill(LobbyLoopUpdate_Request& request) override;
  void CommandCallBack(const Ptr<LobbyLoopUpdate_Response>& response) override;
};

class LobbyLoopQuitOrKick_Dispatcher : public LobbyOperation<LobbyLoopQuitOrKick_Request> {
 public:
  explicit LobbyLoopQuitOrKick_Dispatcher(const CommandServices& services)
      : LobbyOperation(services, CommandIds::LOBBY_LOOP_QUIT_OR_KICK) {}

 protected:
  void Fill(LobbyLoopQuitOrKick_Request& request) override;
};

class LobbyLoopTransferPlayers_Dispatcher : public NetworkCommand<LobbyLoopTransferPlayers_Request> {
 public:
  explicit LobbyLoopTransferPlayers_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::LOBBY_LOOP_TRANSFER_PLAYERS) {}

 protected:
  void Fill(LobbyLoopTransferPlayers_Request& request) override;
  void CommandCallBack(const Ptr<LobbyLoopTransferPlayers_Response>& response) override;
};

// --- Within the lobby

class LobbyAddCreature_Dispatcher : public NetworkCommand<LobbyAddCreature_Request> {
 public:
  explicit LobbyAddCreature_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::LOBBY_ADD_CREATURE) {}

 protected:
  void Fill(LobbyAddCreature_Request& request) override;
  void CommandCallBack(const Ptr<LobbyAddCreature_Response>& response) override;
};

class LobbyAddMessage_Dispatcher : public NetworkCommand<LobbyAddMessage_Request> {
 public:
  explicit LobbyAddMessage_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::LOBBY_ADD_MESSAGE) {}

 protected:
  void Fill(LobbyAddMessage_Request& request) override;
  void CommandCallBack(const Ptr<LobbyAddMessage_Response>& response) override;
};

class LobbyStartRaid_Dispatcher : public LobbyOperation<LobbyStartRaid_Request> {
 public:
  explicit LobbyStartRaid_Dispatcher(const CommandServices& services)
      : LobbyOperation(services, CommandIds::LOBBY_START_RAID) {}

 protected:
  void Fill(LobbyStartRaid_Request& request) override;
  void CommandCallBack(const Ptr<LobbyStartRaid_Response>& response) override;
};

// --- Invitations

class LobbyInvite_Dispatcher : public LobbyOperation<LobbyInvite_Request> {
 public:
  explicit LobbyInvite_Dispatcher(const CommandServices& services)
      : LobbyOperation(services, CommandIds::LOBBY_INVITE) {}

 protected:
  void Fill(LobbyInvite_Request& request) override;
};

class LobbyRemoveInvite_Dispatcher : public LobbyOperation<LobbyRemoveInvite_Request> {
 public:
  explicit LobbyRemoveInvite_Dispatcher(const CommandServices& services)
      : LobbyOperation(services, CommandIds::LOBBY_REMOVE_INVITE) {}

 protected:
  void Fill(LobbyRemoveInvite_Request& request) override;
};

class MutePlayer_Dispatcher : public LobbyOperation<MutePlayer_Request> {
 public:
  explicit MutePlayer_Dispatcher(const CommandServices& services)
      : LobbyOperation(services, CommandIds::RAID_INVITE_MUTED_PLAYERS) {}

 protected:
  void Fill(MutePlayer_Request& request) override;
};

class UnmutePlayer_Dispatcher : public LobbyOperation<UnmutePlayer_Request> {
 public:
  explicit UnmutePlayer_Dispatcher(const CommandServices& services)
      : LobbyOperation(services, CommandIds::RAID_INVITE_UNMUTE_PLAYER) {}

 protected:
  void Fill(UnmutePlayer_Request& request) override;
};

class ToggleRaidOfflineInviteNotification_Dispatcher
    : public LobbyOperation<ToggleRaidOfflineInviteNotification_Request> {
 public:
  explicit ToggleRaidOfflineInviteNotification_Dispatcher(const CommandServices& services)
      : LobbyOperation(services, CommandIds::RAID_OFFLINE_NOTIFICATION_TOGGLE) {}

 protected:
  void Fill(ToggleRaidOfflineInviteNotification_Request& request) override;
};

}  // namespace Zal
