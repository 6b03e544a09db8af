#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/live_events/spawns/event_spawns.h"

namespace Zal {

const Setup EVENT_SPAWNS([](Engine::World& world) { DefineManager<EventSpawns>(world); });

}  // namespace Zal
