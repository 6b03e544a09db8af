// The base of all live events: what the backend schedules, with the time in which it runs.
#pragma once
#include <optional>
#include <string>

#include "base/values/time.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"

namespace Orvex {

// The clock of live events.
class IGlimraTimeProvider {
 public:
  virtual ~IGlimraTimeProvider() = default;
  // In universal time.
  virtual DateTime GetCurrentTime() const = 0;
};

// The base of the objects within live events.
class GlimraObject : public Engine::Object {};

// One scheduled event as the backend sends it. Times are Unix times in milliseconds. There are adjusted ones unless both are 0.
struct ScheduleTimes {
  int64_t Start = 0;
  int64_t End = 0;
  int64_t AdjustedStart = 0;
  int64_t AdjustedEnd = 0;
  std::optional<int64_t> Acquired;
  std::optional<int64_t> SpinUp;  // these two are lengths
  std::optional<int64_t> Decay;
};
struct ScheduleTracking {
  std::string TrackingId;
  int64_t Revision = 0;
  std::string TemporalName;
};

class GlimraEvent : public Engine::Object {
 public:
  // A window of time. Each question reads the clock anew.
  class TimeTable {
   public:
    TimeTable() = default;
    // Throws RangeError for times that no calendar has, but for an end that is too late: UtcEndAt is the last moment then.
    TimeTable(int64_t startMilliseconds, int64_t endMilliseconds,
              Engine::Ptr<IGlimraTimeProvider> timeProvider);

    bool IsActive() const;
    // Negative before the beginning.
    TimeSpan Elapsed() const;
    // Zero while the window is active; negative when it is over.
    TimeSpan BeginIn() const;
    // Zero when the window is over; none when it never ends.
    std::optional<TimeSpan> EndIn() const;

    DateTime UtcBeginAt;
    DateTime UtcEndAt;
    TimeSpan Duration;  // zero: without end

   private:
    Engine::Ptr<IGlimraTimeProvider> _timeProvider;
  };

  // What the event is, and what is wrong with it or nothing, for tools that show events.
  virtual std::string GetDescription() const { return ""; }
  virtual std::string Validate() const { return ""; }

  void SetTrackingInfo(const ScheduleTracking& tracking);
  void SetTimeTables(const ScheduleTimes& times, const Engine::Ptr<IGlimraTimeProvider>& timeProvider);

  std::string Name;
  TimeTable Global;
  TimeTable Actual;  // the one to go by: it may be adjusted for this player
  std::optional<DateTime> Acquired;
  std::optional<TimeSpan> SpinUp;
  std::optional<TimeSpan> Decay;
  std::string TrackingId;
  int64_t Revision = 0;
  std::string TemporalName;
};

}  // namespace Orvex
