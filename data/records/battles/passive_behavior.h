// Which passives let a creature use an ability of its own accord.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class PassiveReaction { None, CounterAttack, OnOpponentEscape };

// None is a passive that does nothing.
PassiveReaction FindReaction(const Ptr<PassiveStaticData>& passive);

}  // namespace Zal
