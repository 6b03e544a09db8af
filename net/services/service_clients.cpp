#include "net/services/service_clients.h"

#include "net/services/live_events.h"

namespace OrvexNet {

FrameworkModule ServiceClients() {
  return {{Orvex::Service<ActiveEventFetcher, IGameServer, Orvex::IGlimraTimeProvider>().AsItself()}, {}};
}

}  // namespace OrvexNet
