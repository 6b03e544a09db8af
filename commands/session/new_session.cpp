#include "commands/session/new_session.h"

#include "core/logging/log_wrapper.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {
const SfcCommand<NewSession_Request> NEW_SESSION(CommandIds::NEW_SESSION);
}

void NewSession_Response::Describe(Fields& fields) {
  fields("sc", SessionCount, Optional{});
  Command_Response_Results::Describe(fields);
}

void NewSession_Request::Describe(Fields& fields) {
  fields("st", SessionTime);
  SfcRequestFor::Describe(fields);
}

void NewSession_Dispatcher::CommandCallBack(const Ptr<NewSession_Response>& response) {
  if (!HasSucceeded(response)) return LogWrapper::LogError("The server didn't accept the new session.");
  PlayerSave::Instance().SessionCount = response->SessionCount;
  EventDelegate::FireNewSessionResponse();
}

}  // namespace Zal
