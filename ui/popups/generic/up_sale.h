// What the player is offered when he can't pay for something.
#pragma once
#include "analytics/hub/tracking_words.h"
#include "core/params/parameter_key.h"
#include "data/forward.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

// For reports: where he was when he couldn't pay.
struct UpSaleOrigin {
  std::string Context = TrackingContextType::Misc;
  std::string SubContext = TrackingSubContextType::MissingData;
  // The popup in which he began, by its id, a constant, and what it sells. Both popups together are one choice, which is
  // reported once, under this name. Empty where he was offered nothing before.
  std::string_view Popup = {}, Kind = "regular_offer";
  Ptr<StoreItemObject> Item = {};
  // Where they aren't SubContext: that of this popup, and that of a further up-sale, when he can't pay for the pack either.
  std::string PopupSubContext = {}, NextSubContext = {};
};

struct UpSale {
  static constexpr const char* POPUP_ID = "PopupUpsale";
  // What the popup is told
  static constexpr Key<Ptr<ResourceTypeData>> RESOURCE = "resource_mising";
  static constexpr Key<int32_t> AMOUNT = "amount";  // how much of it
  static constexpr Key<UpSaleOrigin> ORIGIN = "original_offer";
  static constexpr Key<std::string> ITEM_GUID = "item_guid";  // this item, and no other; may be missing

  // Offers to buy what is missing: the smallest pack that brings it, or an item of the store that the caller names. Without
  // a store, the player is only told how much that is.
  static void Offer(const Ptr<ResourceTypeData>& resource, int64_t missing, const UpSaleOrigin& origin = {},
                    const std::string& itemGuid = "");
  // The same for one of the prices that the player can't pay, coins and gems first. Answers whether he can pay all.
  static bool CanPayOrOffer(const std::vector<Ptr<ResourceCost>>& costs, const UpSaleOrigin& origin = {});
};

}  // namespace Zal
