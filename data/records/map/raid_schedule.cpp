/*
 * Reads the raids of each weekday, and tells at which cell level a day's raids are spread and
 * whether a given raid is among them.
 */
#include "data/records/map/raid_schedule.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "engine/core/contains.h"

namespace Zal {

void RaidDailyData::Describe(Fields& fields) {
  fields("da", Day);
  fields("pl", ParentLevel);
  fields("ralst", RaidList);
}

void RaidWeeklyData::Describe(Fields& fields) { fields("weda", WeekDays); }

int32_t RaidDailyData::GetDensityParentLevel() const {
  // Where the map's limit is 13, 15 becomes 13; -1 becomes 0.
  return std::clamp(ParentLevel, 0, RunningGame::Current().LongRangeCellLevel());
}

bool RaidDailyData::ContainsRaidData(const std::string& raidGuid) const {
  return Engine::Contains(RaidList, raidGuid, &Link::Guid);
}

}  // namespace Zal
