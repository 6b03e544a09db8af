#include "commands/session/direct_tracking.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {
const SfcServerMessage<DirectTracking_Response> DIRECT_TRACKING(CommandIds::DIRECT_TRACKING);
}

void DirectTracking_Dispatcher::CommandCallBack(const Ptr<DirectTracking_Response>&) {
  LogWrapper::Log("DirectTracking_Dispatcher CommandCallBack");
}

}  // namespace Zal
