// The creature tracker: how many species the player can follow on the map, and the icons that tell at what
// time of the day each of them is most active.
#pragma once
#include "base/values/units_of_time.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

// When a species is most active.
enum class TimePeriodInGeo { DawnDusk, Night, Day, AllTimes, Rarely, Undefined };

struct CreatureTrackerSlotData : Record {
  int32_t LevelUnlockRequirement = 6;  // the player's level
  Ptr<ResourceCost> UnlockCost;

  void Describe(Fields& fields) override;
};

struct CreatureTrackerConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "CREATURE_TRACKER_CFG";
  static constexpr int64_t MinTimeBetweenCurrentTimeUpdates = 5 * Orvex::MS_PER_MINUTE;

  std::vector<CreatureTrackerSlotData> CreatureTrackerSlots;
  int64_t RecentlyTrackedCount = 8;
  int64_t MaxHoursInRecentlyTracked = 0;
  // Map icons by the number of slots that the player owns, from 1 on; the last one counts for more.
  std::vector<int32_t> IconCountPerSlotUnlocked;
  int32_t MaxIconCountPerCreature = 0;
  ImageLink AllTimesIcon;
  ImageLink DawnDuskActiveIcon;
  ImageLink DawnDuskInactiveIcon;
  ImageLink DayActiveIcon;
  ImageLink DayInactiveIcon;
  ImageLink NightActiveIcon;
  ImageLink NightInactiveIcon;
  ImageLink AllTimesIconCharacterSheet;
  ImageLink DawnDuskActiveIconCharacterSheet;
  ImageLink DayActiveIconCharacterSheet;
  ImageLink NightActiveIconCharacterSheet;
  std::vector<DataLink<RadarBucket>> EligibleRadarBuckets;  // whose creatures can be tracked

  // Empty for a period without an icon.
  ImageLink GetTimeActiveIcon(TimePeriodInGeo period) const;
  ImageLink GetTimeActiveIconForCharacterSheet(TimePeriodInGeo period) const;
  bool IsCurrentlyMostActivePeriod(TimePeriodInGeo period) const;
  // Looks at the sun only every few minutes.
  TimePeriodInGeo ConvertCurrentDayMomentToTimePeriodInGeo() const;

  void Describe(Fields& fields) override;

 private:
  mutable TimePeriodInGeo _currentTimePeriod = TimePeriodInGeo::Undefined;
  mutable int64_t _lastConversion = 0;  // in milliseconds of server time
};
using CreatureTrackerConfigWrapper = AuthoredObjectWrapper<CreatureTrackerConfig>;

}  // namespace Zal
