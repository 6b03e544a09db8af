#include "core/setup/setup.h"

#include "analytics/map/map_reports.h"
#include "core/setup/definitions.h"

namespace Zal {

const Setup MAP_REPORTS([](Engine::World& world) {
  DefineManager<MapReports>(world);
  DefineDroneRounds(world);
});

}  // namespace Zal
