/*
 * Ties short data keys to the fields of three linked records. The global configuration leads to
 * one configuration, and that leads to two gifts, one for a first purchase and one for a returning
 * player's. No choice between them is made here.
 */
#include "data/records/social/ftci_data.h"

#include "data/records/resources/reward_track_data.h"

namespace Zal {

void FtciGiftData::Describe(Fields& fields) {
  fields("tli", TitleLocId);
  fields("b3d", Background3dImageCDN);
  fields("dll", DeepLinkLocation);
  fields("ssdl", StoreSectionDeepLink);
  fields("sidl", StoreItemDeepLink);
  fields("mr", MainReward);
  fields("gr", GiftRewards);
}

void FtciConfigData::Describe(Fields& fields) {
  fields("lpd", LapsedPlayerDelayInDays);
  fields("pdi", PopupDisplayIntervalInDays);
  fields("spic", ShowPopupIfCollectable);
  fields("fpg", FirstPurchaseGift);
  fields("rpg", ReturningPurchaseGift);
}

void FtciGlobalConfig::Describe(Fields& fields) { fields("c", DefaultConfig); }

}  // namespace Zal
