#include "data/records/events/radar_events.h"

#include "core/logging/log_wrapper.h"
#include "data/records/battles/raid_data.h"

namespace Zal {

EnumerationNames NamesOf(RadarBucketEvent::EventType) {
  static constexpr auto NAMES = NumberedNames("evco", "evra", "evep", "evhyra", "evhyep", "evhyle");
  return NAMES;
}

EnumerationNames NamesOf(RaidWeeklyObject::WeekDay) {
  static constexpr auto NAMES =
      NumberedNames("Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday");
  return NAMES;
}

void RadarBucketEvent::Describe(Fields& fields) {
  fields("ev", Event);
  fields("reid", ResourceId);
  fields("dawe", Weights.Dawn);
  fields("dywe", Weights.Day);
  fields("duwe", Weights.Dusk);
  fields("niwe", Weights.Night);
}

void RaidWeeklyObject::Describe(Fields& fields) {
  fields("wd", Day);
  fields("pl", ParentLevel);
  fields("rl", RaidList);
}

void RaidWeeklyEvent::Describe(Fields& fields) { fields("r", Raids); }

std::string RadarBucketEvent::ConvertEventTypeToBucketName(EventType type) {
  switch (type) {
    using enum EventType;
    case EventCommon:
      return "Event Common";
    case EventRare:
      return "Event Rare";
    case EventEpic:
      return "Event Epic";
    case EventHybridRare:
      return "Event Hybrid Rare";
    case EventHybridEpic:
      return "Event Hybrid Epic";
    case EventHybridLegendary:
      return "Event Hybrid Legendary";
  }
  return "";
}

std::string RadarBucketEvent::Validate() const {
  std::string problem;
  const auto check = [&problem](const std::string& name, int32_t value) {
    if (value >= 0) return;
    problem = name + "(" + std::to_string(value) + ") < 0";
    LogWrapper::LogError(problem);
  };
  check("ResourceId", ResourceId);
  check("DawnWeight", Weights.Dawn);
  check("DayWeight", Weights.Day);
  check("DuskWeight", Weights.Dusk);
  check("NightWeight", Weights.Night);
  return problem;
}

bool RaidWeeklyObject::IsValid() const {
  if (RaidList.empty()) {
    LogWrapper::LogError("RaidWeeklyEvent: The raid list is empty. Event will be ignored.");
    return false;
  }
  for (const auto& raid : RaidList) {
    if (raid.GetNoWarning()) continue;
    LogWrapper::LogError("RaidWeeklyEvent: RaidData GUID is invalid. Event will be ignored.");
    return false;
  }
  return true;
}

RaidDailyData::DayOfWeek RaidWeeklyObject::GetDayOfWeek() const {
  return static_cast<RaidDailyData::DayOfWeek>((static_cast<int32_t>(Day) + 1) % 7);
}

}  // namespace Zal
