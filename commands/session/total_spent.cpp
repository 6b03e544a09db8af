#include "commands/session/total_spent.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {
const SfcCommand<SetTotalSpent_Request> SET_TOTAL_SPENT(CommandIds::SET_TOTAL_SPENT,
                                                        {.Critical = CriticalLevel::Low});
}

void SetTotalSpent_Request::Describe(Fields& fields) {
  fields("tspent", TotalSpent);
  CriticalRequest::Describe(fields);
}

void SetTotalSpent_Dispatcher::Fill(SetTotalSpent_Request& request) {
  request.TotalSpent = Arguments().getParam<int64_t>("tspent");
}

void SetTotalSpent_Dispatcher::CommandCallBack(const Ptr<SetTotalSpent_Response>& response) {
  if (!response || !response->Ok) {
    LogWrapper::LogError("There was an error trying to set total spent of the player in the save");
  }
}

}  // namespace Zal
