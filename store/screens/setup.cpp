#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "store/screens/free_item_notifier.h"
#include "store/screens/popup_up_sale.h"
#include "store/screens/store_grid_section.h"
#include "store/screens/store_ui_controller.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup STORE_SCREENS([](Engine::World& world) {
  DefineScene<StoreUiController>(world, MainMenuSceneManager::SHOP_SCENE_NAME);
  DefineManager<FreeItemNotifier>(world);
  DefineManager<WayToStoreItem>(world);
  DefineStoreSection<StoreGridSection>(world, StoreSectionType::Grid);
  DefinePopup<PopupUpSale>(world);
  DefinePopup<PopupNoUpsaleAvailable>(world);
});

}  // namespace Zal
