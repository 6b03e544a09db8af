// Whether a player should be reminded of a mode in which he hasn't fought for long.
#pragma once
#include <set>

#include "base/values/units_of_time.h"
#include "data/records/battles/game_mode.h"
#include "engine/scene/world.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

// The modes to which he has gone since the game began: he needs no reminder of them.
struct VisitedModes {
  std::set<GameMode> All;
};

// No days means never.
inline bool IsReminderDue(GameMode mode, int32_t days) {
  const int64_t last = PlayerSave::Instance().PlayerStatus->GetLastPlayedTimestampForGameMode(mode);
  return days > 0 && NetworkTimer::GetServerTime() - last >= days * Orvex::MS_PER_DAY &&
         !Engine::World::Current().Get<VisitedModes>().All.contains(mode);
}

}  // namespace Zal
