#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "creatures/roster/edit_wish.h"
#include "creatures/roster/recycling_info_controller.h"
#include "creatures/roster/refill_recycle_popup.h"
#include "creatures/roster/roster_screen.h"
#include "engine/scene/world.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup ROSTER([](Engine::World& world) {
  DefineScene<CollectibleTeamToggleController>(world, MainMenuSceneManager::ROSTER_SCENE_NAME);
  DefinePopup<RecyclingInfoController>(world);
  DefinePopup<RefillRecyclePopup>(world);
  world.Get<TeamEditWish>();
});

}  // namespace Zal
