// What an ability's behaviour does to any creature: bare multipliers, without the numbers of one creature.
#pragma once
#include "creatures/abilities/loc_processor_utils.h"

namespace Zal {

// "damage", "devourpercent" and "devourduration", or "percent" of what is healed; nothing for other behaviours.
LocValues GetBehaviorMultipliers(const Ptr<BehaviorData>& behavior);

}  // namespace Zal
