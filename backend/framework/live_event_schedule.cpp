#include "backend/framework/live_event_schedule.h"

#include <array>
#include <filesystem>
#include <numeric>

#include "base/json/json_fault.h"
#include "base/values/time.h"
#include "base/values/units_of_time.h"
#include "engine/core/error.h"
#include "engine/core/log.h"
#include "net/protocol/session_json.h"

namespace Backend {

using Orvex::MS_PER_DAY;
using Orvex::MS_PER_HOUR;

using Orvex::JsonValue;
using OrvexNet::ScheduledEvent;

namespace {

// Within this class, an event's data list here what they are each time, and from the first one again.
constexpr const char* TIMES = "times";

template <class T>
const T& Member(const JsonValue& json, const char* name) {
  const JsonValue* const member = json.Find(name);
  const T* const value = member ? member->As<T>() : nullptr;
  if (!value) throw Engine::FormatError(std::string("It lacks \"") + name + "\".");
  return *value;
}

// The planning tool may have wrapped all of an event's data within another object.
const JsonValue::Object& DataIn(const JsonValue& json) {
  const auto& data = Member<JsonValue::Object>(json, "data");
  return data.Find("Parameters") ? Member<JsonValue::Object>(*json.Find("data"), "Parameters") : data;
}

Engine::Ptr<OrvexNet::GameServerMap> CopyPart(const OrvexNet::GameServerMap& data, const std::string& name) {
  const auto part = data.Get<Engine::Ptr<OrvexNet::GameServerMap>>(name);
  if (!part) throw Engine::FormatError("Its data lack \"" + name + "\".");
  return Engine::New<OrvexNet::GameServerMap>(*part);
}

// The calendar comes again each week, with other dates.
void DateDays(OrvexNet::GameServerMap& data, const std::string& calendar, int64_t start) {
  constexpr std::array<const char*, 7> FROM_SUNDAY = {"cdsu", "cdm", "cdtu", "cdw", "cdth", "cdf", "cdsa"};
  const auto week = CopyPart(data, calendar);
  for (int i = 0; i < 7; i++) {
    const auto date = Orvex::DateTime::FromUnixMilliseconds(start + i * MS_PER_DAY);
    const char* const key = FROM_SUNDAY[size_t(date.DayOfWeek())];
    const auto day = CopyPart(*week, key);
    (*day)["cdnum"] = date.Day();
    (*week)[key] = day;
  }
  data[calendar] = week;
}

// What a part of its data lists under "inTurn" is another one each time, such as the name of a season. Counts after how many
// times all begins again.
OrvexNet::SessionValue DataAt(size_t time, const OrvexNet::SessionValue& part, size_t& times) {
  if (part.If<Engine::Ptr<OrvexNet::SessionList>>()) {
    OrvexNet::SessionList list;
    for (const auto& each : *part.ToList()) {
      if (each.IsNull()) throw Engine::FormatError("A place in one of its lists is empty.");
      list.push_back(DataAt(time, each, times));
    }
    return list;
  }
  if (!part.If<Engine::Ptr<OrvexNet::GameServerMap>>()) return part;
  const auto map = Engine::New<OrvexNet::GameServerMap>();
  for (const auto& [field, value] : *part.ToMap()) {
    if (field != "inTurn") {
      (*map)[field] = DataAt(time, value, times);
      continue;
    }
    for (const auto& [changing, values] : *value.ToMap()) {
      const auto turns = values.ToList();
      if (turns->empty()) continue;
      (*map)[changing] = (*turns)[time % turns->size()];
      times = std::lcm(times, turns->size());
    }
  }
  return map;
}

OrvexNet::GameServerMap DataOf(const ScheduledEvent& event, int64_t time) {
  const auto times = event.Data.Find(TIMES)->ToList();
  return *(*times)[size_t(time) % times->size()].ToMap();
}

// Each time has leaderboards of its own, and knows those of the time before, also the first one.
void AddLeaderboards(OrvexNet::GameServerMap& data, int64_t first, int64_t time) {
  constexpr int64_t KINDS = 2;
  data["pli"] = first + KINDS * time;
  data["cli"] = first + KINDS * (time + 1);
  data["eali"] = first + KINDS * (time + 1) + 1;
}

}  // namespace

LiveEventSchedule::LiveEventSchedule(const Engine::Folder& package) {
  for (const std::string& path : Orvex::ListJsonFiles(package, "live_events")) {
    try {
      const JsonValue json = Orvex::ReadJsonFile(package, path);
      try {
        _events.push_back(Read(std::filesystem::path(path).stem(), json));
      } catch (const Engine::Error& error) {
        throw Engine::FormatError(package.PathOf(path) + " is no live event: " + error.what());
      }
    } catch (const Engine::FormatError& error) {
      Engine::LogMistake("Backend", error.what());
    }
  }
}

auto LiveEventSchedule::Read(const std::string& name, const JsonValue& json) -> Repeating {
  Repeating repeating;
  if (json.Find("welcomes")) {
    repeating.Welcomes = Member<std::string>(json, "welcomes");
    repeating.Event.Start = Member<int64_t>(json, "afterHours") * MS_PER_HOUR;
  } else {
    const auto first = Orvex::DateTime::Parse(Member<std::string>(json, "first"));
    repeating.Period = Member<int64_t>(json, "everyHours") * MS_PER_HOUR;
    if (!first || repeating.Period <= 0) throw Engine::FormatError("It has no time.");
    repeating.Event.Start = first->ToUnixMilliseconds();
  }
  if (json.Find("numberedBy")) repeating.NumberedBy = Member<std::string>(json, "numberedBy");
  if (json.Find("weekIn")) repeating.WeekIn = Member<std::string>(json, "weekIn");
  if (json.Find("leaderboardsFrom")) repeating.Leaderboards = Member<int64_t>(json, "leaderboardsFrom");
  ScheduledEvent& event = repeating.Event;
  event.TrackingId = name;
  event.Name = event.TemporalName = Member<std::string>(json, "name");
  event.Type = Member<std::string>(json, "type");
  event.End = event.Start + Member<int64_t>(json, "lastsHours") * MS_PER_HOUR;
  if (event.End <= event.Start) throw Engine::FormatError("It ends before it begins.");
  // Throws when no game can go by them.
  std::ignore = Orvex::GlimraEvent::TimeTable(event.Start, event.End, nullptr);
  const OrvexNet::SessionValue data = OrvexNet::FromJson(DataIn(json));
  OrvexNet::SessionList all;
  for (size_t times = 1; all.size() < times;) all.push_back(DataAt(all.size(), data, times));
  // A day that is missing is found now: later, whoever asks for events would get none at all.
  if (!repeating.WeekIn.empty())
    for (const auto& each : all) DateDays(*each.ToMap(), repeating.WeekIn, event.Start);
  event.Data = {{TIMES, std::move(all)}};
  return repeating;
}

std::vector<ScheduledEvent> LiveEventSchedule::During(int64_t from, int64_t to) const {
  std::vector<ScheduledEvent> events;
  for (const auto& [first, period, numberedBy, weekIn, leaderboards, welcomes] : _events) {
    if (!welcomes.empty()) continue;
    // The first time that isn't over by then.
    const int64_t over = from - first.End;
    for (int64_t i = over < 0 ? 0 : over / period + 1; first.Start + i * period < to; i++) {
      ScheduledEvent event = first;
      event.TrackingId += "_" + std::to_string(i);
      event.Start += i * period;
      event.End += i * period;
      event.Data = DataOf(first, i);
      if (!numberedBy.empty()) event.Data[numberedBy] = i + 1;
      if (!weekIn.empty()) DateDays(event.Data, weekIn, event.Start);
      if (leaderboards > 0) AddLeaderboards(event.Data, leaderboards, i);
      events.push_back(event);
    }
  }
  return events;
}

std::vector<ScheduledEvent> LiveEventSchedule::Welcoming(const std::string& feature, int64_t returned) const {
  std::vector<ScheduledEvent> events;
  for (const Repeating& each : _events) {
    if (each.Welcomes != feature) continue;
    ScheduledEvent event = each.Event;
    event.TrackingId += "_" + CampaignOf(feature, returned);
    event.Start += returned;
    event.End += returned;
    event.Data = DataOf(each.Event, 0);
    events.push_back(event);
  }
  return events;
}

}  // namespace Backend
