#include "base/liveops/glimra_event.h"

namespace Orvex {

namespace {

constexpr int64_t FIRST_VALID_TIMESTAMP = -62'135'596'800'000;
constexpr int64_t MAX_VALID_TIMESTAMP = 253'402'300'799'999;

DateTime ToInstant(int64_t milliseconds) {
  if (milliseconds < FIRST_VALID_TIMESTAMP || milliseconds > MAX_VALID_TIMESTAMP) {
    throw Engine::RangeError("The time is outside the calendar.");
  }
  return DateTime::FromUnixMilliseconds(milliseconds);
}

TimeSpan ToSpan(int64_t milliseconds) {
  if (milliseconds > INT64_MAX / 10'000 || milliseconds < INT64_MIN / 10'000) {
    throw Engine::RangeError("The length of time is too long.");
  }
  return TimeSpan::FromMilliseconds(milliseconds);
}

TimeSpan Between(int64_t start, int64_t end) {
  int64_t difference = 0;
  if (__builtin_sub_overflow(end, start, &difference))
    throw Engine::RangeError("The length of time is too long.");
  return ToSpan(difference);
}

}  // namespace

GlimraEvent::TimeTable::TimeTable(int64_t startMilliseconds, int64_t endMilliseconds,
                                  Engine::Ptr<IGlimraTimeProvider> timeProvider)
    : UtcBeginAt(ToInstant(startMilliseconds)),
      UtcEndAt(ToInstant(std::min(endMilliseconds, MAX_VALID_TIMESTAMP))),
      Duration(Between(startMilliseconds, endMilliseconds)),
      _timeProvider(std::move(timeProvider)) {}

TimeSpan GlimraEvent::TimeTable::Elapsed() const { return _timeProvider->GetCurrentTime() - UtcBeginAt; }

bool GlimraEvent::TimeTable::IsActive() const {
  const TimeSpan elapsed = Elapsed();
  return elapsed.Ticks >= 0 && (Duration.Ticks == 0 || elapsed < Duration);
}

TimeSpan GlimraEvent::TimeTable::BeginIn() const { return IsActive() ? TimeSpan() : -Elapsed(); }

std::optional<TimeSpan> GlimraEvent::TimeTable::EndIn() const {
  if (Duration.Ticks == 0) return std::nullopt;
  return std::max(Duration - Elapsed(), TimeSpan());
}

void GlimraEvent::SetTrackingInfo(const ScheduleTracking& tracking) {
  TrackingId = tracking.TrackingId;
  Revision = tracking.Revision;
  TemporalName = tracking.TemporalName;
}

void GlimraEvent::SetTimeTables(const ScheduleTimes& times,
                                const Engine::Ptr<IGlimraTimeProvider>& timeProvider) {
  Global = TimeTable(times.Start, times.End, timeProvider);
  const bool isAdjusted = times.AdjustedStart != 0 || times.AdjustedEnd != 0;
  Actual = isAdjusted ? TimeTable(times.AdjustedStart, times.AdjustedEnd, timeProvider) : Global;
  if (times.Acquired) Acquired = ToInstant(*times.Acquired);
  if (times.SpinUp) SpinUp = ToSpan(*times.SpinUp);
  if (times.Decay) Decay = ToSpan(*times.Decay);
}

}  // namespace Orvex
