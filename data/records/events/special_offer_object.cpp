#include "data/records/events/special_offer_object.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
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
  fields("bol", BigOfferLayout);
  fields("its", ItemToSell);
  fields("itr", ItemToReplace);
}

void SpecialOfferObject::SetItemIds(const std::string& trackingId) {
  if (ItemToSell) ItemToSell->ItemGUID = trackingId;
  if (!ItemToReplace) return;
  const std::string guid = StoreItemData::FindGuid(ItemToReplace->ItemId);
  ItemToReplace->ItemGUID = guid.empty() ? ItemToReplace->ItemId : guid;
  if (const auto authored = StoreItemObject::Find(guid)) ItemToReplace->Icon = authored->Icon;
}

bool SpecialOfferObject::IsValid(const std::string& errorPrefix) const {
  bool isValid = true;
  const auto fail = [&](const char* problem) {
    LogWrapper::LogError(errorPrefix + problem);
    isValid = false;
  };
  if (std::ranges::all_of(StoreSectionIdList, &std::string::empty))
    fail(" does not have a any valid shop sections, ignoring it.");
  if (!ItemToSell) {
    fail(" does not have an ItemToSell, ignoring it.");
  } else {
    isValid = ItemToSell->IsValid(errorPrefix) && isValid;
  }
  if (ItemToReplace) isValid = ItemToReplace->IsValid(errorPrefix) && isValid;
  return isValid;
}

std::optional<int64_t> SpecialOfferObject::PurchasesLeft(const std::string& trackingId) const {
  if (!IsLimited()) return std::nullopt;
  const int64_t bought = RunningGame::Current().SpecialOfferPurchases(trackingId);
  return std::max<int64_t>(0, LimitedQuantity - bought);
}

}  // namespace Zal
