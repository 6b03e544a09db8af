#include "data/records/creatures/creature_tracker_config.h"

#include "data/framework/running_game.h"

namespace Zal {

void CreatureTrackerSlotData::Describe(Fields& fields) {
  fields("lur", LevelUnlockRequirement);
  fields("uc", UnlockCost);
}

void CreatureTrackerConfig::Describe(Fields& fields) {
  fields("slots", CreatureTrackerSlots);
  fields("rtc", RecentlyTrackedCount);
  fields("mhrt", MaxHoursInRecentlyTracked);
  fields("icpsu", IconCountPerSlotUnlocked);
  fields("micpc", MaxIconCountPerCreature);
  fields("taiat", AllTimesIcon);
  fields("taidda", DawnDuskActiveIcon);
  fields("taiddi", DawnDuskInactiveIcon);
  fields("taida", DayActiveIcon);
  fields("taidi", DayInactiveIcon);
  fields("taina", NightActiveIcon);
  fields("taini", NightInactiveIcon);
  fields("taiatc", AllTimesIconCharacterSheet);
  fields("taiddac", DawnDuskActiveIconCharacterSheet);
  fields("taidac", DayActiveIconCharacterSheet);
  fields("tainac", NightActiveIconCharacterSheet);
  fields("erb", EligibleRadarBuckets);
}

namespace {

TimePeriodInGeo PeriodOf(DayMoment moment) {
  switch (moment) {
    case DayMoment::Dawn:
    case DayMoment::Dusk:
      return TimePeriodInGeo::DawnDusk;
    case DayMoment::Night:
      return TimePeriodInGeo::Night;
    default:
      return TimePeriodInGeo::Day;
  }
}

}  // namespace

TimePeriodInGeo CreatureTrackerConfig::ConvertCurrentDayMomentToTimePeriodInGeo() const {
  const RunningGame& game = RunningGame::Current();
  const int64_t now = game.ServerTime();
  const bool isFresh = now - _lastConversion < MinTimeBetweenCurrentTimeUpdates;
  if (_currentTimePeriod == TimePeriodInGeo::Undefined || !isFresh) {
    _currentTimePeriod = PeriodOf(game.CurrentDayMoment());
    _lastConversion = now;
  }
  return _currentTimePeriod;
}

bool CreatureTrackerConfig::IsCurrentlyMostActivePeriod(TimePeriodInGeo period) const {
  return period == TimePeriodInGeo::AllTimes || period == ConvertCurrentDayMomentToTimePeriodInGeo();
}

ImageLink CreatureTrackerConfig::GetTimeActiveIcon(TimePeriodInGeo period) const {
  const bool isActive = IsCurrentlyMostActivePeriod(period);
  switch (period) {
    case TimePeriodInGeo::AllTimes:
      return AllTimesIcon;
    case TimePeriodInGeo::DawnDusk:
      return isActive ? DawnDuskActiveIcon : DawnDuskInactiveIcon;
    case TimePeriodInGeo::Night:
      return isActive ? NightActiveIcon : NightInactiveIcon;
    case TimePeriodInGeo::Day:
      return isActive ? DayActiveIcon : DayInactiveIcon;
    default:
      return {};
  }
}

ImageLink CreatureTrackerConfig::GetTimeActiveIconForCharacterSheet(TimePeriodInGeo period) const {
  switch (period) {
    case TimePeriodInGeo::AllTimes:
      return AllTimesIconCharacterSheet;
    case TimePeriodInGeo::DawnDusk:
      return DawnDuskActiveIconCharacterSheet;
    case TimePeriodInGeo::Night:
      return NightActiveIconCharacterSheet;
    case TimePeriodInGeo::Day:
      return DayActiveIconCharacterSheet;
    default:
      return {};
  }
}

}  // namespace Zal
