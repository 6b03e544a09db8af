// When live events run: each comes again and again, as its file in assets/live_events says. The game data has the
// schedule:
//
//   for (const OrvexNet::ScheduledEvent& event : world.Data.Schedule().During(now, now + 1))
//
// Those with a field "welcomes" are for players who come back after a long time, and begin with their return, or as many
// hours later as "afterHours" says.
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

  // Those of one feature for somebody who came back at this time. All have the campaign in their ids.
  std::vector<OrvexNet::ScheduledEvent> Welcoming(const std::string& feature, int64_t returned) const;
  static std::string CampaignOf(const std::string& feature, int64_t returned) {
    return feature + std::to_string(returned / 1000);
  }

 private:
  struct Repeating {
    OrvexNet::ScheduledEvent Event;  // as it came for the first time
    int64_t Period = 0;              // in milliseconds
    std::string NumberedBy;          // the field of its data that counts its times; empty for none
    std::string WeekIn;              // the field that is a calendar of the week, whose days get their dates
    int64_t Leaderboards = 0;        // where the ids of its leaderboards begin; 0 when it has none
    std::string Welcomes;  // the feature that welcomes players with it; its times count from their return
  };

  static Repeating Read(const std::string& name, const Orvex::JsonValue& json);

  std::vector<Repeating> _events;
};

}  // namespace Backend
