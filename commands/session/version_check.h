// Before some commands, the server is asked whether this client's game data still is the present one. They wait for its
// answer; when the data is old, they are dropped, and the game is loaded anew. A feature says in its setup.cpp which of
// its commands are to wait:
//
//   DefineCommand<LobbyCreateOrJoin_Request>(world, {.NeedsPresentData = true});
//
// The server can switch this off.
#pragma once
#include "commands/framework/command_ids.h"
#include "commands/framework/define_command.h"

namespace Zal {

class VersionCheck_Response : public Command_Response_Results {};

class VersionCheck_Request : public SfcRequestFor<VersionCheck_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OnlineOptionVersion = 0;
};

// Ends with EventDelegate::VersionCheckResult. Only a clear no counts as one.
class VersionCheck_Dispatcher : public NetworkCommand<VersionCheck_Request> {
 public:
  explicit VersionCheck_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::VERSION_CHECK, {.WaitsForAnswer = true}) {}

 protected:
  void Fill(VersionCheck_Request& request) override {
    request.OnlineOptionVersion = Services().GetDataVersion();
  }
  void CommandCallBack(const Ptr<VersionCheck_Response>& response) override;
};

class VersionCheckInterfaceManager : public AbstractInterfaceManager {
 public:
  VersionCheckInterfaceManager(const CommandServices& services, const CheckedCommands& commands);

 protected:
  using Answer = Engine::Task<Ptr<SfcResponse>>;
  void Send(NetworkBaseCommand& command, const Ptr<Parameters>& parameters) override;
  Answer SendAsync(NetworkBaseCommand& command, Ptr<Parameters> parameters) override;
  Answer Ask(NetworkBaseCommand& command, Ptr<OrvexNet::SfcRequest> request) override;

 private:
  Engine::Task<bool> IsDataPresent();
  void OnVersionCheckResult(bool success);

  VersionCheck_Dispatcher& _versionCheckCommand;
  std::vector<Engine::TaskSource<bool>> _waiting;  // in the order in which they came
  Engine::Listeners _results;
};

}  // namespace Zal
