/*
 * Ties three commands for developers to their ids. Only the one that shortens a trip describes
 * fields; the other two send and receive just what their bases do.
 */
#include "commands/expeditions/expedition_cheats.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<CheatAccelerateEd_Request> ACCELERATE(CommandIds::CHEAT_ACCELERATE_ED);
const SfcCommand<CheatResetHasDoneEdTraining_Request> RESET_TRAINING(
    CommandIds::CHEAT_RESET_ED_TRAINING_DONE);
const SfcCommand<CheatResetSessionWithoutMercyCount_Request> RESET_COUNTS(
    CommandIds::CHEAT_RESET_SESSION_WITHOUT_MERCY);

}  // namespace

void CheatAccelerateEd_Response::Describe(Fields& fields) {
  // It brings a single trip's record, not the whole save, and may be absent.
  fields("exdrr", Record, Optional{});
  Command_Response_Results::Describe(fields);
}
void CheatAccelerateEd_Request::Describe(Fields& fields) {
  fields("cid", CreatureID);
  fields("aim", AccelerateInMin);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
