#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/limits.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/recycling_data.h"
#include "data/records/resources/resource_cost.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_pile.h"
#include "data/records/resources/single_rewards.h"

namespace Zal {

void RegisterResourceRecords(TypeTokens& tokens) {
  tokens.Add<ByPlayerLevel>("ByPlLe");
  tokens.Add<FixedQuantity>("FiQu");
  tokens.Add<Range>("Ra");
  tokens.Add<ResourceCost>("ResCo");
  tokens.Add<RecyclingData>("recy");
  tokens.Add<RecyclingRewardData>("RecyRwd");

  tokens.Add<CollectibleTypeData>("CoTyDa");
  tokens.Add<CreatureDNAResource>("CrDNARe");
  tokens.Add<CurrencyResourceData>("CuReDa");
  tokens.Add<GenericDNAResourceData>("GeDnaDa");
  tokens.Add<GenericResourceTypeData>("GeReTyDa");
  tokens.Add<IOTTicketResource>("IoTiDa");
  tokens.Add<Limits>("Li");
  tokens.Add<ResourceTypeData>("ResTyDa");

  tokens.Add<RewardAEPData>("ReAEPDa");
  tokens.Add<RewardAEPResetTokenData>("ReAepReToDa");
  tokens.Add<RewardBattleIncubatorData>("RewBaInDa");
  tokens.Add<RewardBattlePassXpData>("ReBaPaXpDa");
  tokens.Add<RewardByLevel>("RewByLe");
  tokens.Add<RewardCaringData>("ReCarDa");
  tokens.Add<RewardCollectibleData>("RewCoDa");
  tokens.Add<RewardCurrencyData>("RewCuDa");
  tokens.Add<RewardData>("RewDa");
  tokens.Add<RewardDnaData>("RewDnDa");
  tokens.Add<RewardGenericDNAData>("RewGeDnaDa");
  tokens.Add<RewardIOTTicketData>("RewIoTiDa");
  tokens.Add<RewardItem>("RewIt");
  tokens.Add<RewardPheromoneData>("RewPhe");
  tokens.Add<RewardPile>("RewPl");
  tokens.Add<RewardPileItem>("RewPi");
}

}  // namespace Zal
