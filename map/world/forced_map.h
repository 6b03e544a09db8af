// What developers make of the map, in place of what its place and time bring. It stays so until the game ends or begins
// anew. In players' clients nobody changes it.
#pragma once
#include <optional>
#include <string>

#include "core/singleton/singleton.h"
#include "data/framework/running_game.h"

namespace Zal {

struct ForcedMap : Singleton<ForcedMap> {
  // --- Time
  std::optional<DayMoment> Moment;
  std::optional<int32_t> WeekDay;  // 0 is Sunday
  Orvex::TimeSpan Ahead;           // of the server's time

  // --- Raids
  std::string Raid;             // the only one that the map has, by its GUID; empty for those of the day
  int32_t RaidParentLevel = 0;  // of the cells that share the day's raids; 0 as the day has it
  bool IsInviteCooldownOn = true;
  // The town comes without the corners of the square that is asked for, where the places come from the second source.
  bool HasNoCorners = false;
};

}  // namespace Zal
