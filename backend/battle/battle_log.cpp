#include "backend/battle/battle_log.h"

#include <algorithm>

namespace Backend {

int32_t AbilityUsed::DamageTo(int32_t unitId) const {
  int32_t sum = 0;
  for (const auto& behaviour : Result->BehaviourResults) {
    for (const auto& result : behaviour->Results)
      if (const auto damage = result.As<Zal::Result_Damage>()) sum += damage->GetDamageDone(unitId);
  }
  return sum;
}

bool AbilityUsed::Killed(int32_t unitId) const {
  return std::ranges::any_of(Result->DyingUnits, [=](const auto& unit) { return unit->UnitId == unitId; });
}

}  // namespace Backend
