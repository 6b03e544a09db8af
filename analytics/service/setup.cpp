#include "core/setup/setup.h"

#include "analytics/service/av2_analytics_service.h"
#include "analytics/service/player_state.h"
#include "commands/framework/define_command.h"
#include "net/services/stored_records.h"
#include "session/framework/login_gates.h"

namespace Zal {

const Setup ANALYTICS_SERVICE([](Engine::World& world) {
  DefineOwnFacts(world);
  world.Get<LoginGates>().AnalyticsSession = &AV2AnalyticsService::SessionId;
  DefineCommand<OrvexNet::OnlineStorageReadRequest>(world);
});

}  // namespace Zal
