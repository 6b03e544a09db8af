#include "data/records/resources/resource_kinds.h"

#include "data/framework/data_constants.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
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

int64_t CreatureDNAResource::GetGameplayMax() const {
  const Ptr<Zal::Limits> limits = Creature()->Rarity()->DnaLimits;
  return limits ? limits->GamePlay : DataConstants::DATA_MAX_LONG_SAFE;
}

int64_t CreatureDNAResource::GetVisualMax() const {
  const Ptr<Zal::Limits> limits = Creature()->Rarity()->DnaLimits;
  return limits ? limits->Visual : DataConstants::DATA_MAX_LONG_SAFE;
}

int64_t CreatureDNAResource::GetInventoryMax() const {
  const Ptr<Zal::Limits> limits = Creature()->Rarity()->DnaLimits;
  return limits ? limits->Inventory : DataConstants::DATA_MAX_LONG_SAFE;
}

int64_t CreatureDNAResource::GetLimitAmount(bool isPurchase) const {
  if (!Creature()->Rarity()->DnaLimits) return std::numeric_limits<int64_t>::max();
  return std::max(isPurchase ? GetInventoryMax() : GetGameplayMax(), GetCurrentAmount());
}

bool GenericDNAResourceData::HasOverflowResource(const ResourceTypeData& resource, int64_t quantity) {
  return resource.GetAccurateAmountSentToInventory(quantity, true) < quantity;
}

}  // namespace Zal
