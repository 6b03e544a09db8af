#include "features/battle_incubators/battle_incubator_timer.h"

#include <algorithm>

#include "commands/battle_incubators/battle_incubator.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

std::optional<int64_t> BattleIncubatorTimer::SecondsLeft() {
  const int64_t now = NetworkTimer::GetServerTime();
  std::optional<int64_t> soonest;
  for (const auto& incubator : PlayerSave::Instance().Get<BattleIncubatorSave>().BattleIncubatorList) {
    const int64_t left = incubator->SecondsLeft(now);
    if (incubator->IncubatorState() >= BattleIncubator::State::Unlocked)
      soonest = std::min(left, soonest.value_or(left));
  }
  return soonest;
}

}  // namespace Zal
