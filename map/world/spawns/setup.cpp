#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "map/habitats/bucket_manager.h"
#include "map/habitats/continental_creatures_manager.h"
#include "map/scents/pheromone_manager.h"
#include "map/world/map_parts.h"
#include "map/world/spawns/radar_cell.h"
#include "map/world/spawns/radar_controller.h"
#include "map/world/spawns/required_dinos.h"
#include "session/player/game_answers.h"

namespace Zal {

const Setup MAP_SPAWNS([](Engine::World& world) {
  DefineManager<PheromoneManager>(world);
  world.Get<RadarCellMaker>().Make = &RadarCell::Create;
  DefineMapPart<RadarController>(world);
  DefineMapPart<RequiredDinos>(world);
  Answer<&RunningGame::MostActivePeriod>(
      [](const CreatureStaticData& species) -> std::optional<TimePeriodInGeo> {
        const Continent continent = ContinentalCreaturesManager::Instance().GetPlayerContinent();
        const TimePeriodInGeo period =
            BucketManager::Instance().GetCreatureMostActivePeriodInGeo(species, continent);
        if (period == TimePeriodInGeo::Undefined) return std::nullopt;
        return period;
      });
});

}  // namespace Zal
