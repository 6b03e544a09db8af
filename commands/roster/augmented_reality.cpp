#include "commands/roster/augmented_reality.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {
const SfcCommand<PlayerTriedAR_Request> PLAYER_TRIED_AR(CommandIds::SET_AR_INVITATION,
                                                        {.Critical = CriticalLevel::Low});

// Nothing else of the status is taken over: it may be older than what is known.
void TakeOver(const PlayerTriedAR_Response& answer) {
  if (answer.PlayerStatus)
    PlayerSave::Instance().PlayerStatus->ReadARInvitation = answer.PlayerStatus->ReadARInvitation;
}

}  // namespace

void PlayerTriedAR_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus);
  Command_Response_Results::Describe(fields);
}

void PlayerTriedAR_Request::Describe(Fields& fields) {
  fields("ptar", PlayerTriedAR);
  CriticalRequest::Describe(fields);
}

const Setup AR_INVITATION([](Engine::World& world) {
  DefineCommand<PlayerTriedAR_Request>(world, &TakeOver);
});

}  // namespace Zal
