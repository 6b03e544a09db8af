#include "map/tracker/eligibility_step.h"

#include <algorithm>

#include "commands/map/creature_tracker.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "map/habitats/bucket_manager.h"
#include "map/habitats/continental_creatures_manager.h"
#include "map/tracker/tracker_button.h"
#include "map/world/location_manager.h"
#include "session/player/player_save.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

void CreatureTrackerEligibilityState::Begin() {
  const Continent continent = ContinentalCreaturesManager::Instance().GetPlayerContinent();
  const auto isAbsent = [continent](const auto& slot) {
    const auto species = DataLink<CreatureStaticData>(slot.TrackedCreature).GetNoWarning();
    return species && BucketManager::Instance().GetCreatureMostActivePeriodInGeo(*species, continent) ==
                          TimePeriodInGeo::Undefined;
  };
  const bool isPlaceKnown =
      LocationManager::Instance().Origin() != OrvLatLng() && !RunningGame::Current().IsPlayedWithoutGps();
  const auto& slots = PlayerSave::Instance().Get<CreatureTrackerSave>().TrackerSlots;
  if (isPlaceKnown && TrackerButton::HasTracker() && std::ranges::any_of(slots, isAbsent))
    CallToActionHelper::DispatchCreatureTrackerCreatureRemoved();
  Done();
}

}  // namespace Zal
