/*
 * Stores the requested shop category before raising ScrollShop, so listeners that read it see the
 * new one.
 */
#include "events/shell_events.h"

namespace Zal::EventDelegate {

constinit ShopCategory RequestedShopCategory{};

void OnScrollShop(ShopCategory category) {
  RequestedShopCategory = category;
  ScrollShop.Raise(category);
}

}  // namespace Zal::EventDelegate
