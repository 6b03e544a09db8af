// Knows what the player's inventory shows: the slots that the game's data has, in their order, where he has something
// of a resource or the slot is always there. Main thread only.
#pragma once
#include <vector>

#include "core/singleton/component_singleton.h"
#include "data/records/settings/inventory_slots.h"

namespace Zal {

class InventoryManager : public ComponentSingleton<InventoryManager> {
 public:
  using Items = std::vector<Ptr<InventoryItem>>;

  // EventDelegate::InventoryItemsUpdatedEvent tells when they, or their amounts, have changed.
  Items ShownItems() const;
  // Not while he flies the tutorial's drones; then he reads why.
  void OpenInventory();
  // From the main menu's first steps on.
  bool IsEnabled() const { return _isEnabled; }

 private:
  void OnCreated() override;
  // Each resource once.
  static Items AllItems();

  bool _isEnabled = false;
};

}  // namespace Zal
