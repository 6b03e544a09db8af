#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/back_button/escape_controller.h"

namespace Zal {

const Setup BACK_BUTTON([](Engine::World& world) {
  DefineManager<EscapeController>(world);
  DefineScene<>(world, EscapeController::QUITTING_SCENE);
});

}  // namespace Zal
