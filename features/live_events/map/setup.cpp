#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/live_events/map/point_of_interest_event_manager.h"

namespace Zal {

const Setup POINTS_OF_INTEREST([](Engine::World& world) {
  DefineManager<PointOfInterestEventManager>(world);
});

}  // namespace Zal
