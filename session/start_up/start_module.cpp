/*
 * Sends the start command with the player's customer id, completes when the StartBootstrap event
 * comes, and sets off a club status update on finishing.
 */
#include "session/start_up/start_module.h"

#include "commands/framework/command_ids.h"
#include "commands/session/start_bootstrap.h"
#include "events/command_events.h"
#include "events/start_up_events.h"
#include "net/runtime/session_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/start_up/club_status.h"

namespace Zal {

void StartBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE6");
  // Listens before the command goes out, so that an answer raised while it executes is not missed.
  DoneOn(EventDelegate::StartBootstrap);
  auto parameters = New<Parameters>();
  parameters->addParam(StartBootstrap_Dispatcher::CUSTOMER_ID_KEY,
                       OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->CustomerId());
  EventDelegate::OnExecuteCommand(CommandIds::START_BOOTSTRAP, parameters);
}

// The start-up doesn't wait for the answer.
void StartBootstrapModule::CleanupWhenFinished() { UpdatePellithClubStatus().Forget(); }

}  // namespace Zal
