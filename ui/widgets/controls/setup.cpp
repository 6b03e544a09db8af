#include "core/setup/setup.h"

#include "engine/scene/world.h"
#include "ui/widgets/controls/press_bounce.h"

namespace Zal {

const Setup CONTROLS([](Engine::World& world) {
  world.Get<PressBounces>();  // before the first template is built
});

}  // namespace Zal
