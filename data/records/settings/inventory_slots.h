// What the player's inventory shows, slot by slot.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct InventoryItem : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_INV";

  bool IsGeneric = false;  // shown even when the player has none
  DataLink<ResourceTypeData> ItemData;

  void Describe(Fields& fields) override;
};
using InventoryItemDataWrapper = AuthoredObjectWrapper<InventoryItem>;

struct InventorySlots : Record {
  static constexpr std::string_view CONFIG_KEY = "INVS";

  std::vector<DataLink<InventoryItem>> ItemSlots;

  void Describe(Fields& fields) override;
};
using InventorySlotsDataWrapper = AuthoredObjectWrapper<InventorySlots>;

}  // namespace Zal
