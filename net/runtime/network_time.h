// The time of a backend, for everything that must not trust the device's clock. It is the last time that the
// backend told, moved on by the monotonic clock. Any thread.
#pragma once
#include <array>
#include <mutex>
#include <optional>

#include "base/support/monotonic_time.h"
#include "net/runtime/backend.h"

namespace OrvexNet {

class NetworkTime {
 public:
  // None until the backend has told its time.
  std::optional<Orvex::DateTime> Current() const;
  // In milliseconds since 1970; 0 while the time isn't known.
  int64_t CurrentUnixTimestamp() const;
  // The device's own time stands in for one that isn't known.
  Orvex::DateTime GetCurrentOrDefault() const;

  // Called by whoever asks the backend. None makes the time unknown again.
  void Update(std::optional<Orvex::DateTime> time);

 private:
  mutable std::mutex _lock;
  std::optional<Orvex::DateTime> _lastUpdatedServerTime;
  Orvex::MonotonicTime _lastUpdateTime;
};

class NetworkTimeProvider {
 public:
  NetworkTime& GetNetworkTime(Backend backend) { return _times.at(static_cast<size_t>(backend)); }

 private:
  std::array<NetworkTime, 3> _times;
};

}  // namespace OrvexNet
