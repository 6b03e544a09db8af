#include "commands/map/challenge_messages.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<BuyEnterChallenge_Request> BUY_ENTRY(CommandIds::BUY_ENTER,
                                                      {.Critical = CriticalLevel::Low});
const SfcCommand<BuyContinueChallenge_Request> BUY_CONTINUE(CommandIds::BUY_CONTINUE,
                                                            {.Critical = CriticalLevel::Low});

}  // namespace

void BuyChallenge_Response::Describe(Fields& fields) {
  fields("pvecpl", UpdatedProgression, Optional{});
  fields("res", NewResourcesValues, Optional{});
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
