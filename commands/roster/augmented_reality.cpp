/*
 * Binds one request to its command id, with low criticality, and lists the fields that the request
 * and its answer carry.
 */
#include "commands/roster/augmented_reality.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<PlayerTriedAR_Request> PLAYER_TRIED_AR(CommandIds::SET_AR_INVITATION,
                                                        {.Critical = CriticalLevel::Low});

}  // namespace

void PlayerTriedAR_Response::Describe(Fields& fields) {
  // Listed without Optional, unlike the fields of a RewardAnswer.
  fields("playst", PlayerStatus);
  Command_Response_Results::Describe(fields);
}

void PlayerTriedAR_Request::Describe(Fields& fields) {
  fields("ptar", PlayerTriedAR);
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
