#include "core/setup/setup.h"

#include "map/world/map_parts.h"
#include "map/world/places/playable_location_manager.h"

namespace Zal {

const Setup MAP_PLACES([](Engine::World& world) { DefineMapPart<PlayableLocationManager>(world); });

}  // namespace Zal
