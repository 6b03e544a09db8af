// What callers may add to the arguments of commands whose messages wait in the queue (message_queue.h).
#pragma once
#include <functional>

#include "core/params/parameter_key.h"

namespace Zal {

struct MessageParameters {
  // Runs when the message is given up, or the server refuses the player's choice.
  static constexpr Key<std::function<void()>> WHEN_FAILED = "RequestFailedCallback";
  // With it, the message isn't sent again.
  static constexpr Key<bool> NO_RETRY = "NoRetry";
};

}  // namespace Zal
