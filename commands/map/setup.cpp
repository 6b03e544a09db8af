#include "core/setup/setup.h"

#include "commands/map/geo_interface_manager.h"

namespace Zal {

const Setup MAP_COMMANDS([](Engine::World& world) { DefineCommands<GeoInterfaceManager>(world); });

}  // namespace Zal
