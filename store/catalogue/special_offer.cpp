#include "store/catalogue/special_offer.h"

#include "base/values/text.h"
#include "data/records/events/store_live_events.h"
#include "data/records/events/welcome_back_events.h"

namespace Zal {

Ptr<SpecialOfferEventAdapter> SpecialOfferEventAdapter::From(const Ptr<Orvex::GlimraEvent>& event) {
  const auto usual = event.As<SpecialOfferEventV2>();
  const auto forReturners = event.As<WelcomeBackOfferEvent>();
  const Ptr<SpecialOfferObject> offer = usual          ? usual->SpecialOffer
                                        : forReturners ? forReturners->SpecialOffer
                                                       : nullptr;
  if (!offer) return nullptr;
  offer->SetItemIds(event->TrackingId);
  const std::string name =
      Orvex::Format("Special Offer \"{0}({1})\"", event->TemporalName, event->TrackingId);
  if (!offer->IsValid(name)) return nullptr;
  auto adapter = New<SpecialOfferEventAdapter>();
  adapter->Event = event;
  adapter->Offer = offer;
  adapter->IsForReturners = bool(forReturners);
  return adapter;
}

const std::string& SpecialOfferEventAdapter::TitleKey() const {
  return Offer->TitleLoc.empty() ? Offer->ItemToSell->NameLoc : Offer->TitleLoc;
}

bool SpecialOfferEventAdapter::IsForSale() const {
  return PurchasesLeft() != 0 && !StoreItemObject::ContainsAllOwnedCollectibles(Offer->ItemToSell);
}

}  // namespace Zal
