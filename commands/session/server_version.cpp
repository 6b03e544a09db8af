#include "commands/session/server_version.h"

#include "base/values/text.h"
#include "core/logging/log_handler.h"
#include "events/start_up_events.h"

namespace Zal {

namespace {
const SfcCommand<GetServerVersion_Request> GET_SERVER_VERSION(CommandIds::GET_SERVER_VERSION);
const LogLayer& Logger = LogHandler::GetLogger("ZAL.Network.Dispatcher.Version");
}  // namespace

void GetServerVersion_Response::Describe(Fields& fields) {
  fields("sv", ServerVersion);
  fields("sp", ServerProtocol);
  SfcResponse::Describe(fields);
}

void GetServerVersion_Dispatcher::CommandCallBack(const Ptr<GetServerVersion_Response>& response) {
  if (!response) return Logger.LogError("Cannot cast serverResponse as GetServerVersion_Response");
  Logger.LogInfo(Orvex::Format("Server Version {0} - Server Protocol {1}.", response->ServerVersion,
                               response->ServerProtocol));
  EventDelegate::FireServerVersionRetrieved(response->ServerVersion, response->ServerProtocol);
}

}  // namespace Zal
