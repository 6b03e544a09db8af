// A creature of the running battle as it is now, in the form in which the server describes one.
#pragma once
#include "battle/match/unit.h"

namespace Zal {

Ptr<UnitDescriptor> SnapshotOf(const Unit& unit);

}  // namespace Zal
