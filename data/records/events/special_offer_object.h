// A special offer, as live events bring it to the store.
#pragma once
#include "base/liveops/glimra_event.h"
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
  Ptr<StoreItemObject> ItemToSell;
  Ptr<StoreItemObject> ItemToReplace;  // the store's item that makes way; may be missing

  void Describe(Fields& fields) override;
};

}  // namespace Zal
