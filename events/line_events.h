// The line to the game server was away and is back, for a moment or for long, by itself or after a start-up. What the
// server repeats is on its way; whoever waits for anything else asks for it anew.
#pragma once
#include "events/event.h"

namespace Zal::EventDelegate {

using LineReturnedHandler = Handler<>;
inline constinit Event<LineReturnedHandler> LineReturned;
inline void FireLineReturned() { LineReturned.Raise(); }

}  // namespace Zal::EventDelegate
