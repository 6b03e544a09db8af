#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/battle_tab/battle_mode_menu_controller.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup BATTLE_TAB([](Engine::World& world) {
  DefineScene<BattleModeMenuController>(world, MainMenuSceneManager::BATTLE_SCENE_NAME);
  DefinePopup<PopupInfo>(world, BrawlCrestHudController::CREST_INFO_POPUP_ID);
});

}  // namespace Zal
