// Which passives let a creature use an ability of its own accord.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class PassiveReaction { None, CounterAttack, OnOpponentEscape };

// None for all other passives.
PassiveReaction FindReaction(const Ptr<PassiveStaticData>& passive);

}  // namespace Zal
