// The bodies of a tiny creature, which is a group of three: how many live at which health.
#pragma once
#include "battle/model/ability_result.h"

namespace Zal::UnitHelper {

constexpr int32_t TINY_CREATURE_COUNT = 3;

// The highest body that is alive, from 0; -1 when none is.
int32_t GetHighestAliveTinyIndex(int32_t currentHp, int32_t maxHp);
// The most health with which this body is still the highest one.
int64_t GetTinyUpperHpLimit(int32_t index, int32_t maxHp);
int64_t GetFlooredMaxHpPerc(float percentage, int32_t maxHp);

// Tells of each body that fell or came back, one after the other.
void TriggerTinyCountChangeEvents(const HitResult& hit);
void TriggerTinyCountChangeEvents(int32_t tinyIndexBeforeHit, int32_t tinyIndexAfterHit, int32_t unitId);

}  // namespace Zal::UnitHelper
