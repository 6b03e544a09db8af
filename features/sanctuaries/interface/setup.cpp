#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/sanctuaries/interface/sanctuary_ui_controller.h"

namespace Zal {

const Setup SANCTUARY_SCENES([](Engine::World& world) {
  DefineScene<SanctuaryUiController>(world, SanctuaryUiController::SCENE);
  DefineScene<SanctuarySceneController>(world, SanctuarySceneController::SCENE_NAME_DAYTIME);
  DefineScene<SanctuarySceneController>(world, SanctuarySceneController::SCENE_NAME_NIGHTTIME);
});

}  // namespace Zal
