#include "store/catalogue/store_manager.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/events/creature_events.h"
#include "data/records/events/store_live_events.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/advertisement_events.h"
#include "events/player_events.h"
#include "events/store_events.h"
#include "features/live_events/live_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

Ptr<StoreItem> MakeItem(const StoreRules& rules, const Ptr<StoreItemObject>& object,
                        const Ptr<SpecialOfferEventAdapter>& offer = nullptr) {
  for (const Ptr<CostObject>& cost : {object->ItemCost, object->PriceToSlash})
    if (cost && cost->RealMoneyCost && rules.UpdatePrice) rules.UpdatePrice(*cost->RealMoneyCost);
  return New<StoreItem>(object, offer);
}

// As a running event changes it.
Ptr<StoreItemObject> FindAuthored(const std::string& guid) {
  const Ptr<StoreItemObject> item = StoreItemObject::Find(guid);
  const auto events = LiveEvents<FreeIncubatorEvent>::Running();
  if (item && !events.empty()) events.front()->ChangeItem(*item);
  return item;
}

// Boosts are sold to those who can use them.
bool IsLocked(const StoreItemObject& item) {
  const auto product = item.ItemProduct ? item.ItemProduct->ResourceProduct : nullptr;
  return product && product->ResourceTypeData.GetNoWarning().As<AEPResourceData>() &&
         !DataManager::Instance().CanUnlock(Unlockable::AEPs);
}

// To this player, at this moment.
bool Sells(const StoreItem& item, const ResourceTypeData& resource, int64_t amount) {
  const bool isForMembers = item.Object->Visibility == StoreItemVisibility::VIPOnly;
  if ((isForMembers && !RunningGame::Current().HasActiveSubscription()) || !item.Countdown().IsDone())
    return false;
  const auto product = item.Object->ItemProduct ? item.Object->ItemProduct->ResourceProduct : nullptr;
  const auto given = product ? product->ResourceTypeData.GetNoWarning() : nullptr;
  return given && given->TypeId == resource.TypeId && product->Amount >= amount && item.IsAvailable();
}

}  // namespace

void StoreManager::OnEnabled() {
  LiveEvents<SpecialOfferEventV2>::Follow(_listeners, [this] { TakeOverOffers(); });
  LiveEvents<StoreConfigEventV2>::Follow(_listeners, &EventDelegate::FireStoreRebuilt);
  LiveEvents<FreeIncubatorEvent>::Follow(_listeners, &EventDelegate::FireStoreRebuilt);
  // What was only given for an advertisement makes way.
  _listeners.Add(EventDelegate::DailyAdsLimitReached, [](const auto&) { EventDelegate::FireStoreRebuilt(); });
  _listeners.Add(EventDelegate::UnlockedEvent, [](Unlockable feature) {
    if (feature == Unlockable::AEPs) EventDelegate::FireStoreRebuilt();
  });
  TakeOverOffers();
}

// Each is looked at once: a faulty one would fill the log.
void StoreManager::TakeOverOffers() {
  Offers running;
  for (const auto& event : LiveEvents<SpecialOfferEventV2>::Running())
    if (const auto offer = SpecialOfferEventAdapter::From(event)) running.push_back(offer);
  std::ranges::stable_sort(running, {}, [](const auto& offer) { return offer->Offer->Priority; });
  const Offers former = std::exchange(_offers, std::move(running));
  for (const auto& offer : former) {
    const bool stays =
        std::ranges::any_of(_offers, [&](const auto& now) { return now->Event == offer->Event; });
    if (!stays) EventDelegate::FireSpecialOfferRemovedFromStore(offer);
  }
  EventDelegate::FireStoreRebuilt();
}

// --- Sections

std::vector<Ptr<StoreSectionData>> StoreManager::GetSectionList(StoreFront front) const {
  std::vector<Ptr<StoreSectionData>> sections;
  const auto events = LiveEvents<StoreConfigEventV2>::Running();
  const auto event = std::ranges::find_if(events, [front](const auto& running) {
    return running->ConfigToUse && running->GetStoreFront() == front;
  });
  const auto usual = DataManager::Instance().Data.StoreDefaultConfig.Get();
  if (event != events.end()) {
    sections = (*event)->ConfigToUse->GetSectionList();
  } else if (usual) {
    sections = usual->GetSectionList();
  }
  std::erase_if(sections, [](const Ptr<StoreSectionData>& section) {
    if (section && section->SectionId.empty())
      LogWrapper::LogError("Section has an empty sectionId. This section will be ignored");
    return !section || section->SectionId.empty();
  });
  return sections;
}

std::vector<StoreSection> StoreManager::GetStoreSections(StoreFront front) const {
  std::vector<StoreSection> sections;
  for (const Ptr<StoreSectionData>& data : GetSectionList(front)) {
    StoreSection& section = sections.emplace_back(StoreSection{data, {}});
    for (const DataLink<StoreItemData>& link : data->StoreItems)
      if (const auto item = ItemOf(link.Guid, *data)) section.Items.push_back(item);
    PutOffersIn(section, front);
  }
  return sections;
}

// Without an advertisement to watch, what is only given for one makes way for another item.
Ptr<StoreItem> StoreManager::ItemOf(const std::string& guid, const StoreSectionData& section) const {
  Ptr<StoreItemObject> item = FindAuthored(guid);
  if (!item) {
    LogWrapper::LogError("Could not find the store item " + guid + " in the DB");
    return nullptr;
  }
  const StoreRules& rules = GetWorld().Get<StoreRules>();
  if (const auto& placement = item->AdStoreObject; placement && !item->ItemProduct) {
    const bool canWatch = rules.CanWatchAdvertisement && rules.CanWatchAdvertisement(*placement);
    if (!canWatch) item = StoreItemObject::Find(placement->FallbackStoreItem.Guid);
  }
  const bool isThereAnyway = item && item->ItemGUID != guid &&
                             std::ranges::count(section.StoreItems, item->ItemGUID, &Link::Guid) > 0;
  return item && !isThereAnyway && IsVisible(item, section) ? MakeItem(rules, item) : nullptr;
}

bool StoreManager::IsVisible(const Ptr<StoreItemObject>& item, const StoreSectionData& section) const {
  if (StoreItemObject::ContainsAllOwnedCollectibles(item) || IsLocked(*item)) return false;
  switch (item->Visibility) {
    case StoreItemVisibility::Everyone:
      return true;
    case StoreItemVisibility::NonVIP:
      return !RunningGame::Current().HasActiveSubscription();
    case StoreItemVisibility::VIPOnly:
      return RunningGame::Current().HasActiveSubscription() || section.SectionId == "VIP";
    case StoreItemVisibility::NeverBeenVIP:
      return PlayerSave::Instance().PlayerStatus->NbTimesSubscribed == 0;
  }
  return false;
}

// An offer stands in the sections that it names, in the place of the item that it replaces. Sections of offers show them in
// their own way: store/offers.
void StoreManager::PutOffersIn(StoreSection& section, StoreFront front) const {
  if (section.Data->SectionType == StoreSectionType::SpecialOffer) return;
  for (const auto& offer : GetSpecialOffers(front)) {
    const auto& ids = offer->Offer->StoreSectionIdList;
    if (std::ranges::find(ids, section.Data->SectionId) == ids.end()) continue;
    const auto item = MakeItem(GetWorld().Get<StoreRules>(), offer->Offer->ItemToSell, offer);
    const auto& replaced = offer->Offer->ItemToReplace;
    const auto place = std::ranges::find_if(
        section.Items, [&](const auto& other) { return replaced && other->Guid() == replaced->ItemGUID; });
    place == section.Items.end() ? section.Items.push_back(item) : void(*place = item);
  }
}

auto StoreManager::GetSpecialOffers(StoreFront front) const -> Offers {
  Offers offers;
  std::ranges::copy_if(_offers, std::back_inserter(offers), [front](const auto& offer) {
    return offer->Offer->StoreFrontType == front && offer->IsForSale();
  });
  return offers;
}

// --- Single items

Ptr<StoreItem> StoreManager::GetStoreItem(const std::string& guid) const {
  const StoreRules& rules = GetWorld().Get<StoreRules>();
  const auto offer = std::ranges::find(_offers, guid, &SpecialOfferEventAdapter::Guid);
  if (offer != _offers.end()) return MakeItem(rules, (*offer)->Offer->ItemToSell, *offer);
  const auto item = FindAuthored(guid);
  return item ? MakeItem(rules, item) : nullptr;
}

Ptr<StoreItem> StoreManager::FindNearestItemToBuy(int64_t amountMissing,
                                                  const ResourceTypeData& resource) const {
  const auto amountOf = [](const StoreItem& item) {
    return item.Object->ItemProduct->ResourceProduct->Amount;
  };
  Ptr<StoreItem> nearest;
  for (const StoreSection& section : GetStoreSections(StoreFront::Base)) {
    for (const auto& item : section.Items) {
      if (!Sells(*item, resource, std::max<int64_t>(1, amountMissing))) continue;
      if (!nearest || amountOf(*item) < amountOf(*nearest)) nearest = item;
    }
  }
  return nearest;
}

}  // namespace Zal
