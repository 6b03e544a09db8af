#include "backend/framework/clock.h"

namespace Backend {

using Orvex::TimeSpan;

void Clock::After(TimeSpan time, Action action) {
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

// Only the latest wait counts.
void Clock::WaitForTheFirst() {
  if (_later.empty() || !Wait) return;
  Wait(std::max(_later.begin()->first - Now(), TimeSpan()), [this, wait = ++_waits] {
    if (wait == _waits) DoWhatIsDue();
  });
}

}  // namespace Backend
