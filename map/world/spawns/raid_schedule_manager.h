// Knows which raids there are on which day of the week. Main thread only.
#pragma once
#include "core/singleton/singleton.h"
#include "data/records/map/raid_schedule.h"
#include "map/world/spawns/raid_density_processor.h"

namespace Zal {

class RaidScheduleManager : public Singleton<RaidScheduleManager> {
 public:
  // None for a day that isn't in the schedule. The hours before dawn belong to the day before.
  const RaidDailyData* GetTodayRaidData() const;
  // 0 is Sunday.
  const RaidDailyData* GetRaidDataOfDay(int32_t dayOfWeek) const;

  const std::vector<RaidDailyData>& WeekDays() const { return _weekDays; }
  // Where today's raids are while PlayableLocationProvider::UseMapbox() says no: then cells have at most one each. None
  // for a day without raids.
  RaidDensityProcessor* GetTodayDensity();

  // A day that a running event names has the event's raids in place of the usual ones.
  void Replace(RaidDailyData day);

 private:
  void OnInitialize() override;

  std::vector<RaidDailyData> _weekDays;
  std::optional<RaidDensityProcessor> _density;
  RaidDailyData::DayOfWeek _densityDay{};
  int32_t _densityLevel = 0;
};

}  // namespace Zal
