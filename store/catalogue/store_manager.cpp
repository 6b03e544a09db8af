#include "store/catalogue/store_manager.h"

#include <algorithm>

#include "analytics/hub/tracking_words.h"
#include "base/values/text.h"
#include "core/logging/log_handler.h"
#include "data/manager/data_manager.h"
#include "data/records/events/creature_events.h"
#include "data/records/events/store_live_events.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/core/contains.h"
#include "events/advertisement_events.h"
#include "events/player_events.h"
#include "events/store_events.h"
#include "features/live_events/live_events.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Store.Manager");

// As a running event changes it.
Ptr<StoreItemObject> FindAuthored(const std::string& guid) {
  const Ptr<StoreItemObject> item = StoreItemObject::Find(guid);
  const auto events = LiveEvents<FreeIncubatorEvent>::Running();
  if (item && !events.empty()) events.front()->ChangeItem(*item);
  return item;
}

// What only members can buy is shown to others where they read of the membership.
bool IsVisible(const StoreItem& item, const StoreSectionData& section) {
  const bool invites = item.Object->Visibility == StoreItemVisibility::VIPOnly && section.SectionId == "VIP";
  const auto& isSwitchedOff = Engine::World::Current().Get<StoreRules>().IsSwitchedOff;
  return item.IsOfUse() && (item.IsForPlayer() || invites) && !(isSwitchedOff && isSwitchedOff(item));
}

bool Sells(const StoreItem& item, const ResourceTypeData& resource, int64_t amount) {
  const auto product = item.Object->ItemProduct ? item.Object->ItemProduct->ResourceProduct : nullptr;
  const auto given = product ? product->ResourceTypeData.GetNoWarning() : nullptr;
  return given && given->TypeId == resource.TypeId && product->Amount >= amount && item.CanBeHad();
}

}  // namespace

void StoreManager::OnEnabled() {
  LiveEvents<SpecialOfferEventV2>::Follow(_listeners, [this] { TakeOverOffers(); });
  LiveEvents<StoreConfigEventV2>::Follow(_listeners, [this] {
    CheckConfigurations();
    EventDelegate::FireStoreRebuilt();
  });
  LiveEvents<FreeIncubatorEvent>::Follow(_listeners, &EventDelegate::FireStoreRebuilt);
  // What was only given for an advertisement makes way.
  _listeners.Add(EventDelegate::DailyAdsLimitReached, [](const auto&) { EventDelegate::FireStoreRebuilt(); });
  _listeners.Add(EventDelegate::UnlockedEvent, [](Unlockable feature) {
    if (feature == Unlockable::AEPs || feature == Unlockable::Sanctuaries) EventDelegate::FireStoreRebuilt();
  });
  CheckConfigurations();
  TakeOverOffers();
}

// They are looked at only when some have changed: a faulty one would fill the log.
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

// What is wrong with one is said when it begins.
void StoreManager::CheckConfigurations() {
  std::set<std::string> running;
  for (const auto& event : LiveEvents<StoreConfigEventV2>::Running()) {
    running.insert(event->TrackingId);
    if (_configurations.contains(event->TrackingId)) continue;
    const std::string name =
        Orvex::Format("Store Config Event \"{0}({1})\"", event->TemporalName, event->TrackingId);
    if (event->ConfigToUse) {
      event->ConfigToUse->IsValid(name);
    } else {
      Logger.LogError(name + " does not have a StoreConfig, ignoring it.");
    }
  }
  _configurations = std::move(running);
}

// --- Sections

std::vector<Ptr<StoreSectionData>> StoreManager::GetSectionList(StoreFront front) const {
  std::vector<Ptr<StoreSectionData>> sections;
  const auto events = LiveEvents<StoreConfigEventV2>::Running();
  const auto event = std::ranges::find_if(events, [front](const auto& running) {
    // One that sells nothing changes nothing.
    return running->ConfigToUse && running->GetStoreFront() == front &&
           !running->ConfigToUse->GetSectionList().empty();
  });
  const auto usual = DataManager::Instance().Data.StoreDefaultConfig.Get();
  if (event != events.end()) {
    sections = (*event)->ConfigToUse->GetSectionList();
  } else if (usual) {
    sections = usual->GetSectionList();
  }
  std::erase_if(sections, [](const Ptr<StoreSectionData>& section) {
    if (section && section->SectionId.empty())
      Logger.LogError("Section has an empty sectionId. This section will be ignored");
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
    Logger.LogError("Could not find the store item " + guid + " in the DB");
    return nullptr;
  }
  const StoreRules& rules = GetWorld().Get<StoreRules>();
  if (const auto& placement = item->AdStoreObject; placement && !item->ItemProduct) {
    const bool canWatch = rules.CanWatchAdvertisement && rules.CanWatchAdvertisement(*placement);
    if (!canWatch) item = StoreItemObject::Find(placement->FallbackStoreItem.Guid);
  }
  const bool isThereAnyway =
      item && item->ItemGUID != guid && Engine::Contains(section.StoreItems, item->ItemGUID, &Link::Guid);
  const auto shown = item && !isThereAnyway ? MakeItem(item) : nullptr;
  return shown && IsVisible(*shown, section) ? shown : nullptr;
}

// An offer stands in the sections that it names, in the place of the item that it replaces. Sections of offers show them in
// their own way: store/offers.
void StoreManager::PutOffersIn(StoreSection& section, StoreFront front) const {
  if (section.Data->SectionType == StoreSectionType::SpecialOffer) return;
  for (const auto& offer : GetSpecialOffers(front)) {
    const auto& ids = offer->Offer->StoreSectionIdList;
    if (!Engine::Contains(ids, section.Data->SectionId)) continue;
    const auto item = MakeItem(offer->Offer->ItemToSell, offer);
    const auto& replaced = offer->Offer->ItemToReplace;
    const auto place = std::ranges::find_if(
        section.Items, [&](const auto& other) { return replaced && other->Guid() == replaced->ItemGUID; });
    if (place == section.Items.end()) {
      section.Items.push_back(item);
    } else {
      *place = item;
    }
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
  const auto offer = std::ranges::find(_offers, guid, &SpecialOfferEventAdapter::Guid);
  if (offer != _offers.end()) return MakeItem((*offer)->Offer->ItemToSell, *offer);
  const auto item = FindAuthored(guid);
  return item ? MakeItem(item) : nullptr;
}

std::string StoreManager::GetStoreSectionTrackingSubContext(const std::string& guid) const {
  for (const Ptr<StoreSectionData>& section : GetSectionList(StoreFront::Base))
    if (Engine::Contains(section->StoreItems, guid, &Link::Guid)) return section->AnalyticSubContext;
  return TrackingSubContextType::MissingData;
}

Ptr<StoreItem> StoreManager::MakeItem(const Ptr<StoreItemObject>& object,
                                      const Ptr<SpecialOfferEventAdapter>& offer) {
  const auto& updatePrice = Engine::World::Current().Get<StoreRules>().UpdatePrice;
  for (const Ptr<CostObject>& cost : {object->ItemCost, object->PriceToSlash})
    if (cost && cost->RealMoneyCost && updatePrice) updatePrice(*cost->RealMoneyCost);
  return New<StoreItem>(object, offer);
}

Ptr<StoreItem> StoreManager::FindNearestItemToBuy(int64_t amountMissing,
                                                  const ResourceTypeData& resource) const {
  const auto amountOf = [](const StoreItem& item) {
    return item.Object->ItemProduct->ResourceProduct->Amount;
  };
  Ptr<StoreItem> nearest;
  const auto consider = [&](const Ptr<StoreItem>& item) {
    if (!Sells(*item, resource, std::max<int64_t>(1, amountMissing))) return;
    if (!nearest || amountOf(*item) < amountOf(*nearest)) nearest = item;
  };
  // First, since they are better than an equal pack.
  for (const auto& offer : GetSpecialOffers(StoreFront::Base))
    consider(MakeItem(offer->Offer->ItemToSell, offer));
  for (const StoreSection& section : GetStoreSections(StoreFront::Base))
    std::ranges::for_each(section.Items, consider);
  return nearest;
}

}  // namespace Zal
