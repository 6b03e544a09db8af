/*
 * Ties the requests for investing and refunding boost points to their command ids, and names the
 * keys under which their fields travel. Each Describe lists its own fields and then calls its
 * base, whose fields would otherwise be missing from the message. The answers' own fields are
 * Optional, the requests' are not.
 */
#include "commands/roster/boosts.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<SpendAEPOnCreature_Request> SPEND_AEPS(CommandIds::SPEND_AEP_ON_CREATURE,
                                                        {.Critical = CriticalLevel::Low});
const SfcCommand<RefundAEPFromCreature_Request> REFUND_AEPS(CommandIds::REFUND_AEP_FROM_CREATURE,
                                                            {.Critical = CriticalLevel::Low});

}  // namespace

void SpendAEPOnCreature_Response::Describe(Fields& fields) {
  fields("cid", CreatureId, Optional{});
  // The request sends the resource's GUID as text under this key, but the answer has a number
  // here.
  fields("saepid", AEPResourceTypeId, Optional{});
  fields("ra", ResourceAmount, Optional{});
  Command_Response_Results::Describe(fields);
}

void SpendAEPOnCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("saepid", AEPGuid);
  fields("ra", Amount);
  OperationRequest::Describe(fields);
}

void RefundAEPFromCreature_Response::Describe(Fields& fields) {
  fields("cid", CreatureId, Optional{});
  fields("saepid", AEPResourceTypeId, Optional{});
  // The same key holds the invested amount in the other command; here it is what the player gets
  // back, which is kept apart from the creature's loss below.
  fields("ra", RefundAmount, Optional{});
  fields("caepda", CreatureAEPDiffAmount, Optional{});
  fields("rtid", SpentResetTokenId, Optional{});
  fields("rtsa", SpentResetTokenAmount, Optional{});
  Command_Response_Results::Describe(fields);
}

void RefundAEPFromCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureId);
  fields("saepid", AEPGuid);
  fields("nl", NumberOfLevel);
  fields("cc", ClientRefundAmount);
  fields("isRefundingUsingToken", IsRefundingUsingToken);
  OperationRequest::Describe(fields);
}

}  // namespace Zal
