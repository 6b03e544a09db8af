// How long to wait before a server is asked again that gave no good answer. A service goes by one of these policies.
#pragma once
#include <cstdint>

#include "base/values/units_of_time.h"

namespace Kestova {

class IBackOff {
 public:
  virtual ~IBackOff() = default;
  // The next pause, in milliseconds.
  virtual int64_t NextBackOff() = 0;
  // The server is well again.
  virtual void Reset() {}
};

class FixedBackOff : public IBackOff {
 public:
  explicit FixedBackOff(int64_t milliseconds) : _milliseconds(milliseconds) {}
  int64_t NextBackOff() override { return _milliseconds; }

 private:
  const int64_t _milliseconds;
};

// Each pause is longer than the last one, up to a limit. Chance shortens or lengthens it, so that those who were refused
// together don't all come back together.
class ExponentialBackOff : public IBackOff {
 public:
  struct Pauses {
    int64_t FirstMs = 10'000;
    int64_t LongestMs = 5 * Orvex::MS_PER_MINUTE;
    // By which part of itself a pause may be shorter or longer.
    double Spread = 0.5;
    double Growth = 2;
  };
  ExponentialBackOff() : ExponentialBackOff(Pauses()) {}
  explicit ExponentialBackOff(Pauses pauses) : _pauses(pauses), _next(double(pauses.FirstMs)) {}

  int64_t NextBackOff() override;
  void Reset() override { _next = double(_pauses.FirstMs); }

 private:
  const Pauses _pauses;
  double _next;
};

}  // namespace Kestova
