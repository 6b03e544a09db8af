// What the store sells at the moment: the sections of each front, with their items and the running offers. Nothing is
// kept but the offers: who asks gets what records, live events and the player's purchases say now.
// EventDelegate::OnStoreRebuilt tells that it has changed; SubscriptionStatusCheckDone and UpdateRealMoneyItemsAvailability,
// that the membership or the device's payments may have changed it. Main thread.
//
//   for (const StoreSection& section : StoreManager::Instance().GetStoreSections(StoreFront::Base)) …
#pragma once
#include <functional>
#include <set>

#include "core/singleton/component_singleton.h"
#include "store/catalogue/store_item.h"

namespace Zal {

struct StoreSection {
  Ptr<StoreSectionData> Data;
  std::vector<Ptr<StoreItem>> Items;  // those that the player may see, whether he can buy them now or not
};

// What other folders know of the store's items. Whoever does sets it in his setup: world.Get<StoreRules>().
struct StoreRules {
  // An advertisement can be watched for an item; nobody shows any until then.
  std::function<bool(const AdPlacementStoreObject&)> CanWatchAdvertisement;
  // The game's settings switch off what the item leads to: nobody sees it.
  std::function<bool(const StoreItem&)> IsSwitchedOff;
  // Sets the price of a product for real money, which stands in no record.
  std::function<void(RealMoneyCostObject&)> UpdatePrice;
  // Offers the membership to a player who wants what only members can buy.
  std::function<void()> OfferMembership;
  // How many are left of what the feature that sells it limits itself; none for everything else.
  std::function<std::optional<int64_t>(const std::string& item)> CountLeft;
};

class StoreManager : public ComponentSingleton<StoreManager> {
 public:
  using Offers = std::vector<Ptr<SpecialOfferEventAdapter>>;

  // In the order in which players see them.
  std::vector<StoreSection> GetStoreSections(StoreFront front) const;
  // That of a live event, or the usual one.
  std::vector<Ptr<StoreSectionData>> GetSectionList(StoreFront front) const;
  // Also one that no section has; an offer by the id of its event. None when there is no such item.
  Ptr<StoreItem> GetStoreItem(const std::string& guid) const;
  // The smallest pack that brings so much of a resource and can be bought; none when there is no such pack.
  Ptr<StoreItem> FindNearestItemToBuy(int64_t amountMissing, const ResourceTypeData& resource) const;
  // Those that run and are for sale, the most important ones first.
  Offers GetSpecialOffers(StoreFront front) const;
  // The section that sells an item in the store, as analytics call it.
  std::string GetStoreSectionTrackingSubContext(const std::string& guid) const;
  // With its price. For what a live event brings, and is sold elsewhere than in the store.
  static Ptr<StoreItem> MakeItem(const Ptr<StoreItemObject>& object,
                                 const Ptr<SpecialOfferEventAdapter>& offer = nullptr);

 private:
  void OnEnabled() override;
  void TakeOverOffers();
  void CheckConfigurations();

  Ptr<StoreItem> ItemOf(const std::string& guid, const StoreSectionData& section) const;
  void PutOffersIn(StoreSection& section, StoreFront front) const;

  Offers _offers;
  std::set<std::string> _configurations;  // of events, that have been checked
};

}  // namespace Zal
