/*
 * Lets a reward that gives one thing answer by way of the record of that thing. Each type hands
 * out its link through GetGiven, and the shared base resolves it anew at each call and casts the
 * record to what the question needs: a resource for amounts, a supplier of icons for pictures. If
 * the cast finds nothing, the answer is empty. DNA and battle incubators add their own rules for
 * validity and level.
 */
#include "data/records/resources/single_rewards.h"

#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Zal {

void RewardCurrencyData::Describe(Fields& fields) {
  fields("cur", CurrencyResourceData);
  SingleReward::Describe(fields);
}

void RewardDnaData::Describe(Fields& fields) {
  fields("cr", CreatureResource);
  SingleReward::Describe(fields);
}

void RewardGenericDNAData::Describe(Fields& fields) {
  fields("gdr", GenericDNAResourceData);
  SingleReward::Describe(fields);
}

void RewardAEPData::Describe(Fields& fields) {
  fields("ar", AEPResource);
  SingleReward::Describe(fields);
}

void RewardAEPResetTokenData::Describe(Fields& fields) {
  fields("aepretore", AEPResetTokenResource);
  SingleReward::Describe(fields);
}

void RewardCaringData::Describe(Fields& fields) {
  fields("cr", CaringResource);
  SingleReward::Describe(fields);
}

void RewardPheromoneData::Describe(Fields& fields) {
  fields("pd", PheromoneResource);
  SingleReward::Describe(fields);
}

void RewardIOTTicketData::Describe(Fields& fields) {
  fields("iottr", IOTTicketResource);
  SingleReward::Describe(fields);
}

void RewardCollectibleData::Describe(Fields& fields) {
  fields("cltbda", CollectibleData);
  SingleReward::Describe(fields);
}

void RewardBattlePassXpData::Describe(Fields& fields) {
  fields("xps", BattlePassXpData);
  SingleReward::Describe(fields);
}

void RewardBattleIncubatorData::Describe(Fields& fields) {
  fields("rid", IncubatorResource);
  fields("it", IncubatingTime);
  fields("ii", IncubatorIcon);
  SingleReward::Describe(fields);
}

namespace {

// What a reward gives, as far as it supplies icons.
Ptr<IIconAssetIdPath> GetIcons(const SingleReward& reward) {
  // The link comes as its untyped base, so the record is found first and then cast. Callers have
  // to expect null.
  return Ptr<Record>(ResolveLink(reward.GetGiven(), MissingLink::Passes)).As<IIconAssetIdPath>();
}

}  // namespace

RewardData::ResourceAmounts SingleReward::GetMaxResource() {
  const auto resource = Ptr<Record>(ResolveLink(GetGiven(), MissingLink::Passes)).As<ResourceTypeData>();
  // Always a single unit, as the reward knows no amount; that belongs to the entry that holds it.
  return resource ? ResourceAmounts{{resource, 1}} : ResourceAmounts();
}

std::optional<AssetIdentifier> SingleReward::GetRewardIconAssetId() const {
  const auto icons = GetIcons(*this);
  return icons ? icons->GetRewardIconAssetId() : std::nullopt;
}
std::optional<AssetIdentifier> SingleReward::GetNoBackgroundIconAssetId() const {
  const auto icons = GetIcons(*this);
  return icons ? icons->GetNoBackgroundIconAssetId() : std::nullopt;
}
std::string SingleReward::GetRewardIconCdnPath() const {
  const auto icons = GetIcons(*this);
  // A path has no null, so an empty string stands for no icon.
  return icons ? icons->GetRewardIconCdnPath() : "";
}
std::string SingleReward::GetNoBackgroundIconCdnPath() const {
  const auto icons = GetIcons(*this);
  return icons ? icons->GetNoBackgroundIconCdnPath() : "";
}

Ptr<CreatureStaticData> RewardDnaData::GetCreatureStaticData() const {
  // Two links are followed, to the resource and on to its creature. If either leads nowhere, the
  // result is null.
  const Ptr<CreatureDNAResource> resource = CreatureResource.GetNoWarning();
  return resource ? resource->CreatureData.GetNoWarning() : nullptr;
}

bool RewardDnaData::IsValid() const {
  const Ptr<CreatureStaticData> creature = GetCreatureStaticData();
  // DNA without a known creature is as invalid as that of one that can't be played.
  return creature && creature->IsPlayable();
}

int32_t RewardBattleIncubatorData::MaximumLevel() const {
  // Asked as plain RewardData, so nothing particular to the incubator's type is used here.
  const auto incubator = Ptr<Record>(ResolveLink(IncubatorResource, MissingLink::Passes)).As<RewardData>();
  // A missing incubator gives 0 and so never raises the highest level of a list that holds this
  // reward.
  return incubator ? incubator->MaximumLevel() : 0;
}

}  // namespace Zal
