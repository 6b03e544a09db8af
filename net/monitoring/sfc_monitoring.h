// Times each request to the game server, from encoding it to having decoded its response, as the bus of debug
// events reports it. Works on background threads.
#pragma once
#include "net/monitoring/monitoring_service.h"
#include "net/transport/debug_event_mediator.h"

namespace OrvexNet {

class SfcMonitoring : public Orvex::IDisposable {
 public:
  SfcMonitoring(Engine::Ptr<DebugEventMediator> mediator, const Engine::Ptr<MonitoringService>& monitoring);
  ~SfcMonitoring() override { Dispose(); }
  // The spans of requests without a response are cancelled.
  void Dispose() override;

 private:
  struct Sessions;
  const Engine::Ptr<DebugEventMediator> _mediator;
  const Engine::Ptr<Sessions> _sessions;
  const DebugEventMediator::Handler _handler;
};

}  // namespace OrvexNet
