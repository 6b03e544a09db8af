#include "data/records/resources/resource_kinds.h"

#include "data/records/battles/aep_tier.h"
#include "data/records/creatures/caring_preference_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/pheromone_data.h"
#include "data/records/resources/limits.h"

namespace Zal {

void CurrencyResourceData::Describe(Fields& fields) {
  fields("Sprite", Icon);
  fields("SpriteVip", IconVip);
  fields("Sprite2", IconNoBackground);
  fields("Color", Color);
  fields("fsi", FontSpriteIndex);
  ResourceTypeData::Describe(fields);
}

void CreatureDNAResource::Describe(Fields& fields) {
  fields("cr", CreatureData);
  ResourceTypeData::Describe(fields);
}

void GenericDNAResourceData::Describe(Fields& fields) {
  fields("ra", RarityData);
  fields("exd", ExpirationDaysInMail);
  fields("Sprite", Icon);
  fields("Sprite2", IconNoBackground);
  ResourceTypeData::Describe(fields);
}

void IOTTicketResource::Describe(Fields& fields) {
  fields("tity", TicketType);
  fields("exd", ExpirationDaysInMail);
  fields("Sprite", Icon);
  fields("Sprite2", IconNoBackground);
  ResourceTypeData::Describe(fields);
}

void AEPResourceData::Describe(Fields& fields) {
  fields("aepda", AEPData);
  ResourceTypeData::Describe(fields);
}

void AEPResetTokenResourceData::Describe(Fields& fields) {
  fields("aepretoda", AEPResetTokenData);
  fields("aepda", AssociatedAEPResourceData);
  ResourceTypeData::Describe(fields);
}

void CaringResourceData::Describe(Fields& fields) {
  fields("castda", CaringData);
  fields("Color", Color);
  ResourceTypeData::Describe(fields);
}

void PheromoneResourceData::Describe(Fields& fields) {
  fields("pod", PheromoneData);
  ResourceTypeData::Describe(fields);
}

void GenericResourceTypeData::Describe(Fields& fields) {
  fields("hcgi", HardCashGenericIcon);
  fields("scgi", SoftCashGenericIcon);
  fields("aegi", AepGenericIcon);
  fields("cagi", CaringGenericIcon);
  fields("stgi", ScentGenericIcon);
  fields("artgi", AEPResetTokenGenericIcon);
}

std::optional<AssetIdentifier> CreatureDNAResource::GetRewardIconAssetId() const {
  return Creature()->GetIcon();
}

Ptr<Limits> CreatureDNAResource::GetLimits() const { return Creature()->Rarity()->DnaLimits; }

int64_t CreatureDNAResource::GetLimitAmount(bool isPurchase) const {
  if (!GetLimits()) return std::numeric_limits<int64_t>::max();
  return std::max(isPurchase ? GetInventoryMax() : GetGameplayMax(), GetCurrentAmount());
}

bool GenericDNAResourceData::HasOverflowResource(const ResourceTypeData& resource, int64_t quantity) {
  return resource.GetAccurateAmountSentToInventory(quantity, true) < quantity;
}

// What the record of a resource says of its looks

namespace {

// One text of the linked record; empty when the link is, or leads nowhere.
template <class T>
std::string TextBehind(const DataLink<T>& link, std::string T::* text) {
  const Ptr<T> record = link.GetNoWarning();
  return record ? (*record).*text : "";
}

}  // namespace

std::string AEPResourceData::GetRewardIconCdnPath() const {
  return TextBehind(AEPData, &AEPStaticData::RewardIconPath);
}
std::string AEPResourceData::GetNoBackgroundIconCdnPath() const {
  return TextBehind(AEPData, &AEPStaticData::NoBackgroundIconPath);
}
std::string AEPResourceData::GetResourceLocalizeKeyName() const {
  return TextBehind(AEPData, &AEPStaticData::LocalizedName);
}

std::string AEPResetTokenResourceData::GetRewardIconCdnPath() const {
  return TextBehind(AEPResetTokenData, &AEPResetTokenStaticData::RewardIconPath);
}
std::string AEPResetTokenResourceData::GetNoBackgroundIconCdnPath() const {
  return TextBehind(AEPResetTokenData, &AEPResetTokenStaticData::BigIconPath);
}
std::string AEPResetTokenResourceData::GetResourceLocalizeKeyName() const {
  const Ptr<AEPResourceData> boost = AssociatedAEPResourceData.GetNoWarning();
  return boost ? boost->GetResourceLocalizeKeyName() : "";
}
int32_t AEPResetTokenResourceData::GetExpirationTimeInMail() const {
  return AEPResetTokenData.GetOrDefault()->ExpirationDayInMail;
}

std::string CaringResourceData::GetRewardIconCdnPath() const {
  return TextBehind(CaringData, &CaringStaticData::IconPath);
}
std::string CaringResourceData::GetNoBackgroundIconCdnPath() const {
  return TextBehind(CaringData, &CaringStaticData::IconPathNoBackground);
}
std::string CaringResourceData::GetResourceLocalizeKeyName() const {
  return TextBehind(CaringData, &CaringStaticData::LocalizedName);
}

std::string PheromoneResourceData::GetRewardIconCdnPath() const {
  return TextBehind(PheromoneData, &Zal::PheromoneData::CardImageName);
}
std::string PheromoneResourceData::GetNoBackgroundIconCdnPath() const {
  return TextBehind(PheromoneData, &Zal::PheromoneData::IconNoBackground);
}
std::string PheromoneResourceData::GetResourceLocalizeKeyName() const {
  return TextBehind(PheromoneData, &Zal::PheromoneData::LocalizedName);
}

}  // namespace Zal
