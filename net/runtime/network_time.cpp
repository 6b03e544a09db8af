#include "net/runtime/network_time.h"

namespace OrvexNet {

std::optional<Orvex::DateTime> NetworkTime::Current() const {
  const std::lock_guard lock(_lock);
  if (!_lastUpdatedServerTime) return std::nullopt;
  return *_lastUpdatedServerTime + (Orvex::MonotonicTime::NowWithSleep() - _lastUpdateTime);
}

int64_t NetworkTime::CurrentUnixTimestamp() const {
  const std::optional<Orvex::DateTime> current = Current();
  return current ? current->ToUnixMilliseconds() : 0;
}

Orvex::DateTime NetworkTime::GetCurrentOrDefault() const {
  return Current().value_or(Orvex::DateTime::UtcNow());
}

void NetworkTime::Update(std::optional<Orvex::DateTime> time) {
  const std::lock_guard lock(_lock);
  _lastUpdatedServerTime = time;
  _lastUpdateTime = Orvex::MonotonicTime::NowWithSleep();
}

}  // namespace OrvexNet
