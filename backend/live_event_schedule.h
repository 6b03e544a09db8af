// When live events run: each comes again and again, as its file in assets/live_events says. The game data has the
// schedule:
//
//   for (const OrvexNet::ScheduledEvent& event : world.Data.Schedule().During(now, now + 1))
#pragma once
#include <string>
#include <vector>

#include "base/json/json_value.h"
#include "engine/files/folder.h"
#include "net/services/live_events.h"

namespace Backend {

class LiveEventSchedule {
 public:
  // Events that can't be read are left out, and told as mistakes.
  explicit LiveEventSchedule(const Engine::Folder& package);

  // Those that touch the time from one moment to another, which is excluded. Times are milliseconds since 1970. An
  // event has another id each time it comes.
  std::vector<OrvexNet::ScheduledEvent> During(int64_t from, int64_t to) const;

 private:
  struct Repeating {
    OrvexNet::ScheduledEvent Event;  // as it came for the first time
    int64_t Period = 0;              // in milliseconds
    std::string NumberedBy;          // the field of its data that counts its times; empty for none
    std::string WeekIn;              // the field that is a calendar of the week, whose days get their dates
  };

  static Repeating Read(const std::string& name, const Orvex::JsonValue& json);

  std::vector<Repeating> _events;
};

}  // namespace Backend
