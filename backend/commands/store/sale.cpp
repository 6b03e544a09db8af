/*
 * Finds what a GUID stands for in the store, refuses what can't be had now, and exchanges the
 * price for the goods. A purchase with resources or for an advertisement passes FindItemOnSale,
 * RequireOnSale and Sell in this order; Sell itself checks no section, timer or limit. They share
 * the player's StorePurchases and Status: Sell writes the counts and timers that RequireOnSale
 * reads the next time. Other areas take part through the deeds ItemSought, ItemAsked and ItemSold,
 * and a refusal leaves as a thrown Refused.
 */
#include "backend/commands/store/sale.h"

#include <algorithm>

#include "backend/framework/live_events.h"
#include "backend/player/advertisements.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "backend/store/money_products.h"
#include "base/values/units_of_time.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/events/creature_events.h"
#include "data/records/events/store_live_events.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

bool Sells(const IStoreConfig& config, const std::string& guid) {
  return std::ranges::any_of(config.GetSectionList(), [&](const Ptr<StoreSectionData>& section) {
    return section && Engine::Contains(section->StoreItems, guid, &DataLink<StoreItemData>::Guid);
  });
}

// Running events add their sections to the usual ones and hide none of them.
bool IsInSections(World& world, const std::string& guid) {
  const auto usual = DataManager::Instance().Data.StoreDefaultConfig.Get();
  if (usual && Sells(*usual, guid)) return true;
  return std::ranges::any_of(EventsNow<StoreConfigEventV2>(world), [&](const auto& event) {
    return event->ConfigToUse && Sells(*event->ConfigToUse, guid);
  });
}

// As a running event changes it.
Ptr<StoreItemObject> FindAuthored(World& world, const std::string& guid) {
  const Ptr<StoreItemObject> item = StoreItemObject::Find(guid);
  const auto events = EventsNow<FreeIncubatorEvent>(world);
  // Of several running events the first alone changes the item, and it is handed whatever item was
  // found, not just incubators.
  if (item && !events.empty()) events.front()->ChangeItem(*item);
  return item;
}

Ptr<SpecialOfferObject> OfferOf(World& world, const std::string& trackingId) {
  const auto event = FindRunningEvent<SpecialOfferEventV2>(world, trackingId);
  const Ptr<SpecialOfferObject> offer = event ? event->SpecialOffer : nullptr;
  // Later steps look the offer up again by the ItemGUID of the item they get, so that has to be
  // the tracking ID.
  if (offer) offer->SetItemIds(trackingId);
  return offer;
}

// The hour is taken modulo 24, and a reset that falls on this very moment counts as past. With
// ResetTimeUtc 30 the reset is at 06:00 UTC: at 05:00 it is an hour away, at 06:00 sharp a full
// day.
int64_t NextReset(const StoreItemsPurchaseLimit& limit, int64_t now) {
  const int64_t today = now - now % Orvex::MS_PER_DAY + limit.ResetTimeUtc % 24 * Orvex::MS_PER_HOUR;
  return today > now ? today : today + Orvex::MS_PER_DAY;
}

// --- What is used up

void CountLimits(StorePurchases& store, const std::string& guid, int64_t now) {
  const auto limit = DataManager::Instance().GetStoreItemsPurchaseLimitFromStoreItemGuid(guid);
  if (!limit) return;
  // They are limited together.
  for (const DataLink<StoreItemData>& item : limit->StoreItems) {
    // Creates a count of zero for items of the group that were not bought yet. With a limit of 3,
    // two purchases of one item and one of another use up the whole group.
    StoreItemPurchaseLimitStatus& status = store.StoreItemsPurchaseLimit[item.Guid];
    ++status.PurchaseCount;
    status.ResetTimeUTC = NextReset(*limit, now);
  }
}

void CountOffer(Account& player, const std::string& guid) {
  if (!OfferOf(player.World, guid)) return;
  OrvexNet::GameServerMap& offers = player.Get<Status>().SpecialOfferPurchases;
  offers[guid] = offers.Get<int64_t>(guid) + 1;
}

void StartTimer(StorePurchases& store, const StoreItemObject& item, int64_t now, StorePurchase& answer) {
  const auto* const timed = dynamic_cast<const TimedStoreItemObject*>(&item);
  if (!timed) return;
  const int64_t end = now + timed->CountdownInMilliseconds;
  store.TimedStoreItems[item.ItemGUID] = answer.UpdatedTimedStoreItem[item.ItemGUID] = end;
}

// Has to run before Sell reads AdStoreObject, because the check for null is here.
void CountAdvertisementFor(Account& player, const StoreItemObject& item, StorePurchase& answer) {
  const auto& placement = item.AdStoreObject;
  if (!placement) throw Refused(CommandResults::INVALID);
  answer.DoesAdBonusBypassCap = true;
  answer.AdPlacementName = placement->AdPlacementName;
  answer.AdPlacementKey = placement->AdPlacementKey;
  answer.CurrentLimitCount = CountAdvertisement(player, answer.AdPlacementName, answer.AdPlacementKey,
                                                CommandResults::NO_PURCHASES_LEFT);
}

// --- The exchange

void TakePrice(Payout& payout, const StoreItemObject& item) {
  const auto cost = item.ItemCost ? item.ItemCost->ResourceCost : nullptr;
  // Without a price in resources an item passes only if its type is free and it has no other cost;
  // one for real money is refused here.
  if (!cost) {
    if (IsFree(item.TemplateType) && !item.HasCost()) return;
    throw Refused(CommandResults::INVALID);
  }
  const auto resource = cost->GetResourceTypeData();
  if (!resource) throw Refused(CommandResults::FAILED);
  if (const int32_t price = cost->GetValue(0); price > 0) payout.Take(resource->TypeId, price);
}

// Tries a resource, then a reward, then a subscription, and gives the first that is there. A
// resource link that leads nowhere or a missing product refuses the sale, while a subscription may
// come without a gift.
void Give(Payout& payout, const Ptr<ProductObject>& product) {
  if (const auto resource = product ? product->ResourceProduct : nullptr) {
    const auto given = resource->ResourceTypeData.Get();
    if (!given) throw Refused(CommandResults::FAILED);
    payout.Give(*given, resource->Amount);
  } else if (product && product->RewardProduct) {
    payout.Give(product->RewardProduct->RewardData.Get());
  } else if (product && product->SubscriptionProduct) {
    if (const auto gift = product->SubscriptionProduct->RewardData.GetNoWarning()) payout.Give(gift);
  } else {
    throw Refused(CommandResults::INVALID);
  }
}

void CountPayment(Account& player, const StoreItemObject& item) {
  Status& status = player.Get<Status>();
  status.TotalSpent += PriceInCents(player.World, item);
  status.LastIapTimestamp = player.World.Clock.Time();
}

// Copies the state as it is after the purchase, so it has to follow the counting.
void TellStatus(Account& player, StorePurchase& answer) {
  const Status& status = player.Get<Status>();
  answer.SpecialOfferPurchases = status.SpecialOfferPurchases;
  answer.StoreItemsPurchaseLimit = StorePurchases::Of(player).StoreItemsPurchaseLimit;
  answer.NumberOfSubscription = status.NbTimesSubscribed;
  answer.IsFirstTimeSubscription = status.FirstTimeSubscription;
  answer.IsSubscriptionRewardsGiven = status.IsSubscriptionRewardsGiven;
}

using IncubatorType = CollectingIncubatorRequirement::IncubatorType;

// Goes by the price, unlike the check of the template type in TakePrice: no price and a price of
// zero are both free here.
bool IsFree(const StoreItemObject& item, PaidWith paid) {
  const auto cost = item.ItemCost ? item.ItemCost->ResourceCost : nullptr;
  return paid != PaidWith::RealMoney && (!cost || cost->GetValue(0) <= 0);
}

PayoutKind KindOf(const StoreItemObject& item, PaidWith paid) {
  if (paid == PaidWith::RealMoney) return PayoutKind::RealMoneyPurchase;
  if (paid == PaidWith::Advertisement) return PayoutKind::Purchase;
  const auto cost = item.ItemCost ? item.ItemCost->ResourceCost : nullptr;
  // A missing price makes it a purchase and a price of 0 makes it play, though IsFree calls both
  // free.
  return !cost || cost->GetValue(0) > 0 ? PayoutKind::Purchase : PayoutKind::Play;
}

}  // namespace

Ptr<StoreItemObject> FindItemOnSale(Account& player, const std::string& guid) {
  if (const auto offer = OfferOf(player.World, guid); offer && offer->ItemToSell) return offer->ItemToSell;
  Ptr<StoreItemObject> found;
  if (IsInSections(player.World, guid)) found = FindAuthored(player.World, guid);
  // The deed refers to the local variable, so a listener that knows the GUID fills it in and the
  // check below sees it.
  if (!found) player.Did(ItemSought{guid, found});
  if (!found) throw Refused(CommandResults::INVALID);
  return found;
}

void RequireOnSale(Account& player, const StoreItemObject& item, PaidWith paid) {
  const StorePurchases& store = StorePurchases::Of(player);
  const auto timer = store.TimedStoreItems.find(item.ItemGUID);
  // Clients take this refusal of a timed item for a timer that runs.
  if (timer != store.TimedStoreItems.end() && timer->second > player.World.Clock.Time())
    throw Refused(CommandResults::NOT_ENOUGH_RESOURCES);
  const auto limit = DataManager::Instance().GetStoreItemsPurchaseLimitFromStoreItemGuid(item.ItemGUID);
  const auto bought = store.StoreItemsPurchaseLimit.find(item.ItemGUID);
  // A count is ignored once the records have no limit for the item. A limit of 3 refuses the
  // fourth purchase.
  if (limit && bought != store.StoreItemsPurchaseLimit.end() &&
      bought->second.PurchaseCount >= limit->PurchaseLimit)
    throw Refused(CommandResults::NO_PURCHASES_LEFT);
  const auto offer = OfferOf(player.World, item.ItemGUID);
  if (offer && offer->PurchasesLeft(item.ItemGUID) == 0) throw Refused(CommandResults::NO_PURCHASES_LEFT);
  // Comes last, so that listeners are asked just about items that passed the checks above.
  player.Did(ItemAsked{item, paid});
}

void Sell(Account& player, const StoreItemObject& item, PaidWith paid, StorePurchase& answer) {
  StorePurchases& store = StorePurchases::Of(player);
  const int64_t now = player.World.Clock.Time();
  answer.StoreItemId = item.ItemGUID;
  Payout payout(player, KindOf(item, paid));
  payout.Incubators = IsFree(item, paid) ? IncubatorType::Free : IncubatorType::Store;
  // Price, advertisement and goods can each refuse, so they come before limits, offers and timers
  // are counted.
  if (paid != PaidWith::RealMoney) TakePrice(payout, item);
  if (paid == PaidWith::Advertisement) CountAdvertisementFor(player, item, answer);
  const bool isBonus = paid == PaidWith::Advertisement && item.AdStoreObject->AdPlacementBonusReward;
  Give(payout, isBonus ? item.AdStoreObject->AdPlacementBonusReward : item.ItemProduct);
  CountLimits(store, item.ItemGUID, now);
  CountOffer(player, item.ItemGUID);
  StartTimer(store, item, now, answer);
  // Listeners get the payout before it is told, so what they add to it can still reach the answer.
  // This function has not added the payment to TotalSpent yet.
  player.Did(ItemSold{item, paid, payout, answer});
  if (paid == PaidWith::RealMoney) CountPayment(player, item);
  payout.Tell(answer);
  TellStatus(player, answer);
}

}  // namespace Backend
