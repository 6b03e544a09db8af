#include "core/setup/setup.h"

#include "map/world/spawns/bucket_manager.h"
#include "map/world/spawns/continental_creatures_manager.h"
#include "session/player/game_answers.h"

namespace Zal {

const Setup MAP_SPAWNS([](Engine::World&) {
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
