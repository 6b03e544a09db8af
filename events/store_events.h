// The store: its items, purchases, the subscription and the welcome for those who return.
#pragma once
#include "commands/forward.h"
#include "core/forward.h"
#include "data/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "platform/forward.h"
#include "session/forward.h"
#include "store/forward.h"
#include "ui/forward.h"

namespace Zal::EventDelegate {

// --- The store is filled, and changes while it is open
using WarmUpStoreHandler = Handler<>;
inline constinit Event<WarmUpStoreHandler> WarmUpStore;
inline void FireWarmUpStore() { WarmUpStore.Raise(); }

using StoreRebuiltHandler = Handler<>;
inline constinit Event<StoreRebuiltHandler> OnStoreRebuilt;
inline void FireStoreRebuilt() { OnStoreRebuilt.Raise(); }

using OnOpenStoreItemHandler = Handler<const std::string&>;
inline constinit Event<OnOpenStoreItemHandler> OnOpenStoreItem;
inline void FireOpenStoreItem(const std::string& itemId) { OnOpenStoreItem.Raise(itemId); }

using ShopProductInspectedHandler = Handler<const Ptr<StoreItemObject>&>;
inline constinit Event<ShopProductInspectedHandler> ShopProductInspected;
inline void FireShopProductInspected(const Ptr<StoreItemObject>& item) { ShopProductInspected.Raise(item); }

using UpdateRealMoneyItemsAvailabilityHandler = Handler<bool>;
inline constinit Event<UpdateRealMoneyItemsAvailabilityHandler> UpdateRealMoneyItemsAvailability;
inline void FireUpdateRealMoneyItemsAvailability(bool state) {
  UpdateRealMoneyItemsAvailability.Raise(state);
}

// --- Items for a limited time
using SpecialOfferAddedToStoreHandler = Handler<>;
inline constinit Event<SpecialOfferAddedToStoreHandler> SpecialOfferAddedToStore;
inline void FireSpecialOfferAddedToStore() { SpecialOfferAddedToStore.Raise(); }

using SpecialOfferRemovedFromStoreHandler = Handler<const Ptr<SpecialOfferEventAdapter>&>;
inline constinit Event<SpecialOfferRemovedFromStoreHandler> SpecialOfferRemovedFromStore;
inline void FireSpecialOfferRemovedFromStore(const Ptr<SpecialOfferEventAdapter>& offer) {
  SpecialOfferRemovedFromStore.Raise(offer);
}

// --- A purchase from the player's wish to the goods
// The bag says what was bought, or why not.
using PurchaseRequestedHandler = Handler<>;
inline constinit Event<PurchaseRequestedHandler> PurchaseRequested;
inline void FirePurchaseRequested() { PurchaseRequested.Raise(); }

using PurchaseGivenHandler = Handler<>;
inline constinit Event<PurchaseGivenHandler> PurchaseGiven;
inline void FirePurchaseGiven() { PurchaseGiven.Raise(); }

using BuyTransactionDone = Handler<const Ptr<Parameters>&>;
inline constinit Event<BuyTransactionDone> OnBuyTransactionDoneEvent;
inline void OnBuyTransactionDone(const Ptr<Parameters>& parameters) {
  OnBuyTransactionDoneEvent.Raise(parameters);
}

using PostBuyTransactionDone = Handler<const Ptr<Parameters>&>;
inline constinit Event<PostBuyTransactionDone> OnPostBuyTransactionDoneEvent;
inline void OnPostBuyTransactionDone(const Ptr<Parameters>& parameters) {
  OnPostBuyTransactionDoneEvent.Raise(parameters);
}

// --- The platform's store
using InAppPurchaseDoneHandler =
    Handler<const Ptr<IRegisterTransactionInformation>&, const Ptr<IPurchaseError>&>;
inline constinit Event<InAppPurchaseDoneHandler> InAppPurchaseDoneEvent;
inline void FireInAppPurchaseDoneEvent(const Ptr<IRegisterTransactionInformation>& info,
                                       const Ptr<IPurchaseError>& error) {
  InAppPurchaseDoneEvent.Raise(info, error);
}

// --- The subscription
using SubscriptionBoughtHandler = Handler<SubscriptionType>;
inline constinit Event<SubscriptionBoughtHandler> SubscriptionBought;
inline void FireSubscriptionBought(SubscriptionType type) { SubscriptionBought.Raise(type); }

using SubscriptionStatusCheckDoneHandler = Handler<bool>;
inline constinit Event<SubscriptionStatusCheckDoneHandler> SubscriptionStatusCheckDone;
inline void FireSubscriptionStatusCheckDone(bool subscribed) {
  SubscriptionStatusCheckDone.Raise(subscribed);
}

using SubscriptionStatusChangedHandler = Handler<SubscriptionType>;
inline constinit Event<SubscriptionStatusChangedHandler> SubscriptionStatusChanged;
inline void FireSubscriptionStatusChanged(SubscriptionType type) { SubscriptionStatusChanged.Raise(type); }

using PopupVipSubscriptionOpenedHandler = Handler<>;
inline constinit Event<PopupVipSubscriptionOpenedHandler> PopupVipSubscriptionOpenedEvent;
inline void FirePopupVipSubscriptionOpenedEvent() { PopupVipSubscriptionOpenedEvent.Raise(); }

// --- Players who return find a gift, offers and a pass of their own
using WelcomeBackGiftTrackingHandler = Handler<PopupWelcomeBackGiftVersion, const std::string&>;
inline constinit Event<WelcomeBackGiftTrackingHandler> WelcomeBackGiftTrackingEvent;
inline void FireWelcomeBackGiftTrackingEvent(PopupWelcomeBackGiftVersion giftVersion,
                                             const std::string& eventTrackingId) {
  WelcomeBackGiftTrackingEvent.Raise(giftVersion, eventTrackingId);
}

// --- The returner's pass
using ReturnerPassUpdatedHandler = Handler<const Ptr<WBReturnerPass>&>;
inline constinit Event<ReturnerPassUpdatedHandler> ReturnerPassUpdatedEvent;
inline void FireReturnerPassUpdatedEvent(const Ptr<WBReturnerPass>& pass) {
  ReturnerPassUpdatedEvent.Raise(pass);
}

}  // namespace Zal::EventDelegate
