#include "creatures/stats/creature_health.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "creatures/stats/creature_helper.h"

namespace Zal {

int32_t CreatureHealth::LeftOf(int32_t most, const CreatureHpState* state) {
  if (!state) return most;
  return state->IsDead ? 0 : std::max(most - state->MissingHp, 1);
}

CreatureHealth CreatureHealth::Of(const ICreature& creature, const CreatureHpState* state) {
  const auto most = Orvex::ToInteger<int32_t>(CreatureHelper::CalculateStats(creature).HealthStat.Total);
  return {LeftOf(most, state), most};
}

void KeepHealth(CreatureHpState& state, int32_t left, int32_t most) {
  state.IsDead = left < 1;
  state.MissingHp = std::max(most - std::max(left, 0), 0);
}

}  // namespace Zal
