// Reports what the sockets and the connections have counted, as one span per period. Without a listener there
// are no reports.
#pragma once
#include <atomic>
#include <vector>

#include "base/services/service_provider.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "net/monitoring/monitoring_service.h"
#include "net/transport/forward.h"

namespace OrvexNet {

class CounterMonitoring : public Orvex::IDisposable {
 public:
  ~CounterMonitoring() override { Dispose(); }
  void Dispose() override { _ending.Cancel(); }

 protected:
  struct Counter {
    const char* Name;
    std::atomic<int32_t>* Value;
  };
  // The owner keeps the counters alive. The interval is in seconds; 0 means no reports.
  CounterMonitoring(const Engine::Ptr<MonitoringService>& monitoring, const Engine::Ptr<SocketManager>& timer,
                    const char* spanName, int32_t interval, std::shared_ptr<void> owner,
                    std::vector<Counter> counters);

 private:
  static Engine::Task<> Report(Engine::Ptr<Orvex::ITracer> tracer, Engine::Ptr<SocketManager> timer,
                               const char* spanName, int32_t interval, std::shared_ptr<void> owner,
                               std::vector<Counter> counters, Engine::CancellationToken token);

  Engine::CancellationSource _ending;
};

class SocketMonitoring : public CounterMonitoring {
 public:
  SocketMonitoring(const Engine::Ptr<MonitoringService>& monitoring,
                   const Engine::Ptr<SocketManager>& sockets);
};

class ConnectionMonitoring : public CounterMonitoring {
 public:
  ConnectionMonitoring(const Engine::Ptr<MonitoringService>& monitoring,
                       const Engine::Ptr<SocketManager>& sockets,
                       const Engine::Ptr<ConnectionManager>& connections);
};

}  // namespace OrvexNet
