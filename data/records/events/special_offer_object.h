// A special offer, as live events bring it to the store.
#pragma once
#include <optional>

#include "base/liveops/glimra_event.h"
#include "data/records/events/big_offer_layout.h"
#include "data/records/store/store_config.h"

namespace Zal {

class StoreItemObject;

struct SpecialOfferObject : Orvex::GlimraObject {
  bool IsBigOffer = false;     // a banner instead of a card
  int32_t Priority = 999'999;  // lower ones are shown first
  int32_t LimitedQuantity = 0;
  int32_t BonusPercentage = 0;
  int32_t DiscountPercentage = 0;
  StoreFront StoreFrontType = StoreFront::Base;
  std::vector<std::string> StoreSectionIdList;
  std::string TimerPreTextLoc;  // these three are localisation keys
  std::string TitleLoc;
  std::string InfoLoc;
  std::string ImageCdnPath;
  Ptr<BigOfferLayoutObject> BigOfferLayout;  // the picture of a big one that has no image of its own
  Ptr<StoreItemObject> ItemToSell;
  Ptr<StoreItemObject> ItemToReplace;  // the store's item that makes way; may be missing

  // Gives its items the ids by which they are bought: the offer is known by its event's, the other one by that of
  // the authored item. To be done before anything else.
  void SetItemIds(const std::string& trackingId);
  // Says in the log all that is wrong with it.
  bool IsValid(const std::string& errorPrefix) const;
  bool IsLimited() const { return LimitedQuantity >= 1; }
  // By how often the player has bought it; none without a limit.
  std::optional<int64_t> PurchasesLeft(const std::string& trackingId) const;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
