// The client's end of asking for battles that the player has fought. Game code asks the navigation for the last one:
// NavigationController::Instance().LaunchLastReplay().
#pragma once
#include "commands/battle/replay_messages.h"
#include "commands/framework/network_command.h"

namespace Zal {

// → ReplayList
class GetReplayList_Dispatcher : public NetworkCommand<GetReplayList_Request> {
 public:
  explicit GetReplayList_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_REPLAY_LIST, {.WaitsForAnswer = true}) {}

 protected:
  void CommandCallBack(const Ptr<GetReplayList_Response>& response) override;
};

// "rid" names the match. The battle is loaded then.
class GetReplay_Dispatcher : public NetworkCommand<GetReplay_Request> {
 public:
  static constexpr std::string_view REPLAY_ID = "rid";

  explicit GetReplay_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_REPLAY, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(GetReplay_Request& request) override;
  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) override;
  void CommandCallBack(const Ptr<GetReplay_Response>& response) override;
};

}  // namespace Zal
