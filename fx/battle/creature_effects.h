// Lets all that happens to a creature of a battle be seen on it.
#pragma once
#include "battle/match/unit.h"

namespace Zal {

void AddEffectsTo(Unit& unit);

}  // namespace Zal
