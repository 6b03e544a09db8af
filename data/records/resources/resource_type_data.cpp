#include "data/records/resources/resource_type_data.h"

#include "base/values/text.h"
#include "data/framework/assets_manager.h"
#include "data/framework/data_constants.h"
#include "data/framework/running_game.h"
#include "data/records/resources/limits.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "data/records/settings/game_settings_configuration.h"

namespace Zal {

void ResourceTypeData::Describe(Fields& fields) {
  fields("TypeId", TypeId);
  fields("devName", DevName);
  fields("SdRewMat", SupplyDropRewardMaterial);
  fields("VsdRewMat", VipSupplyDropRewardMaterial);
  fields("ApplyNoRessourceColor", IsApplyZeroResourceColor);
  fields("l", Limits);
  fields("overflowResourceToMail", OverflowResourceToMail);
  fields("coflc", CheckOverflowForLoginCalendar);
}

std::string ResourceTypeData::GetResourceLocalizeKeyName() const { return "IDS_" + Orvex::ToUpper(DevName); }

namespace {

int64_t MaximumOf(const Ptr<Limits>& limits, int32_t Limits::* maximum) {
  return limits ? (*limits).*maximum : DataConstants::DATA_MAX_LONG_SAFE;
}

}  // namespace

int64_t ResourceTypeData::GetGameplayMax() const { return MaximumOf(GetLimits(), &Zal::Limits::GamePlay); }
int64_t ResourceTypeData::GetVisualMax() const { return MaximumOf(GetLimits(), &Zal::Limits::Visual); }
int64_t ResourceTypeData::GetInventoryMax() const { return MaximumOf(GetLimits(), &Zal::Limits::Inventory); }

Colour ResourceTypeData::GetColor() const {
  const int64_t amount = GetCurrentAmount();
  const bool isBeyondLimit = amount > GetGameplayMax();
  if (!isBeyondLimit && !(IsApplyZeroResourceColor && amount <= 0)) return {1, 1, 1, 1};
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  if (!settings) return {1, 1, 1, 1};
  return isBeyondLimit ? settings->MaxResourceColor : settings->ZeroResourceColor;
}

std::string ResourceTypeData::GetResourceTypeAsString() const {
  for (const auto& [number, name] : NamesOf(SorvelResourceType{})) {
    if (number == TypeId) return std::string(name);
  }
  return DevName;
}

std::optional<AssetIdentifier> ResourceTypeData::GetResourceMaterial() const {
  const bool isVip = RunningGame::Current().HasActiveSubscription();
  return (isVip ? VipSupplyDropRewardMaterial : SupplyDropRewardMaterial).Get();
}

int64_t ResourceTypeData::GetCurrentAmount() const { return RunningGame::Current().ResourceAmount(TypeId); }

bool ResourceTypeData::CanBuy(int32_t quantity) const {
  return !Limits || Limits->Inventory >= GetCurrentAmount() + quantity;
}

int64_t ResourceTypeData::GetCappedAmount(int64_t quantity, bool isPurchase) const {
  const int64_t amount = GetCurrentAmount();
  if (!Limits) return amount + quantity;
  const int64_t limit = isPurchase ? Limits->Inventory : Limits->GamePlay;
  return std::min(amount + quantity, std::max(limit, amount));
}

int64_t ResourceTypeData::GetAccurateAmountSentToInventory(int64_t quantity, bool isRealMoneyPurchase) const {
  if (!Limits) return quantity;
  const int64_t limit = isRealMoneyPurchase ? Limits->Inventory : Limits->GamePlay;
  return std::min(std::max<int64_t>(limit - GetCurrentAmount(), 0), quantity);
}

}  // namespace Zal
