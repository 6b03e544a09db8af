// A special offer as the store shows it: the event that brings it, and what it says.
#pragma once
#include "data/records/events/special_offer_object.h"
#include "data/records/store/store_item_object.h"

namespace Zal {

class SpecialOfferEventAdapter : public Engine::Object {
 public:
  // None for an event of another kind, and for an offer that can't be sold; the log says why.
  static Ptr<SpecialOfferEventAdapter> From(const Ptr<Orvex::GlimraEvent>& event);

  const std::string& Guid() const { return Offer->ItemToSell->ItemGUID; }
  // A localisation key.
  const std::string& TitleKey() const;
  std::optional<int64_t> PurchasesLeft() const { return Offer->PurchasesLeft(Event->TrackingId); }
  // There is something to buy: it isn't sold out, nor all his already.
  bool IsForSale() const;

  Ptr<Orvex::GlimraEvent> Event;
  Ptr<SpecialOfferObject> Offer;
  // Returning players read on the sticker how much more they get, and beside the price what it was.
  bool IsForReturners = false;
};

}  // namespace Zal
