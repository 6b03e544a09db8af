#include "core/setup/setup.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "core/setup/definitions.h"

namespace Zal {

const Setup ANALYTICS([](Engine::World& world) { DefineManager<FirebaseAnalyticsManager>(world); });

}  // namespace Zal
