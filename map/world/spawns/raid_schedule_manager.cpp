#include "map/world/spawns/raid_schedule_manager.h"

#include <algorithm>

#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/forced_map.h"
#include "map/world/sun_times.h"

namespace Zal {

void RaidScheduleManager::OnInitialize() {
  const auto settings = DataManager::Instance().Data.RadarSettings.Get();
  const auto week = settings ? settings->DefaultRaidWeeklyData.Get() : nullptr;
  if (week) _weekDays = week->WeekDays;
}

const RaidDailyData* RaidScheduleManager::GetTodayRaidData() const {
  return GetRaidDataOfDay(SunTimes::Instance().GetDayWeek());
}

const RaidDailyData* RaidScheduleManager::GetRaidDataOfDay(int32_t dayOfWeek) const {
  const auto day =
      std::ranges::find(_weekDays, static_cast<RaidDailyData::DayOfWeek>(dayOfWeek), &RaidDailyData::Day);
  return day == _weekDays.end() ? nullptr : &*day;
}

void RaidScheduleManager::Replace(RaidDailyData day) {
  _density.reset();
  const auto known = std::ranges::find(_weekDays, day.Day, &RaidDailyData::Day);
  if (known == _weekDays.end()) {
    _weekDays.push_back(std::move(day));
  } else {
    *known = std::move(day);
  }
}

RaidDensityProcessor* RaidScheduleManager::GetTodayDensity() {
  const RaidDailyData* const today = GetTodayRaidData();
  if (!today || today->RaidList.empty()) return nullptr;
  if (std::exchange(_densityDay, today->Day) != today->Day) _density.reset();
  const int32_t forced = ForcedMap::Instance().RaidParentLevel;
  const int32_t level = forced ? forced : today->GetDensityParentLevel();
  if (std::exchange(_densityLevel, level) != level) _density.reset();
  if (!_density) _density.emplace(level, GeolocUtils::LongRangeCellLevel(), today->RaidList);
  return &*_density;
}

}  // namespace Zal
