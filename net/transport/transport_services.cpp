/*
 * Registers the transport classes as services, with the types that their constructors take and the
 * types by which others ask for them.
 */
#include "net/transport/transport_services.h"

#include "net/runtime/network_information.h"
#include "net/transport/connection_manager.h"
#include "net/transport/connectivity.h"
#include "net/transport/debug_event_mediator.h"
#include "net/transport/dns_resolver.h"
#include "net/transport/socket_scheduler.h"
#include "net/transport/web_socket.h"

namespace OrvexNet {

using Orvex::OptionalService;
using Orvex::Service;

// The types after the first follow the order of the constructor's parameters, as WebSocketProtocol
// shows. The user agent provider is optional: without one, the handshake adds no such header of
// its own.
FrameworkModule TransportServices() {
  return {{Service<SocketScheduler>().As<SocketScheduler>(),
           Service<SocketManager, SocketScheduler>().As<SocketManager>(),
           Service<DnsResolver>().As<IDnsResolver>(),
           Service<ConnectionManager, IDnsResolver, SocketManager, NetworkInformation>()
               .As<IConnectionManager>()
               .As<ConnectionManager>(),
           Service<Connectivity>().As<Connectivity>(), Service<DebugEventMediator>().As<DebugEventMediator>(),
           Service<WebSocketProtocol, IConnectionManager, SocketManager, DebugEventMediator,
                   OptionalService<IUserAgentProvider>>()
               .As<WebSocketProtocol>()}};
}

}  // namespace OrvexNet
