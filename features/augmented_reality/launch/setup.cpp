#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/roster/augmented_reality.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

// Nothing else of the status is taken over: it may be older than what is known.
void TakeOver(const PlayerTriedAR_Response& answer) {
  if (answer.PlayerStatus)
    PlayerSave::Instance().PlayerStatus->ReadARInvitation = answer.PlayerStatus->ReadARInvitation;
}

}  // namespace

const Setup AR_INVITATION([](Engine::World& world) {
  DefineCommand<PlayerTriedAR_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
});

}  // namespace Zal
