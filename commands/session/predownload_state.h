// The server remembers for each player how far he has downloaded content ahead of its use. Two commands, one
// to read and one to write. They end with EventDelegate::PredownloadStateRetrievedEvent and
// PredownloadStateSetEvent; nothing is raised without an answer.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

struct PredownloadState {
  void Describe(Fields& fields);

  std::string Flow;
  std::string AssetsVersion;
  std::string Status;
  std::string GameVersion;
};

class GetPredownloadState_Response : public SfcResponse, public PredownloadState {
 public:
  void Describe(Fields& fields) override;
};

class GetPredownloadState_Request : public SfcRequestFor<GetPredownloadState_Response> {};

class GetPredownloadState_Dispatcher : public NetworkCommand<GetPredownloadState_Request> {
 public:
  explicit GetPredownloadState_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_PREDOWNLOAD_STATE) {}

 protected:
  void CommandCallBack(const Ptr<GetPredownloadState_Response>& response) override;
};

class SetPredownloadState_Response : public SfcResponse {};

class SetPredownloadState_Request : public SfcRequestFor<SetPredownloadState_Response>,
                                    public PredownloadState {
 public:
  void Describe(Fields& fields) override;
};

class SetPredownloadState_Dispatcher : public NetworkCommand<SetPredownloadState_Request> {
 public:
  static constexpr const char* FLOW_KEY = "predownload_flow";
  static constexpr const char* ASSETS_VERSION_KEY = "assets_version";
  static constexpr const char* STATUS_KEY = "predownload_status";
  static constexpr const char* GAME_VERSION_KEY = "game_version";

  explicit SetPredownloadState_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_PREDOWNLOAD_STATE) {}

 protected:
  void Fill(SetPredownloadState_Request& request) override;
  void CommandCallBack(const Ptr<SetPredownloadState_Response>& response) override;
};

}  // namespace Zal
