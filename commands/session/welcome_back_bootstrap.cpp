#include "commands/session/welcome_back_bootstrap.h"

#include "commands/framework/command_ids.h"
#include "core/logging/log_handler.h"
#include "events/start_up_events.h"

namespace Zal {

namespace {
const SfcCommand<WelcomeBackBootstrap_Request> WELCOME_BACK(CommandIds::WELCOMEBACK_BOOTSTRAP,
                                                            {.Critical = CriticalLevel::Low});
const LogLayer& Logger = LogHandler::GetLogger("ZAL.Network.Dispatcher.WelcomeBackBootstrap");
}  // namespace

WelcomeBackBootstrap_Request::WelcomeBackBootstrap_Request() = default;

void WelcomeBackBootstrap_Dispatcher::CommandCallBack(const Ptr<WelcomeBackBootstrap_Response>& response) {
  if (!HasSucceeded(response)) {
    Logger.LogError("Cannot cast serverResponse as WelcomeBackBootstrap_Response");
  }
  EventDelegate::OnWelcomeBackBootstrapDone();
}

}  // namespace Zal
