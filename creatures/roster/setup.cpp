#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "creatures/roster/roster_screen.h"
#include "ui/main_menu/main_menu_scene_manager.h"

namespace Zal {

const Setup ROSTER([](Engine::World& world) {
  DefineScene<CollectibleTeamToggleController>(world, MainMenuSceneManager::ROSTER_SCENE_NAME);
});

}  // namespace Zal
