// Who hears how long work takes: the platform's performance traces, also of the framework's, and the game's log.
#pragma once
#include <mutex>
#include <unordered_map>

#include "base/support/monotonic_time.h"
#include "net/monitoring/firebase_listener.h"
#include "net/monitoring/monitoring_service.h"

namespace Zal {

// Writes how long the game's own work took; the framework's would fill the log. Any thread.
class LoggingSpanListener : public Orvex::ISpanListener {
 public:
  void Start(const Orvex::ISpanReader& span) override;
  void Stop(const Orvex::ISpanReader& span) override;

 private:
  std::mutex _lock;
  std::unordered_map<int32_t, Orvex::MonotonicTime> _starts;  // by span id
};

class MonitoringListeners : public OrvexNet::IMonitoringConfiguration {
 public:
  explicit MonitoringListeners(Engine::Ptr<OrvexNet::IFirebaseTraceFactory> factory)
      : _factory(std::move(factory)) {}
  std::vector<Engine::Ptr<Orvex::ISpanListener>> MakeListeners() override;

 private:
  const Engine::Ptr<OrvexNet::IFirebaseTraceFactory> _factory;
};

}  // namespace Zal
