#include "session/start_up/server_version_module.h"

#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/session/server_version.h"
#include "events/start_up_events.h"
#include "net/protocol/game_server.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/start_up/login_module.h"

namespace Zal {

auto ServerVersionBootstrapModule::GetDependencies() const -> Modules {
  return {typeid(LoginBootstrapModule)};
}

void ServerVersionBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE2");
  After(Ask(GetServerVersion_Request()), [this](const Ptr<GetServerVersion_Response>& answer) {
    if (!answer || !answer->Ok) throw Engine::InvalidOperation("The server doesn't tell its version.");
    Logger.LogInfo(Orvex::Format("Server Version {0} - Server Protocol {1}.", answer->ServerVersion,
                                 answer->ServerProtocol));
    Compare(answer->ServerProtocol);
  });
}

void ServerVersionBootstrapModule::CleanupWhenFinished() {
  EventDelegate::FireBootstrapDebugLogs("UserBootStrap", "Loading", "Saves and Assets");
}

void ServerVersionBootstrapModule::Compare(int64_t serverProtocol) {
  const uint32_t ownProtocol = GameConfiguration::ServerProtocol();
  if (serverProtocol == ownProtocol) return Done();
  Logger.LogError(Orvex::Format("Server protocol version ({0}) didn't matched the client version ({1})",
                                serverProtocol, ownProtocol));
  // Failed first: the lost session is a consequence.
  Failure(New<InvalidServerProtocol>(ownProtocol, serverProtocol));
  OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->Disconnect(
      std::make_exception_ptr(DisconnectionServerProtocolException()));
}

}  // namespace Zal
