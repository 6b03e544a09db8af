// Which raids appear on which day of the week.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct RaidDailyData : Record {
  enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

  DayOfWeek Day = DayOfWeek::Sunday;
  // Each cell of the map at this level has all raids of the day, if as many long-range cells lie in it.
  int32_t ParentLevel = 13;
  std::vector<DataLink<RaidData>> RaidList;

  // The level within what the map supports.
  int32_t GetDensityParentLevel() const;
  const std::vector<DataLink<RaidData>>& GetRaidList() const { return RaidList; }
  bool ContainsRaidData(const std::string& raidGuid) const;

  void Describe(Fields& fields) override;
};

struct RaidWeeklyData : Record {
  std::vector<RaidDailyData> WeekDays;

  void Describe(Fields& fields) override;
};
using RaidWeeklyDataWrapper = AuthoredObjectWrapper<RaidWeeklyData>;

}  // namespace Zal
