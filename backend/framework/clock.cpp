#include "backend/framework/clock.h"

#include <algorithm>

namespace Backend {

using Orvex::TimeSpan;

void Clock::After(TimeSpan time, Action action) {
  FollowDate();
  const auto place = _later.emplace(Now() + time, std::move(action));
  if (place == _later.begin()) WaitForTheFirst();
}

void Clock::Advance(TimeSpan time) {
  _ahead = _ahead + time;
  DoWhatIsDue();
}

// What an action plans in turn waits for its own time.
void Clock::DoWhatIsDue() {
  const Orvex::DateTime now = Now();
  while (!_later.empty() && _later.begin()->first <= now) {
    const Action action = std::move(_later.extract(_later.begin()).mapped());
    Run(action);
  }
  WaitForTheFirst();
}

// When a clock that was ahead is put right, what was planned by it comes as much earlier.
void Clock::FollowDate() {
  const Orvex::DateTime before = std::exchange(_lastSeen, Now());
  const TimeSpan back = before - _lastSeen;
  if (back <= TimeSpan()) return;
  std::multimap<Orvex::DateTime, Action> planned;
  for (auto& [time, action] : _later) planned.emplace(time - back, std::move(action));
  _later = std::move(planned);
}

// Only the latest wait counts. It is a short one: while the computer sleeps, the date moves on, and waits don't.
void Clock::WaitForTheFirst() {
  if (_later.empty() || !Wait) return;
  const TimeSpan rest = _later.begin()->first - Now();
  Wait(std::clamp(rest, TimeSpan(), TimeSpan::FromSeconds(1)), [this, wait = ++_waits] {
    if (wait != _waits) return;
    FollowDate();
    DoWhatIsDue();
  });
}

}  // namespace Backend
