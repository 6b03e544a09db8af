#include "store/catalogue/store_item.h"

#include <algorithm>

#include "commands/store/store_messages.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/scene/world.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "store/catalogue/store_manager.h"

namespace Zal {

namespace {

// None when he has had nothing of it since the last reset.
const StoreItemPurchaseLimitStatus* StatusOf(const std::string& guid) {
  const auto& all = PlayerSave::Instance().Get<StoreSave>().StoreItemsPurchaseLimit;
  const auto status = all.find(guid);
  const bool counts = status != all.end() && status->second.ResetTimeUTC > NetworkTimer::GetServerTime();
  return counts ? &status->second : nullptr;
}

// For which the player's level is too low, or which nobody can use at the moment.
bool IsClosed(const Ptr<ResourceTypeData>& resource) {
  const ResourceTypeData& known = *resource;
  const std::type_info& kind = typeid(known);
  const bool isForBoosts = kind == typeid(AEPResourceData) || kind == typeid(AEPResetTokenResourceData);
  return (isForBoosts && !DataManager::Instance().CanUnlock(Unlockable::AEPs)) ||
         (kind == typeid(CaringResourceData) &&
          (!DataManager::Instance().CanUnlock(Unlockable::Sanctuaries) ||
           !UnlockManager::IsOfUse(Unlockable::Sanctuaries))) ||
         (kind == typeid(GenericDNAResourceData) && RunningGame::Current().IsSwitchedOff("generic_dna"));
}

// All resources, also those of a bundle.
std::vector<Ptr<ResourceTypeData>> ContentsOf(const Ptr<ProductObject>& product) {
  std::vector<Ptr<ResourceTypeData>> contents;
  const auto add = [&contents](const RewardData::ResourceAmounts& amounts) {
    for (const auto& [resource, amount] : amounts) contents.push_back(resource);
  };
  if (product && product->ResourceProduct) add(product->ResourceProduct->GetMaxResource());
  const auto reward =
      product && product->RewardProduct ? product->RewardProduct->RewardData.GetNoWarning() : nullptr;
  if (!reward) return contents;
  for (const RewardItemValue& item : reward->GetRewardPreview())
    if (item.Reward) add(item.Reward->GetMaxResource());
  return contents;
}

}  // namespace

StoreItem::StoreItem(Ptr<StoreItemObject> object, Ptr<SpecialOfferEventAdapter> offer)
    : Object(std::move(object)), SpecialOffer(std::move(offer)) {}

// Boosts are sold to those who can use them, and so is what sanctuaries need.
bool StoreItem::IsOfUse() const {
  const auto contents = ContentsOf(Object->ItemProduct);
  const bool isClosed = !contents.empty() && std::ranges::all_of(contents, &IsClosed);
  return !StoreItemObject::ContainsAllOwnedCollectibles(Object) && !isClosed;
}

bool StoreItem::IsForPlayer() const {
  switch (Object->Visibility) {
    case StoreItemVisibility::Everyone:
      return true;
    case StoreItemVisibility::NonVIP:
      return !RunningGame::Current().HasActiveSubscription();
    case StoreItemVisibility::VIPOnly:
      return RunningGame::Current().HasActiveSubscription();
    case StoreItemVisibility::NeverBeenVIP:
      return PlayerSave::Instance().PlayerStatus->NbTimesSubscribed == 0;
  }
  return false;
}

bool StoreItem::CanBeHad() const {
  return IsAvailable() && IsOfUse() && IsForPlayer() && Countdown().IsDone();
}

bool StoreItem::IsForFree() const {
  if (IsFree(Object->TemplateType)) return true;
  const auto cost = Object->ItemCost ? Object->ItemCost->ResourceCost : nullptr;
  return cost && cost->GetValue(0) < 1;
}

bool StoreItem::IsAvailable() const {
  const bool hasPrice =
      Object->ItemCost ? IsForRealMoney() ? Object->ItemCost->CanBuy() : Object->ItemCost->IsPurchaseValid()
                       : IsFree(Object->TemplateType);
  return hasPrice && PurchasesLeft() != 0;
}

bool StoreItem::NeedsConnection() const {
  return IsForRealMoney() && !RunningGame::Current().CanMakePurchases();
}

std::optional<int64_t> StoreItem::PurchasesLeft() const {
  if (SpecialOffer) return SpecialOffer->PurchasesLeft();
  const auto& countLeft = Engine::World::Current().Get<StoreRules>().CountLeft;
  if (const auto left = countLeft ? countLeft(Guid()) : std::nullopt) return left;
  const auto limit = DataManager::Instance().GetStoreItemsPurchaseLimitFromStoreItemGuid(Guid());
  if (!limit) return std::nullopt;
  const auto* const status = StatusOf(Guid());
  return std::max<int64_t>(0, limit->PurchaseLimit - (status ? status->PurchaseCount : 0));
}

std::optional<int64_t> StoreItem::LimitEnd() const {
  const auto* const status = SpecialOffer ? nullptr : StatusOf(Guid());
  return status ? std::optional(status->ResetTimeUTC) : std::nullopt;
}

NetworkTimer StoreItem::Countdown() const {
  const auto& all = PlayerSave::Instance().Get<StoreSave>().TimedStoreItems;
  const auto end = all.find(Guid());
  return end == all.end() ? NetworkTimer() : NetworkTimer::CreateFromTimestamp(end->second);
}

}  // namespace Zal
