#include "features/battle_incubators/battle_incubator_timer.h"

#include <algorithm>
#include <limits>

#include "features/battle_incubators/commands/battle_incubator.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

void BattleIncubatorTimer::OnFrame() {
  constexpr int64_t NONE = std::numeric_limits<int64_t>::max();
  const int64_t now = NetworkTimer::GetServerTime();
  int64_t soonest = NONE;
  for (const auto& incubator : PlayerSave::Instance().Get<BattleIncubatorSave>().BattleIncubatorList) {
    if (incubator->IncubatorState() >= BattleIncubator::State::Unlocked)
      soonest = std::min(soonest, incubator->SecondsLeft(now));
  }
  IsActive = soonest != NONE;
  Owner().LocalScale = IsActive ? Engine::Vector3{1, 1, 1} : Engine::Vector3{};
  if (!IsActive) return;
  UpdateState(soonest);
  OverheadTimer::OnFrame();
}

}  // namespace Zal
