/*
 * Ties DirectTracking_Response, which adds no fields, to its command id.
 */
#include "commands/session/direct_tracking.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcServerMessage<DirectTracking_Response> DIRECT_TRACKING(CommandIds::DIRECT_TRACKING);
}

}  // namespace Zal
