// Tells how the bodies of a tiny creature fall and come back (battle/model/tiny_creature.h).
#pragma once
#include "battle/model/ability_result.h"
#include "battle/model/tiny_creature.h"

namespace Zal::UnitHelper {

// Tells of each body that fell or came back, one after the other.
void TriggerTinyCountChangeEvents(const HitResult& hit);
void TriggerTinyCountChangeEvents(int32_t tinyIndexBeforeHit, int32_t tinyIndexAfterHit, int32_t unitId);

}  // namespace Zal::UnitHelper
