/*
 * Ties the request for the player's challenge progressions to its command id and names the
 * answer's list, which isn't optional.
 */
#include "commands/live_events/challenge_commands.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetPVEChallengeProgressions_Request> GET_PROGRESSIONS(
    CommandIds::GET_PVE_CHALLENGE_PROGRESSIONS);
}

void GetPVEChallengeProgressions_Response::Describe(Fields& fields) {
  fields("pvecpl", Progressions);
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
