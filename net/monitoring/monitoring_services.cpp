/*
 * Registers the monitoring of sockets, connections, HTTP exchanges and game server requests as one
 * module, where each service is listed with the types its constructor is given.
 */
#include "net/monitoring/monitoring_services.h"

#include "net/monitoring/counter_monitoring.h"
#include "net/monitoring/firebase_listener.h"
#include "net/monitoring/http_monitoring.h"
#include "net/monitoring/sfc_monitoring.h"
#include "net/runtime/configuration.h"
#include "net/transport/connection_manager.h"

namespace OrvexNet {

using Orvex::OptionalService;
using Orvex::Service;

FrameworkModule MonitoringServices() {
  // The listening configuration is optional: without one the service can still be made, and it
  // reports that nothing is observed.
  return {{Service<MonitoringService, Configuration, OptionalService<IMonitoringConfiguration>>()
               .As<MonitoringService>()
               .As<Orvex::ITracerProvider>(),
           Service<NoOpTraceFactory>().As<IFirebaseTraceFactory>(),
           Service<SocketMonitoring, MonitoringService, SocketManager>(),
           Service<ConnectionMonitoring, MonitoringService, SocketManager, ConnectionManager>(),
           Service<HttpProtocolMonitoring, DebugEventMediator, MonitoringService>(),
           Service<SfcMonitoring, DebugEventMediator, MonitoringService>()}};
}

}  // namespace OrvexNet
