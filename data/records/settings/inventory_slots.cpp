/*
 * Ties inventory items and the list of slots, which links to items, to their data keys.
 */
#include "data/records/settings/inventory_slots.h"

namespace Zal {

void InventoryItem::Describe(Fields& fields) {
  fields("igc", IsGeneric);
  fields("ivi", ItemData);
}

void InventorySlots::Describe(Fields& fields) { fields("iss", ItemSlots); }

}  // namespace Zal
