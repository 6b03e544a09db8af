// How long the game server takes to answer: the mean of its latest answers.
#pragma once
#include <deque>
#include <optional>

#include "base/values/time.h"

namespace Zal {

class NetworkProfiler {
 public:
  void AddData(Orvex::TimeSpan elapsed) {
    _sampling.push_back(elapsed.TotalMilliseconds());
    if (_sampling.size() > SAMPLING_SIZE) _sampling.pop_front();
  }
  // In milliseconds; none before the first answer.
  std::optional<double> Latency() const {
    if (_sampling.empty()) return std::nullopt;
    double sum = 0;
    for (const double milliseconds : _sampling) sum += milliseconds;
    return sum / double(_sampling.size());
  }

 private:
  static constexpr size_t SAMPLING_SIZE = 10;
  std::deque<double> _sampling;
};

}  // namespace Zal
