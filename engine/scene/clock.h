// The world's time. It moves only when a frame begins, so that a test steps it by hand.
#pragma once
#include <cstdint>

namespace Engine {

class Clock {
 public:
  // Seconds since the world began, at the game's speed (Scale) and in real time.
  double Time() const { return _time; }
  double UnscaledTime() const { return _unscaledTime; }
  // The length of the present frame.
  float Delta() const { return _delta; }
  float UnscaledDelta() const { return _unscaledDelta; }
  uint64_t Frame() const { return _frame; }

  float Scale = 1;
  float FixedDelta = 0.02f;

  // The date, as milliseconds since 1970 began in universal time. It starts as the machine's and then follows
  // the frames; SetDate moves it.
  int64_t UnixMilliseconds() const { return _startDate + static_cast<int64_t>(_unscaledTime * 1000); }
  void SetDate(int64_t unixMilliseconds) { _startDate += unixMilliseconds - UnixMilliseconds(); }

 private:
  friend class World;
  Clock();
  void Advance(float seconds) {
    _frame++;
    _unscaledDelta = seconds;
    _delta = seconds * Scale;
    _time += _delta;
    _unscaledTime += _unscaledDelta;
  }

  double _time = 0, _unscaledTime = 0;
  float _delta = 0, _unscaledDelta = 0;
  uint64_t _frame = 0;
  int64_t _startDate;
};

}  // namespace Engine
