/*
 * Gives the record types of resources, rewards, incubators and limits their short text tokens, in
 * one call on the table that the caller passes in. A record and its AuthoredObjectWrapper are two
 * C++ types, so a record registered in both forms has two entries, and adding one does not add the
 * other. The tokens are written out rather than derived from the type names, so renaming a C++
 * type leaves its token as it was.
 */
#include "data/records/tokens.h"

#include "data/framework/authored_object.h"
#include "data/framework/type_tokens.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/limits.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/recycling_data.h"
#include "data/records/resources/resource_cost.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/resource_limit_per_level.h"
#include "data/records/resources/reward_incubator_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/reward_pile.h"
#include "data/records/resources/reward_track_data.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/resources/speed_up_resource.h"

namespace Zal {

// The tokens in this list all differ and have to stay so, for one token to lead to one type.
void RegisterResourceRecords(TypeTokens& tokens) {
  tokens.Add<ByPlayerLevel>("ByPlLe");
  tokens.Add<FixedQuantity>("FiQu");
  tokens.Add<Range>("Ra");
  tokens.Add<ResourceCost>("ResCo");
  // The bare record is "recy" but its wrapper "RecyDaWr", so a wrapper's token cannot be had by
  // adding an ending to the record's.
  tokens.Add<RecyclingData>("recy");
  tokens.Add<AuthoredObjectWrapper<RecyclingData>>("RecyDaWr");
  tokens.Add<RecyclingRewardData>("RecyRwd");
  tokens.Add<AuthoredObjectWrapper<RecyclingRewardData>>("RecyRwdWr");

  tokens.Add<AEPResetTokenResourceData>("AepReToDa");
  tokens.Add<AEPResourceData>("AepDa");
  tokens.Add<AuthoredObjectWrapper<AEPResourceData>>("AepDaWr");
  tokens.Add<CaringResourceData>("CaReDa");
  tokens.Add<AuthoredObjectWrapper<CaringResourceData>>("CaReDaWr");
  tokens.Add<CollectibleTypeData>("CoTyDa");
  tokens.Add<CreatureDNAResource>("CrDNARe");
  // This wrapper and that of PheromoneResourceData end in "W"; the other wrappers here end in
  // "Wr".
  tokens.Add<AuthoredObjectWrapper<CreatureDNAResource>>("CrDNAReW");
  tokens.Add<CurrencyResourceData>("CuReDa");
  tokens.Add<GenericDNAResourceData>("GeDnaDa");
  tokens.Add<AuthoredObjectWrapper<GenericDNAResourceData>>("GeDnaDaWr");
  tokens.Add<GenericResourceTypeData>("GeReTyDa");
  tokens.Add<IOTTicketResource>("IoTiDa");
  tokens.Add<AuthoredObjectWrapper<IOTTicketResource>>("IoTiDaWr");
  tokens.Add<Limits>("Li");
  tokens.Add<PheromoneResourceData>("PhReDa");
  tokens.Add<AuthoredObjectWrapper<PheromoneResourceData>>("PhReDaW");
  tokens.Add<ResourceTypeData>("ResTyDa");

  // Reward tokens begin with "Re" or "Rew", and "Re" also opens those of limits, such as "ReCId",
  // so the beginning does not tell the kind.
  tokens.Add<RewardAEPData>("ReAEPDa");
  tokens.Add<AuthoredObjectWrapper<RewardAEPData>>("ReAEPDaWr");
  tokens.Add<RewardAEPResetTokenData>("ReAepReToDa");
  tokens.Add<RewardBattleIncubatorData>("RewBaInDa");
  tokens.Add<RewardBattlePassXpData>("ReBaPaXpDa");
  tokens.Add<RewardByLevel>("RewByLe");
  // Close to "CaReDa" above, which is the resource, CaringResourceData; this one is the reward.
  tokens.Add<RewardCaringData>("ReCarDa");
  tokens.Add<AuthoredObjectWrapper<RewardCaringData>>("ReCarDaWr");
  tokens.Add<RewardCollectibleData>("RewCoDa");
  tokens.Add<RewardCurrencyData>("RewCuDa");
  tokens.Add<RewardData>("RewDa");
  tokens.Add<RewardDnaData>("RewDnDa");
  tokens.Add<RewardGenericDNAData>("RewGeDnaDa");
  tokens.Add<RewardIOTTicketData>("RewIoTiDa");
  tokens.Add<RewardItem>("RewIt");
  tokens.Add<RewardPheromoneData>("RewPhe");
  // Differs from the token of its item in the last letter only: "RewPl" is RewardPile, "RewPi"
  // RewardPileItem.
  tokens.Add<RewardPile>("RewPl");
  tokens.Add<RewardPileItem>("RewPi");
  tokens.Add<DelayedRewards>("Dr");
  tokens.Add<RewardList>("RewLi");
  tokens.Add<RewardListBattle>("RewLiBa");
  tokens.Add<RewardListWeight>("RewLiWe");
  tokens.Add<RewardStep>("RewStDa");
  tokens.Add<RewardSupplyDrop>("RewSuDr");
  tokens.Add<RewardTrackData>("RewTrDa");
  tokens.Add<RewardWeeklyChallengeData>("RewWeChDa");
  tokens.Add<WeeklyRewardItem>("WeReIt");
  // "We" is Weight here but Weekly in "WeReIt" just above.
  tokens.Add<WeightItem>("WeIt");

  tokens.Add<ByLevelCurrencyItem>("ByLeCuIt");
  tokens.Add<ByLevelGeneratorItem>("ByLeGeIt");
  tokens.Add<CurrencyItemProbability>("CuItPr");
  // "Ge" is Generator here, while in "GeDnaDa" and "GeReTyDa" above it is Generic.
  tokens.Add<GeneratorItem>("GeIt");
  tokens.Add<GeneratorItemBase>("GeItBa");
  tokens.Add<ProbabilityItem>("PrIt");
  tokens.Add<RewardIncubatorData>("RewInDa");
  tokens.Add<RewardIncubatorV2Data>("RewInV2Da");

  tokens.Add<CurrencyResourceAmount>("CuReAm");
  tokens.Add<NeededCurrency>("NeCu");
  tokens.Add<PerLevelList>("PrLvL");
  tokens.Add<ResourceCapId>("ReCId");
  tokens.Add<ResourceLimitPerLevel>("ReLpL");
  tokens.Add<ResourceTypeCap>("ReTCap");
  tokens.Add<SpeedUpResource>("SpUpRe");
}

}  // namespace Zal
