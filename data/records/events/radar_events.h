// Live events that bring creatures and raids to the map.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/map/bucket_weight.h"
#include "data/records/map/raid_schedule.h"

namespace Zal {

// Adds a creature to one of the map's buckets for events.
struct RadarBucketEvent : Orvex::GlimraEvent {
  enum class EventType {
    EventCommon,
    EventRare,
    EventEpic,
    EventHybridRare,
    EventHybridEpic,
    EventHybridLegendary
  };

  EventType Event = EventType::EventCommon;
  int32_t ResourceId = 0;  // the creature's DNA, by the backend's id
  DayWeights Weights{100, 100, 100, 100};

  // Empty for any other value.
  static std::string ConvertEventTypeToBucketName(EventType type);
  std::string GetDescription() const override { return "Test event for Radar Bucket through Glimra"; }
  // The last problem, when there are several.
  std::string Validate() const override;
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(RadarBucketEvent::EventType);

struct RaidWeeklyObject : Orvex::GlimraObject {
  enum class WeekDay { Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday };

  WeekDay Day = WeekDay::Monday;
  // Each cell of the map at this level has all raids of the day, if as many long-range cells lie in it.
  int32_t ParentLevel = 13;
  std::vector<DataLink<RaidData>> RaidList;

  bool IsValid() const;
  RaidDailyData::DayOfWeek GetDayOfWeek() const;
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(RaidWeeklyObject::WeekDay);

struct RaidWeeklyEvent : Orvex::GlimraEvent {
  std::vector<Ptr<RaidWeeklyObject>> Raids;

  std::string GetDescription() const override { return "This is a Glimra RaidWeeklyEvent"; }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
