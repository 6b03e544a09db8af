#include "data/records/store/store_item_object.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/single_rewards.h"

namespace Zal {
namespace {

const LogLayer& ItemLogger() {
  static const LogLayer& logger = LogHandler::GetLogger("ZAL.Data.Store.ItemObject");
  return logger;
}

const LogLayer& AdLogger() {
  static const LogLayer& logger = LogHandler::GetLogger("ZAL.Data.Store.AdPlacementObject");
  return logger;
}

}  // namespace

void AdPlacementStoreObject::Describe(Fields& fields) {
  fields("iapi", IsAdPlacementItem);
  fields("apn", AdPlacementName);
  fields("apk", AdPlacementKey);
  fields("apbr", AdPlacementBonusReward);
  fields("fbsi", FallbackStoreItem);
}

void StoreItemObject::Describe(Fields& fields) {
  fields("iid", ItemId);
  fields("name", NameLoc);
  fields("iconn", IconCdnPath);
  fields("slvl", ShowItemLevel);
  fields("fcuo", ForPlayerLevelUpConditionalUpsellOffer);
  fields("vis", Visibility);
  fields("subit", TemplateType);
  fields("subt", Subscription);
  fields("cost", ItemCost);
  fields("prtosl", PriceToSlash);
  fields("prd", ItemProduct);
  fields("apsd", AdStoreObject);
}

// Advertisements

bool AdPlacementStoreObject::IsValid(const std::string& errorPrefix) const {
  if (!IsAdPlacementItem) {
    AdLogger().LogError(errorPrefix + " is not an AdPlacementItem");
  } else if (AdPlacementName.empty() || AdPlacementKey.empty()) {
    AdLogger().LogError(errorPrefix + " is missing fields");
  } else {
    return true;
  }
  return false;
}

Ptr<AdPlacementStoreObject> AdPlacementStoreObject::ConvertToAdPlacementStoreObject(
    const Ptr<AdPlacementStoreData>& data) {
  if (!data) {
    AdLogger().LogWarning("ConvertToAdPlacementStoreObject - AdStoreData is null");
    return nullptr;
  }
  auto object = New<AdPlacementStoreObject>();
  object->IsAdPlacementItem = data->IsAdPlacementItem;
  object->AdPlacementName = data->AdPlacementName;
  object->AdPlacementKey = data->AdPlacementKey;
  object->AdPlacementBonusReward =
      ProductObject::ConvertProductDataToProductObject(data->AdPlacementBonusReward);
  object->FallbackStoreItem = data->FallbackStoreItem;
  return object;
}

// Items

bool StoreItemObject::IsValid(const std::string& errorPrefix) const {
  bool isValid = true;
  const auto fail = [&](const char* problem) {
    ItemLogger().LogError(errorPrefix + problem);
    isValid = false;
  };
  if (ItemId.empty()) fail(" doesn't contain an ItemId.");
  if (ItemGUID.empty()) fail(" has an invalid ItemGUID.");
  if (ItemCost) {
    isValid = (ItemCost->IsValid(errorPrefix) || IsFree(TemplateType)) && isValid;
  } else if (!IsFree(TemplateType)) {
    fail(" has a missing ItemCost.");
  }
  if (PriceToSlash) isValid = PriceToSlash->IsValid(errorPrefix) && isValid;
  if (ItemProduct) {
    isValid = ItemProduct->IsValid(errorPrefix) && isValid;
  } else {
    fail(" has a missing ItemProduct.");
  }
  return isValid;
}

bool StoreItemObject::IsWelcomeBackOffer() const {
  return TemplateType == StoreItemTemplateType::WelcomeBackExclusiveOffer ||
         TemplateType == StoreItemTemplateType::WelcomeBackFreeOffer;
}

Colour StoreItemObject::GetResourceColor(const Ptr<ProductObject>& product) {
  const bool isResource = product && product->ResourceProduct;
  return GetCurrencyColor(isResource ? product->ResourceProduct->ResourceTypeData.GetNoWarning() : nullptr);
}

namespace {

Ptr<RewardData> RewardOf(const Ptr<StoreItemObject>& item) {
  const bool isReward = item && item->ItemProduct && item->ItemProduct->RewardProduct;
  return isReward ? item->ItemProduct->RewardProduct->RewardData.GetNoWarning() : nullptr;
}

}  // namespace

Ptr<RewardCollectibleData> StoreItemObject::GetCollectibleItem(const Ptr<StoreItemObject>& item) {
  return RewardOf(item).As<RewardCollectibleData>();
}

bool StoreItemObject::ContainsAllOwnedCollectibles(const Ptr<StoreItemObject>& item) {
  const Ptr<RewardData> reward = RewardOf(item);
  return reward && reward->ContainsAllOwnedCollectibles();
}

Ptr<StoreItemObject> StoreItemObject::ConvertToStoreItemObject(const Ptr<StoreItemData>& data) {
  if (!data) {
    ItemLogger().LogWarning("ConvertToStoreItemObject - StoreItemData is null");
    return nullptr;
  }
  auto object = New<StoreItemObject>();
  object->ItemGUID = StoreItemData::FindGuid(data->ItemId);
  if (object->ItemGUID.empty()) object->ItemGUID = data->ItemId;
  object->ItemId = data->ItemId;
  object->NameLoc = data->Name;
  object->IconCdnPath = data->IconName;
  object->Icon = data->ItemIcon;
  object->ShowItemLevel = data->ShowItemLevel;
  object->Visibility = data->Visibility;
  object->TemplateType = data->TemplateType;
  object->Subscription = data->Subscription;
  object->ForPlayerLevelUpConditionalUpsellOffer = data->ForPlayerLevelUpConditionalUpsellOffer;
  object->ItemCost = CostObject::ConvertCostDataToCostObject(data->ItemCost);
  object->PriceToSlash = CostObject::ConvertCostDataToCostObject(data->PriceToSlash);
  if (data->ItemProduct || !data->AdPlacementData) {
    object->ItemProduct = ProductObject::ConvertProductDataToProductObject(data->ItemProduct);
  }
  if (data->AdPlacementData)
    object->AdStoreObject = AdPlacementStoreObject::ConvertToAdPlacementStoreObject(data->AdPlacementData);
  return object;
}

Ptr<TimedStoreItemObject> TimedStoreItemObject::ConvertTimedStoreItemDataToTimedStoreItemObject(
    const Ptr<TimedStoreItemData>& data) {
  if (!data) {
    ItemLogger().LogWarning("ConvertTimedStoreItemDataToTimedStoreItemObject() timedStoreItemData is null");
    return nullptr;
  }
  auto object = New<TimedStoreItemObject>(*ConvertToStoreItemObject(data));
  object->CountdownInMilliseconds = data->CountdownInMilliseconds;
  object->IsTimerStarted = data->IsTimerStarted;
  return object;
}

Ptr<StoreItemObject> StoreItemObject::Find(const std::string& guid) {
  // Offers have ids of their own: a link would take them for broken ones.
  Ptr<StoreItemData> data;
  for (const auto& [each, item] : GetTable<StoreItemData>())
    if (each == guid) data = item;
  if (!data) return nullptr;
  const auto timed = data.As<TimedStoreItemData>();
  const Ptr<StoreItemObject> item =
      timed
          ? Ptr<StoreItemObject>(TimedStoreItemObject::ConvertTimedStoreItemDataToTimedStoreItemObject(timed))
          : ConvertToStoreItemObject(data);
  item->ItemGUID = guid;
  return item;
}

}  // namespace Zal
