#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "map/drone/drone_music.h"
#include "map/drone/drone_scene.h"
#include "map/drone/drone_state.h"
#include "map/drone/drone_ui_controller.h"
#include "map/drone/interrupted_hunt.h"
#include "map/drone/isle_drone_ui_controller.h"
#include "session/start_up/bootstrap_modules.h"

namespace Zal {

const Setup DRONE_GAME([](Engine::World& world) {
  DefineStartUpModule<InterruptedHuntModule>(world);
  DefineGameState<Drone_State>(world, GameState::Drone);
  DefineGameState<Iot_Drone_State>(world, GameState::IotDrone);
  DefineScene<DroneScene, DroneMusic>(world, DroneScene::SCENE);
  DefineScene<DroneUiController>(world, DroneUiController::SCENE);
  DefineScene<IsleDroneScene, DroneMusic>(world, IsleDroneScene::SCENE);
  DefineScene<IsleDroneUiController>(world, IsleDroneUiController::SCENE);
});

}  // namespace Zal
