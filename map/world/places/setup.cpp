#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "map/world/map_parts.h"
#include "map/world/places/place_reports.h"
#include "map/world/places/playable_location_manager.h"
#include "map/world/places/playable_location_provider.h"
#include "session/player/game_answers.h"

namespace Zal {

const Setup MAP_PLACES([](Engine::World& world) {
  DefineManager<PlaceReports>(world);
  DefineMapPart<PlayableLocationManager>(world);
  Answer<&RunningGame::ResetPlayableLocations>([] { PlayableLocationProvider::ForgetPlaces(); });
  // Places of the other provider come in smaller cells.
  Answer<&RunningGame::LongRangeCellLevel>([] { return PlayableLocationProvider::UseMapbox() ? 13 : 15; });
});

}  // namespace Zal
