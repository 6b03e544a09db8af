#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/battle_tab/battle_mode_menu_controller.h"
#include "ui/main_menu/main_menu_scene_manager.h"

namespace Zal {

const Setup BATTLE_TAB([](Engine::World& world) {
  DefineScene<BattleModeMenuController>(world, MainMenuSceneManager::BATTLE_SCENE_NAME);
});

}  // namespace Zal
