#include "core/setup/setup.h"

#include "engine/scene/template.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/objects/sd_focus_controller.h"

namespace Zal {

const Setup MAP_OBJECTS([](Engine::World& world) {
  auto& templates = world.Get<Engine::Templates>();
  templates.Define<SDController>("SupplyDrop");
  templates.Define<SDFocusController>(SDFocusController::TEMPLATE);
});

}  // namespace Zal
