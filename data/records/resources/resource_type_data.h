// A resource is anything the player holds as a counted amount. Its record gives the backend's id, what
// screens show, and how much the player may hold.
#pragma once
#include "data/records/record.h"
#include "data/records/resources/icon_source.h"

namespace Zal {

// How the store names kinds of transactions.
struct ResourcesTransformationType {
  static constexpr std::string_view RESOURCES_TRANSFORMATION = "ResourcesTransformation";
  static constexpr std::string_view STORE_TRANSACTION = "TAMRIK_GSTORE";
};

struct ResourceTypeData : Record, IIconAssetIdPath {
  static constexpr std::string_view DATABASE_KEY = "DB_RESOURCES";

  int32_t TypeId = 1;  // the backend's id; some are named in SorvelResourceType
  std::string DevName;
  MaterialLink SupplyDropRewardMaterial;
  MaterialLink VipSupplyDropRewardMaterial;
  bool IsApplyZeroResourceColor = false;
  Ptr<Zal::Limits> Limits;              // none for a resource without limits
  bool OverflowResourceToMail = false;  // who lacks the room for it can buy it for real money only
  bool CheckOverflowForLoginCalendar = false;

  virtual std::string GetResourceLocalizeKeyName() const;
  virtual int32_t GetFontSpriteIndex() const { return TypeId; }
  int64_t GetGameplayMax() const;
  int64_t GetVisualMax() const;
  int64_t GetInventoryMax() const;

  // Of the amount in the popup of a purchase.
  virtual Colour GetPopupBuyColor() const { return GetColor(); }
  // Of the player's amount: more than play can bring has a colour of its own and, with IsApplyZeroResourceColor, nothing at all.
  Colour GetColor() const;
  std::string GetResourceTypeAsString() const;
  std::optional<AssetIdentifier> GetResourceMaterial() const;

  // All three start from what the player holds now, and go by Limits. Creatures' DNA has none there: see
  // CreatureDNAResource::GetLimitAmount.
  bool CanBuy(int32_t quantity) const;
  // The total after a grant: up to the limit, but never less than before.
  int64_t GetCappedAmount(int64_t quantity, bool isPurchase) const;
  // The part of a grant that still fits.
  int64_t GetAccurateAmountSentToInventory(int64_t quantity, bool isRealMoneyPurchase) const;

  void Describe(Fields& fields) override;

 protected:
  ResourceTypeData() = default;
  int64_t GetCurrentAmount() const;
  // What the maxima above come from; none for a resource without limits.
  virtual Ptr<Zal::Limits> GetLimits() const { return Limits; }
};

}  // namespace Zal
