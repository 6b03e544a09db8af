#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "events/reward_events.h"
#include "features/inventory/inventory_manager.h"
#include "features/inventory/popup_inventory.h"
#include "features/inventory/resource_popups.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup INVENTORY([](Engine::World& world) {
  DefineManager<InventoryManager>(world);
  DefinePopup<PopupInventory>(world);
  DefinePopup<PopupGenericDnaInventoryInfo>(world);
  DefinePopup<PopupGenericDnaInventoryInfo>(world, PopupGenericDnaInventoryInfo::POPUP_ID_COLLECT_FAILURE);
  DefinePopup<PopupIOTTicketCollectFailure>(world);
  DefineMapButton(world, MapButtonPlace::Inventory,
                  {.TextKey = "IDS_INVENTORY", .Open = &EventDelegate::FireOpenInventory, .IsThere = [] {
                     return InventoryManager::Instance().IsEnabled();
                   }});
});

}  // namespace Zal
