#include "core/setup/setup.h"

#include "map/world/map_parts.h"
#include "map/world/spawns/radar_cell.h"
#include "map/world/spawns/radar_controller.h"
#include "map/world/spawns/required_dinos.h"

namespace Zal {

const Setup MAP_SPAWNS([](Engine::World& world) {
  world.Get<RadarCellMaker>().Make = &RadarCell::Create;
  world.Get<RadarCellMaker>().SupplyDropsOfTown = &RadarCell::SupplyDropsOfTown;
  DefineMapPart<RadarController>(world);
  DefineMapPart<RequiredDinos>(world);
});

}  // namespace Zal
