// Fetches the player's status. Tells the answer, or that there was none, as
// EventDelegate::PlayerStatusRetrieved. When the connection is lost meanwhile, it asks again after the
// reconnection.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/player/player_status.h"

namespace Zal {

class GetPlayerStatus_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
};

class GetPlayerStatus_Request : public SfcRequestFor<GetPlayerStatus_Response> {};

class GetPlayerStatus_Dispatcher : public NetworkCommand<GetPlayerStatus_Request> {
 public:
  explicit GetPlayerStatus_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_PLAYER_STATUS) {}

  // Whether the player is being shown rewards: his trophies count up only afterwards. Answered by the folder that
  // shows them.
  static inline std::function<bool()> IsCollectingRewards;

 protected:
  void Fill(GetPlayerStatus_Request& request) override;
  void CommandCallBack(const Ptr<GetPlayerStatus_Response>& response) override;

 private:
  void OnReconnected();

  bool _needToResendCommand = false;
  Engine::Listeners _connection;
};

}  // namespace Zal
