#include "core/setup/setup.h"

#include "map/habitats/bucket_manager.h"
#include "map/habitats/continental_creatures_manager.h"
#include "map/habitats/popup_scent_xray_info.h"
#include "session/player/game_answers.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup HABITATS([](Engine::World& world) {
  DefinePopup<PopupScentXRayInfo>(world);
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
