// Times each HTTP exchange that is reported on the bus of debug events.
#pragma once
#include <mutex>
#include <unordered_map>

#include "net/monitoring/monitoring_service.h"
#include "net/monitoring/spans.h"
#include "net/transport/debug_event_mediator.h"

namespace OrvexNet {

class HttpProtocolMonitoring : public Orvex::IDisposable {
 public:
  HttpProtocolMonitoring(Engine::Ptr<DebugEventMediator> mediator,
                         const Engine::Ptr<MonitoringService>& monitoring);
  ~HttpProtocolMonitoring() override { Dispose(); }
  void Dispose() override;

 private:
  struct Exchanges;
  const Engine::Ptr<DebugEventMediator> _mediator;
  const Engine::Ptr<Exchanges> _exchanges;
  const DebugEventMediator::Handler _handler;
};

}  // namespace OrvexNet
