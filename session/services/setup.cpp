#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "session/services/facebook_connectivity_manager.h"
#include "session/services/kill_switch_manager.h"

namespace Zal {

const Setup SESSION_SERVICES([](Engine::World& world) {
  DefineManager<KillSwitchManager>(world);
  DefineManager<FacebookConnectivityManager>(world);
});

}  // namespace Zal
