// Beside a HoldEventTrigger: what the player taps in a hurry counts as held only after twice the usual time.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class SlowHold : public Engine::Component {};

}  // namespace Zal
