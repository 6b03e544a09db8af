#include "features/battle_incubators/battle_incubator_timer.h"

#include <algorithm>

#include "commands/battle_incubators/battle_incubator.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

std::optional<int64_t> BattleIncubatorTimer::SecondsUntilReady() {
  const int64_t now = NetworkTimer::GetServerTime();
  std::optional<int64_t> soonest;
  for (const auto& incubator : PlayerSave::Instance().Get<BattleIncubatorSave>().BattleIncubatorList) {
    const int64_t left = incubator->SecondsLeft(now);
    if (incubator->IncubatorState() >= BattleIncubator::State::Unlocked)
      soonest = std::min(left, soonest.value_or(left));
  }
  return soonest;
}

std::optional<int64_t> BattleIncubatorTimer::SecondsLeft() {
  const std::optional<int64_t> soonest = SecondsUntilReady();
  const bool isReady = soonest && *soonest < 1;
  if (std::exchange(_isWaiting, soonest && !isReady) && isReady)
    AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Incubator_Discovered"));
  return soonest;
}

}  // namespace Zal
