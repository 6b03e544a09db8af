/*
 * Binds the commands of the returner pass to their ids and names their fields. Answers to a
 * purchase and to a collected reward both carry the pass under "rp", so the client gets its new
 * state with the result.
 */
#include "commands/returning/returner_pass_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetWelcomeBackSave_Request> GET_SAVE(CommandIds::GET_WELCOMEBACK_SAVE);
const SfcCommand<PurchaseReturnerPassStep_Request> PURCHASE(CommandIds::PURCHASE_RETURNER_PASS_STEP);
// The only command here with a critical level; its request calls CriticalRequest::Describe to
// match.
const SfcCommand<CollectReturnerPassReward_Request> COLLECT(CommandIds::COLLECT_RETURNER_PASS_REWARD,
                                                            {.Critical = CriticalLevel::Low});
const SfcCommand<SetReturnerPassLastStepSeen_Request> STEP_SEEN(CommandIds::SET_RETURNER_PASS_LAST_STEP_SEEN);

}  // namespace

void GetWelcomeBackSave_Response::Describe(Fields& fields) {
  fields("wbs", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void ReturnerPass_Response::Describe(Fields& fields) {
  fields("rp", ReturnerPass, Optional{});
  Command_Response_Results::Describe(fields);
}

void PurchaseReturnerPassStep_Response::Describe(Fields& fields) {
  fields("res", NewResourcesValues, Optional{});
  // Brings in "rp" through the shared base, next to the new resources.
  ReturnerPass_Response::Describe(fields);
}

void CollectReturnerPassReward_Response::Describe(Fields& fields) {
  fields("rtg", RewardTrackGuid, Optional{});
  fields("ri", RewardIndex, Optional{});
  // Named here directly, because this answer builds on Reward_Response and doesn't get the pass
  // from ReturnerPass_Response.
  fields("rp", ReturnerPass, Optional{});
  Reward_Response::Describe(fields);
}

void CollectReturnerPassReward_Request::Describe(Fields& fields) {
  // Track and index use the same keys as in the answer, which names the reward again.
  fields("rtg", RewardTrackGuid, Optional{});
  fields("ri", RewardIndex, Optional{});
  CriticalRequest::Describe(fields);
}

void SetReturnerPassLastStepSeen_Request::Describe(Fields& fields) {
  fields("ls", LastStep, Optional{});
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
