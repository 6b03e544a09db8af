#include "features/inventory/inventory_manager.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/drone_configuration.h"
#include "data/records/resources/resource_type_data.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "features/inventory/popup_inventory.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void InventoryManager::OnCreated() {
  _listeners.Add(EventDelegate::OpenInventory, this, &InventoryManager::OpenInventory);
  _listeners.Add(EventDelegate::EnableInventory, [this](bool isThere) { _isEnabled = isThere; });
  // There is nothing to wait for: what it shows is known.
  _listeners.Add(EventDelegate::InitInventory, &EventDelegate::FireInventoryReceivedItems);
  _listeners.Add(EventDelegate::CurrenciesChanged,
                 [](const std::vector<int32_t>&) { EventDelegate::FireInventoryItemsUpdatedEvent(); });
}

InventoryManager::Items InventoryManager::AllItems() {
  Items items;
  const auto slots = GetConfiguration<InventorySlots>();
  if (!slots) return items;
  for (const DataLink<InventoryItem>& slot : slots->ItemSlots) {
    const Ptr<InventoryItem> item = slot.Get();
    const Ptr<ResourceTypeData> resource = item ? item->ItemData.Get() : nullptr;
    if (!resource) continue;
    const bool isThere = std::ranges::any_of(
        items, [&](const auto& other) { return other->ItemData.Get()->TypeId == resource->TypeId; });
    if (isThere) {
      LogWrapper::LogError(Orvex::Format("The inventory has two slots for resource {0}.", resource->TypeId));
    } else {
      items.push_back(item);
    }
  }
  return items;
}

InventoryManager::Items InventoryManager::ShownItems() const {
  Items items = AllItems();
  std::erase_if(items, [](const Ptr<InventoryItem>& item) {
    return !item->IsGeneric &&
           ResourceManager::Instance().GetCurrencyAmount(item->ItemData.Get()->TypeId) <= 0;
  });
  return items;
}

void InventoryManager::OpenInventory() {
  const auto drones = GetConfiguration<DroneConfigurationManager>();
  if (!drones || !drones->IsInUnlimitedDrone())
    return PopupManager::Instance().Show(PopupInventory::POPUP_ID);
  const int32_t count = drones->GetUnlimitedDroneCount();
  ToasterNotificationCenter::Instance().PostLocalizedText(
      Localize("IDS_RARITY_NOT_ALLOWED_IN_FTUE_DRONE", {count, PlayerSave::Instance().NbDroneEnd, count}));
}

}  // namespace Zal
