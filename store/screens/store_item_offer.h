// What follows when the player taps something that is sold: he looks at it, with its price, and buys it, or is offered what
// he lacks for it.
//
//   StoreItemOffer::Open(item, {.SubContext = section.AnalyticSubContext});
//   StoreItemOffer::Confirm({.Popup = POPUP_ID, .Item = product});
#pragma once
#include "store/catalogue/store_item.h"
#include "store/purchases/offered_choice.h"

namespace Zal {

struct StoreItemOffer {
  // Presents are given at once.
  static void Open(const Ptr<StoreItem>& item, const PurchaseOrigin& origin = {});
  // Who opens a popup of his own for an item says so: analytics hear of it, and offers that fit go by it.
  static void TellInspected(const StoreItem& item, const PurchaseOrigin& origin = {});
  // He has looked at it in a popup, and wants it.
  static void Confirm(const OfferedChoice& choice);
};

}  // namespace Zal
