// Gifts for who pays real money for the first time, or again after a long while.
#pragma once
#include "data/records/features/deeplink.h"
#include "data/records/record.h"
#include "data/records/store/shop_category.h"

namespace Zal {

struct FtciGiftData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_FTCI_GIFT";

  std::string TitleLocId;
  std::string Background3dImageCDN;  // behind a creature that is shown in 3D
  // Where the popup's button leads: to the battle pass or, for any other place, to a section and an item of the store.
  DeeplinkLocation DeepLinkLocation = DeeplinkLocation::BattleMenu;
  ShopCategory StoreSectionDeepLink = ShopCategory::Top;
  std::string StoreItemDeepLink;
  Ptr<DelayedRewards> MainReward;  // a creature's DNA in it shows the creature in 3D
  std::vector<Ptr<DelayedRewards>> GiftRewards;

  void Describe(Fields& fields) override;
};
using FtciGiftDataWrapper = AuthoredObjectWrapper<FtciGiftData>;

struct FtciConfigData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_FTCI_CONFIG";

  int32_t LapsedPlayerDelayInDays = 0;     // after which a purchase counts as one of a returning player
  int32_t PopupDisplayIntervalInDays = 0;  // of the reminder; 0 for none
  bool ShowPopupIfCollectable = false;     // by itself, as soon as a further reward waits
  DataLink<FtciGiftData> FirstPurchaseGift;
  DataLink<FtciGiftData> ReturningPurchaseGift;

  void Describe(Fields& fields) override;
};
using FtciConfigDataWrapper = AuthoredObjectWrapper<FtciConfigData>;

struct FtciGlobalConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "FTCI_GLOBAL_CFG";

  DataLink<FtciConfigData> DefaultConfig;

  void Describe(Fields& fields) override;
};
using FtciGlobalConfigWrapper = AuthoredObjectWrapper<FtciGlobalConfig>;

}  // namespace Zal
