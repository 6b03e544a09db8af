// One thing that the store sells, as it stands for the player at the moment: each question looks anew at what he has had
// of it, and at the server's time.
#pragma once
#include "data/records/store/store_item_object.h"
#include "session/time/network_timer.h"
#include "store/catalogue/special_offer.h"

namespace Zal {

class StoreItem : public Engine::Object {
 public:
  // The offer that it is, or none for one of the usual things.
  explicit StoreItem(Ptr<StoreItemObject> object, Ptr<SpecialOfferEventAdapter> offer = nullptr);

  const Ptr<StoreItemObject> Object;
  const Ptr<SpecialOfferEventAdapter> SpecialOffer;
  // Elsewhere than in the store, it may be sold for a while only: until then, in milliseconds since 1970; 0 without end.
  int64_t OfferEnd = 0;

  const std::string& Guid() const { return Object->ItemGUID; }
  // It has a price that can be paid, and isn't sold out. Whether the player has enough is another matter.
  bool IsAvailable() const;
  // It costs money, and the store isn't connected with the device's payments: nobody knows its price, or whether it is sold.
  bool NeedsConnection() const;
  // He can have it, or connect the store for it.
  bool IsOnSale() const { return IsAvailable() || (NeedsConnection() && PurchasesLeft() != 0); }
  // It isn't all his already, and he can use it.
  bool IsOfUse() const;
  // Members, say, or those who were never any. The server refuses it to others.
  bool IsForPlayer() const;
  // All of that, at this moment.
  bool CanBeHad() const;
  bool IsForRealMoney() const { return Object->ItemCost && Object->ItemCost->RealMoneyCost; }
  bool IsForFree() const;
  // He gets all of it for looking at an advertisement.
  bool IsForAdvertisement() const { return Object->AdStoreObject && !Object->ItemProduct; }
  // Once its countdown is over, he only has to take it.
  bool IsGivenAway() const { return IsForFree() && !IsForAdvertisement() && IsAvailable(); }

  // How often he can still buy it; none for as often as he likes.
  std::optional<int64_t> PurchasesLeft() const;
  // When the day's limit begins anew, in milliseconds since 1970; none for what has none, or wasn't bought since it last did.
  std::optional<int64_t> LimitEnd() const;

  // For what can be had again after a while
  bool IsTimed() const { return dynamic_cast<const TimedStoreItemObject*>(Object.Get()) != nullptr; }
  // Over when it can be had.
  NetworkTimer Countdown() const;
};

}  // namespace Zal
