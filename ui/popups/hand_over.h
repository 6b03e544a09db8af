// Lets the player leave the device to somebody else. Whoever asks him whether he wants to leave the game offers this, too. Each
// world has one.
#pragma once
#include "core/params/callback.h"

namespace Zal {

struct HandOver {
  // What does it; none where nobody else plays, and while the player can't leave (platform/accounts).
  std::function<Callback<>()> Offered = [] { return Callback<>(); };
};

}  // namespace Zal
