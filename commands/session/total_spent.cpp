#include "commands/session/total_spent.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<SetTotalSpent_Request> SET_TOTAL_SPENT(CommandIds::SET_TOTAL_SPENT,
                                                        {.Critical = CriticalLevel::Low});
}

void SetTotalSpent_Request::Describe(Fields& fields) {
  fields("tspent", TotalSpent);
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
