#include "core/setup/setup.h"

#include "analytics/hub/properties.h"
#include "core/setup/definitions.h"
#include "events/reward_events.h"
#include "features/inventory/inventory_manager.h"
#include "features/inventory/popup_inventory.h"
#include "features/inventory/resource_popups.h"
#include "session/start_up/bootstrap_modules.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

// There is nothing to fetch: the slots come with the game's data. It tells analytics how far the start has come.
class InventoryBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit InventoryBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Inventory") {}

 private:
  void OnEnter() override {
    _owner.LogBootstrapStepsEvent("bootstrap_inventory_start", NOT_AVAILABLE);
    Done();
  }
};

}  // namespace

const Setup INVENTORY([](Engine::World& world) {
  DefineManager<InventoryManager>(world);
  DefineStartUpModule<InventoryBootstrapModule>(world);
  DefinePopup<PopupInventory>(world);
  DefinePopup<PopupGenericDnaInventoryInfo>(world);
  DefinePopup<PopupGenericDnaInventoryInfo>(world, PopupGenericDnaInventoryInfo::POPUP_ID_COLLECT_FAILURE);
  DefinePopup<PopupIOTTicketCollectFailure>(world);
  DefineMapButton(world, MapButtonPlace::Inventory,
                  {.TextKey = "IDS_INVENTORY", .Open = &EventDelegate::FireOpenInventory, .IsThere = [] {
                     return InventoryManager::IsValid() && InventoryManager::Instance().IsEnabled();
                   }});
});

}  // namespace Zal
