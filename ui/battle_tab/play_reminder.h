// Whether a player should be reminded of a mode in which he hasn't fought for long.
#pragma once
#include "data/records/battles/game_mode.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

// No days means never.
inline bool IsReminderDue(GameMode mode, int32_t days) {
  constexpr int64_t DAY = 24 * 3'600'000;
  const int64_t last = PlayerSave::Instance().PlayerStatus->GetLastPlayedTimestampForGameMode(mode);
  return days > 0 && NetworkTimer::GetServerTime() - last >= days * DAY;
}

}  // namespace Zal
