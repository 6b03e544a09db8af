// The server's time, which is the machine's until a test moves it, and what is to happen later. Belongs to
// the server's thread.
//
//   world.Clock.After(Orvex::TimeSpan::FromMinutes(2), [&world, lobby] { Close(world, lobby); });
#pragma once
#include <functional>
#include <map>

#include "base/values/time.h"

namespace Backend {

class Clock {
 public:
  using Action = std::function<void()>;

  Orvex::DateTime Now() const { return Orvex::DateTime::UtcNow() + _ahead; }
  // In milliseconds since 1970, as state and messages count.
  int64_t Time() const { return Now().ToUnixMilliseconds(); }

  // The end of the server forgets it: what must happen all the same is worked out of times in the state, when
  // somebody asks.
  void After(Orvex::TimeSpan time, Action action);
  // Does what has become due, in the order of time.
  void Advance(Orvex::TimeSpan time);

  // Whoever runs the clock: does something after a time of the machine. Without one, only Advance does what
  // is due.
  std::function<void(Orvex::TimeSpan, Action)> Wait;
  // How an action is run.
  std::function<void(const Action&)> Run = [](const Action& action) { action(); };

 private:
  void DoWhatIsDue();
  void FollowDate();
  void WaitForTheFirst();

  Orvex::TimeSpan _ahead;
  Orvex::DateTime _lastSeen;
  int64_t _waits = 0;
  std::multimap<Orvex::DateTime, Action> _later;
};

}  // namespace Backend
