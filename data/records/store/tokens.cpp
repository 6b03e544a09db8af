#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/store/ads_configuration.h"
#include "data/records/store/conditional_upsell_data.h"
#include "data/records/store/contextual_offer_data.h"
#include "data/records/store/store_config.h"
#include "data/records/store/store_item_data.h"
#include "data/records/store/vip_offers.h"

namespace Zal {

void RegisterStoreRecords(TypeTokens& tokens) {
  tokens.Add<RealMoneyCost>("ReaMoCo");
  tokens.Add<ResourceProduct>("ResPr");
  tokens.Add<RewardProduct>("RewPr");
  tokens.Add<SubscriptionProduct>("SuPr");

  tokens.Add<AdPlacementStoreData>("AdPlStDa");
  tokens.Add<StoreConfigData>("StItSe");
  tokens.Add<StoreItemData>("StItDa");
  tokens.Add<StoreItemsPurchaseLimit>("Sipl");
  tokens.Add<StoreSectionData>("StItSec");
  tokens.Add<TimedStoreItemData>("TiStItDa");

  tokens.Add<AdPlacementData>("AdPl");
  tokens.Add<AdsConfiguration>("AdCf");
  tokens.Add<BonusDNAByLevel>("BoDnLe");
  tokens.Add<BonusDNARarity>("BoDnRa");
  tokens.Add<DroneVIPUpsellConfig>("DrViUpCf");
  tokens.Add<FreeTrialSubscriptionConfig>("FrTrSuDa");
  tokens.Add<FreeTrialSubscriptionConfigWrapper>("FrTrSuDaWr");

  tokens.Add<ConditionalUpsellData>("CoUpDa");
  tokens.Add<ConditionalUpsellDataListContainer>("CoUpDaLC");
  tokens.Add<ConditionalUpsellOfferDB>("CoUpODb");
  tokens.Add<ContextualOfferData>("CoOf");
  tokens.Add<ContextualOffersConfiguration>("CoCfg");
  tokens.Add<CreatureLabTriggerData>("CrLaTr");
  tokens.Add<ShopTriggerData>("ShTr");
}

}  // namespace Zal
