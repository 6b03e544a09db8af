// Tells analytics how the player answered a popup that offered him something of the store: he left, or tried to buy it.
//
//   const OfferedChoice choice = {.Popup = POPUP_ID, .Item = item->Object, .Origin = origin};
//   ReportChoice(choice);                       // he left
//   BuyOffered(choice).Forget();                // he buys it, and what comes of that is told, too
#pragma once
#include <optional>
#include <string_view>

#include "store/purchases/purchase.h"
#include "store/purchases/purchase_errors.h"

namespace Zal {

struct OfferedChoice {
  std::string_view Popup;  // its id, a constant
  std::string_view Kind = "regular_offer";
  Ptr<StoreItemObject> Item = {};
  PurchaseOrigin Origin = {};
  // What he buys in place of the item: a pack of what he lacks for it.
  Ptr<StoreItemObject> Pack = {};
  // How the purchase is called, when that isn't where he was offered it.
  std::optional<PurchaseOrigin> PurchasedFrom = {};
  // Where he is offered what he lacks, when that isn't where he is now.
  std::string UpSaleSubContext = {};

  const Ptr<StoreItemObject>& Bought() const { return Pack ? Pack : Item; }
  const PurchaseOrigin& BoughtFrom() const { return PurchasedFrom ? *PurchasedFrom : Origin; }
};

// With the payment by which he has bought it, or why that came to nothing, or neither.
void ReportChoice(const OfferedChoice& choice, std::optional<ErrorStore> outcome = {},
                  const std::string& payment = "", const Ptr<IPurchaseError>& failure = nullptr);
Engine::Task<ErrorStore> BuyOffered(OfferedChoice choice);

}  // namespace Zal
