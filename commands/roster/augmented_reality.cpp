#include "commands/roster/augmented_reality.h"

#include "core/logging/log_wrapper.h"
#include "events/command_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {
const SfcCommand<PlayerTriedAR_Request> PLAYER_TRIED_AR(CommandIds::SET_AR_INVITATION,
                                                        {.Critical = CriticalLevel::Low});
}

void PlayerTriedAR_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus);
  Command_Response_Results::Describe(fields);
}

void PlayerTriedAR_Request::Describe(Fields& fields) {
  fields("ptar", PlayerTriedAR);
  CriticalRequest::Describe(fields);
}

void PlayerTriedAR_Dispatcher::Dispatch(bool playerHasTriedAR) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PLAYER_TRIED_AR_BUTTON, playerHasTriedAR);
  EventDelegate::OnExecuteCommand(CommandIds::SET_AR_INVITATION, parameters);
}

void PlayerTriedAR_Dispatcher::Fill(PlayerTriedAR_Request& request) {
  request.PlayerTriedAR = Arguments().getParam<bool>(PLAYER_TRIED_AR_BUTTON);
}

// Nothing else of the status is taken over: it may be older than what is known.
void PlayerTriedAR_Dispatcher::CommandCallBack(const Ptr<PlayerTriedAR_Response>& response) {
  if (response && response->Ok && response->PlayerStatus)
    PlayerSave::Instance().PlayerStatus->ReadARInvitation = response->PlayerStatus->ReadARInvitation;
}

}  // namespace Zal
