#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/navigation/navigation_controller.h"

namespace Zal {

const Setup NAVIGATION([](Engine::World& world) { DefineManager<NavigationController>(world); });

}  // namespace Zal
