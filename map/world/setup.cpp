#include "core/setup/setup.h"

#include "core/device/keep_device_awake.h"
#include "map/world/map_parts.h"
#include "map/world/map_theme.h"
#include "map/world/sun_times.h"
#include "session/player/game_answers.h"

namespace Zal {

const Setup MAP_WORLD([](Engine::World& world) {
  DefineMapThemes(world);
  DefineMapPart<KeepDeviceAwake>(world);  // who walks looks at it without touching it
  Answer<&RunningGame::CurrentDayMoment>([] { return SunTimes::Instance().GetDayMoment(); });
  Answer<&RunningGame::TimeOfDay>([] { return SunTimes::Instance().GetDateTimeOfWeek(); });
  Answer<&RunningGame::SeedOfToday>(
      [] { return static_cast<int32_t>(SunTimes::Instance().GetNextEndOfDay()); });
  Answer<&RunningGame::MonthSince1970>(
      [] { return SunTimes::Instance().GetMonthBasedOnFirstMondaySince1970(); });
});

}  // namespace Zal
