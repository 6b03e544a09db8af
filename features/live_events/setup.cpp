#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/live_events/glimra_event_manager.h"
#include "features/live_events/radar_event_manager.h"

namespace Zal {

const Setup LIVE_EVENTS([](Engine::World& world) {
  DefineManager<GlimraEventManager>(world);
  DefineManager<RadarEventManager>(world);
});

}  // namespace Zal
