// A store item as live events carry it. The store works with these alone: authored items are converted.
#pragma once
#include "data/records/store/cost_object.h"
#include "data/records/store/product_object.h"
#include "data/records/store/store_item_data.h"

namespace Zal {

struct AdPlacementStoreObject : Orvex::GlimraObject {
  bool IsAdPlacementItem = false;
  std::string AdPlacementName;
  std::string AdPlacementKey;
  Ptr<ProductObject> AdPlacementBonusReward;
  DataLink<StoreItemData> FallbackStoreItem;

  bool IsValid(const std::string& errorPrefix) const;
  static Ptr<AdPlacementStoreObject> ConvertToAdPlacementStoreObject(const Ptr<AdPlacementStoreData>& data);

  void Describe(Fields& fields) override;
};

class StoreItemObject : public Orvex::GlimraObject {
 public:
  std::string ItemId;
  std::string NameLoc;
  std::string IconCdnPath;
  bool ShowItemLevel = false;
  bool ForPlayerLevelUpConditionalUpsellOffer = false;
  StoreItemVisibility Visibility = StoreItemVisibility::Everyone;
  StoreItemTemplateType TemplateType = StoreItemTemplateType::Normal;
  SubscriptionType Subscription = SubscriptionType::None;
  Ptr<CostObject> ItemCost;
  Ptr<CostObject> PriceToSlash;
  Ptr<ProductObject> ItemProduct;
  Ptr<AdPlacementStoreObject> AdStoreObject;
  std::string ItemGUID;  // the authored item's, or that of the event that sells it; set by code
  ImageLink Icon;        // the authored item's; set by code

  bool IsValid(const std::string& errorPrefix) const;
  bool HasCost() const { return ItemCost && ItemCost->HasCost(); }
  bool IsWelcomeBackOffer() const;
  Colour GetResourceColor() const { return GetResourceColor(ItemProduct); }
  static Colour GetResourceColor(const Ptr<ProductObject>& product);

  // The collectible that an item gives, or none.
  static Ptr<RewardCollectibleData> GetCollectibleItem(const Ptr<StoreItemObject>& item);
  static bool ContainsAllOwnedCollectibles(const Ptr<StoreItemObject>& item);
  static Ptr<StoreItemObject> ConvertToStoreItemObject(const Ptr<StoreItemData>& data);
  // The authored item of this GUID, a TimedStoreItemObject when it has a timer; or none.
  static Ptr<StoreItemObject> Find(const std::string& guid);

  void Describe(Fields& fields) override;
};

struct TimedStoreItemObject : StoreItemObject {
  int64_t CountdownInMilliseconds = 0;
  bool IsTimerStarted = false;

  TimedStoreItemObject() = default;
  explicit TimedStoreItemObject(const StoreItemObject& item) : StoreItemObject(item) {}
  static Ptr<TimedStoreItemObject> ConvertTimedStoreItemDataToTimedStoreItemObject(
      const Ptr<TimedStoreItemData>& data);
};

}  // namespace Zal
