#include "events/execute_command_async.h"

namespace Zal::EventDelegate {

ExecuteCommandAsyncHandler ExecuteCommandAsync;

}  // namespace Zal::EventDelegate
