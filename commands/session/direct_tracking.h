// What the server wants to be reported to analytics outside of any answer. PushedCommand reports it.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

class DirectTracking_Response : public CommandEventsResults {};

}  // namespace Zal
