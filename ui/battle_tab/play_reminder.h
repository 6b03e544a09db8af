// Whether a player should be reminded of a mode in which he hasn't fought for long.
#pragma once
#include <set>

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
  constexpr int64_t DAY = 24 * 3'600'000;
  const int64_t last = PlayerSave::Instance().PlayerStatus->GetLastPlayedTimestampForGameMode(mode);
  return days > 0 && NetworkTimer::GetServerTime() - last >= days * DAY &&
         !Engine::World::Current().Get<VisitedModes>().All.contains(mode);
}

}  // namespace Zal
