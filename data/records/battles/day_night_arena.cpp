#include "data/records/battles/day_night_arena.h"

#include "data/framework/running_game.h"

namespace Zal {

void DayNightArena::Describe(Fields& fields) {
  fields("radai", ArenaIcon);
  fields("ran", ArenaName);
  fields("radsnd", ArenaSceneNameDay);
  fields("radland", LocalizedArenaNameDay);
  fields("radsnn", ArenaSceneNameNight);
  fields("radlann", LocalizedArenaNameNight);
  fields("radssn", ArenaStaticSceneName);
}

// The lists of both kinds of arena have the same key.
void RaidArenasConfiguration::Describe(Fields& fields) { fields("raidarenas", RaidArenas); }
void BrawlArenasConfiguration::Describe(Fields& fields) { fields("raidarenas", BrawlArenas); }

bool DayNightArena::IsDay() {
  const DayMoment moment = RunningGame::Current().CurrentDayMoment();
  return moment == DayMoment::Dawn || moment == DayMoment::Day;
}

}  // namespace Zal
