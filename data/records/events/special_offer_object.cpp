#include "data/records/events/special_offer_object.h"

#include "data/records/store/store_item_object.h"

namespace Zal {

void SpecialOfferObject::Describe(Fields& fields) {
  fields("bo", IsBigOffer);
  fields("p", Priority);
  fields("lq", LimitedQuantity);
  fields("bp", BonusPercentage);
  fields("dp", DiscountPercentage);
  fields("sf", StoreFrontType);
  fields("ssi", StoreSectionIdList);
  fields("tpt", TimerPreTextLoc);
  fields("tl", TitleLoc);
  fields("il", InfoLoc);
  fields("img", ImageCdnPath);
  fields("its", ItemToSell);
  fields("itr", ItemToReplace);
}

}  // namespace Zal
