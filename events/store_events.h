// The store: its items, purchases, the subscription and the welcome for those who return.
#pragma once
#include "commands/forward.h"
#include "core/forward.h"
#include "data/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "session/forward.h"
#include "store/forward.h"
#include "ui/forward.h"

namespace Zal::EventDelegate {

// --- The store is filled, and changes while it is open
using StoreItemsListRetrievedHandler = Handler<const Ptr<GetStoreItemsList_Response>&>;
// The same pattern holds down to the end of the header: listeners attach to the variable, and
// callers use the function, which only forwards its arguments. The inline matters, because it
// gives the whole program one object. Were it static instead, a unit could raise its own copy and
// the listeners attached in another unit would hear nothing.
inline constinit Event<StoreItemsListRetrievedHandler> StoreItemsListRetrieved;
inline void FireStoreItemsListRetrieved(const Ptr<GetStoreItemsList_Response>& response) {
  StoreItemsListRetrieved.Raise(response);
}

using WarmUpStoreHandler = Handler<>;
inline constinit Event<WarmUpStoreHandler> WarmUpStore;
inline void FireWarmUpStore() { WarmUpStore.Raise(); }

using StoreRebuiltHandler = Handler<>;
// No data travels with this, so a listener must read the store for itself. Whoever raises it
// should have the new contents in place before the call.
inline constinit Event<StoreRebuiltHandler> OnStoreRebuilt;
inline void FireStoreRebuilt() { OnStoreRebuilt.Raise(); }

using OnStoreSectionRefreshHandler = Handler<>;
// Its handler is the same type as that of the two events above, since an alias makes no new type.
// A listener attached to the wrong one of them still compiles.
inline constinit Event<OnStoreSectionRefreshHandler> OnStoreSectionRefresh;
inline void FireOnStoreSectionRefresh() { OnStoreSectionRefresh.Raise(); }

using OnOpenStoreItemHandler = Handler<const std::string&>;
// The id comes as a reference to the caller's string. A listener that needs it later, say in a
// callback, has to copy the string and not keep the reference.
inline constinit Event<OnOpenStoreItemHandler> OnOpenStoreItem;
inline void FireOpenStoreItem(const std::string& itemId) { OnOpenStoreItem.Raise(itemId); }

using ShopProductInspectedHandler = Handler<const Ptr<StoreItemObject>&>;
// Here the item itself is handed over, where OnOpenStoreItem gives only an id. To hold on to it,
// copy the Ptr, as the reference may end with the call.
inline constinit Event<ShopProductInspectedHandler> ShopProductInspected;
inline void FireShopProductInspected(const Ptr<StoreItemObject>& item) { ShopProductInspected.Raise(item); }

using UpdateRealMoneyItemsAvailabilityHandler = Handler<bool>;
// One flag and no item id: a listener can't single out an item from it and has to apply the state
// to the whole group.
inline constinit Event<UpdateRealMoneyItemsAvailabilityHandler> UpdateRealMoneyItemsAvailability;
inline void FireUpdateRealMoneyItemsAvailability(bool state) {
  UpdateRealMoneyItemsAvailability.Raise(state);
}

// --- Items for a limited time
// Seconds until the item can be had again; told every few seconds.
using UpdateTimedStoreItem = Handler<const std::string&, int64_t>;
// The time is a plain count of seconds, which the listener splits up for display: 90061 is one
// day, one hour, one minute and one second.
inline constinit Event<UpdateTimedStoreItem> UpdateTimedStoreItemEvent;
inline void OnUpdateTimedStoreItem(const std::string& storeItemGuid, int64_t remainingInSeconds) {
  UpdateTimedStoreItemEvent.Raise(storeItemGuid, remainingInSeconds);
}

using OnStoreItemTimeExpiredHandler = Handler<>;
// Unlike the countdown above, this doesn't say whose time has run out, so a listener has to look
// through its timed items.
inline constinit Event<OnStoreItemTimeExpiredHandler> OnStoreItemTimeExpired;
inline void FireStoreItemTimeExpiredEvent() { OnStoreItemTimeExpired.Raise(); }

using OnFreeIncubatorAdChoiceHandler = Handler<BonusAdChoice>;
inline constinit Event<OnFreeIncubatorAdChoiceHandler> OnFreeIncubatorAdChoiceEvent;
inline void FireOnFreeIncubatorAdChoiceEvent(BonusAdChoice bonusChoice) {
  OnFreeIncubatorAdChoiceEvent.Raise(bonusChoice);
}

// Any live event has begun.
using SpecialOfferAddedToStoreHandler = Handler<>;
inline constinit Event<SpecialOfferAddedToStoreHandler> SpecialOfferAddedToStore;
inline void FireSpecialOfferAddedToStore() { SpecialOfferAddedToStore.Raise(); }

using SpecialOfferRemovedFromStoreHandler = Handler<const Ptr<SpecialOfferEventAdapter>&>;
// The removed offer comes along, so a listener can take out just that one.
// SpecialOfferAddedToStore names none, and after it the offers must be looked through again.
inline constinit Event<SpecialOfferRemovedFromStoreHandler> SpecialOfferRemovedFromStore;
inline void FireSpecialOfferRemovedFromStore(const Ptr<SpecialOfferEventAdapter>& offer) {
  SpecialOfferRemovedFromStore.Raise(offer);
}

// The player has bought the last one of a big offer.
using RemoveBigOfferHandler = Handler<>;
inline constinit Event<RemoveBigOfferHandler> RemoveBigOfferEvent;
inline void FireRemoveBigOfferEvent() { RemoveBigOfferEvent.Raise(); }

// --- A purchase from the player's wish to the goods
// The bag says what was bought, or why not.
using PurchaseRequestedHandler = Handler<>;
inline constinit Event<PurchaseRequestedHandler> PurchaseRequested;
inline void FirePurchaseRequested() { PurchaseRequested.Raise(); }

// Also when it has failed.
using PurchaseGivenHandler = Handler<>;
// No success flag is passed, so the call alone is no proof that the player got anything. A
// listener may use it to end a wait, but not to count goods.
inline constinit Event<PurchaseGivenHandler> PurchaseGiven;
inline void FirePurchaseGiven() { PurchaseGiven.Raise(); }

using BuyTransactionDone = Handler<const Ptr<Parameters>&>;
// Despite its name, OnBuyTransactionDone is the function that raises. Listeners belong on the
// variable that ends in Event.
inline constinit Event<BuyTransactionDone> OnBuyTransactionDoneEvent;
inline void OnBuyTransactionDone(const Ptr<Parameters>& parameters) {
  OnBuyTransactionDoneEvent.Raise(parameters);
}

using PostBuyTransactionDone = Handler<const Ptr<Parameters>&>;
// Takes the same bag type as the event before it, so the compiler won't notice if the two are
// confused. Nothing here raises this one after the other: that order is kept by the callers.
inline constinit Event<PostBuyTransactionDone> OnPostBuyTransactionDoneEvent;
inline void OnPostBuyTransactionDone(const Ptr<Parameters>& parameters) {
  OnPostBuyTransactionDoneEvent.Raise(parameters);
}

// How he has answered a popup that offered him something. The bag is that of the purchase, or none when he has let it go.
using ChoicePopupClosedHandler = Handler<const OfferedChoice&, const Ptr<Parameters>&>;
// Test the bag before reading it, as it is null when he has declined. The choice is a reference
// and so is there in both cases.
inline constinit Event<ChoicePopupClosedHandler> ChoicePopupClosedEvent;
inline void FireChoicePopupClosedEvent(const OfferedChoice& choice, const Ptr<Parameters>& parameters) {
  ChoicePopupClosedEvent.Raise(choice, parameters);
}

// --- The platform's store
// With why nothing can be bought, or none.
using InAppPurchaseInitializedHandler = Handler<const Ptr<StoreInitializationError>&>;
// Both outcomes come through this one event, and the pointer tells them apart: null means that
// buying is possible. A listener that only waits for the call would take a failure for success.
inline constinit Event<InAppPurchaseInitializedHandler> InAppPurchaseInitializedEvent;
inline void FireInAppPurchaseInitialized(const Ptr<StoreInitializationError>& error) {
  InAppPurchaseInitializedEvent.Raise(error);
}

using InAppPurchaseDoneHandler =
    Handler<const Ptr<IRegisterTransactionInformation>&, const Ptr<IPurchaseError>&>;
// Success and failure share this event too, so a listener has to look at the pointers before it
// uses them. Nothing here enforces that exactly one of them is set.
inline constinit Event<InAppPurchaseDoneHandler> InAppPurchaseDoneEvent;
inline void FireInAppPurchaseDoneEvent(const Ptr<IRegisterTransactionInformation>& info,
                                       const Ptr<IPurchaseError>& error) {
  InAppPurchaseDoneEvent.Raise(info, error);
}

using CloseIapLoadingHandler = Handler<>;
inline constinit Event<CloseIapLoadingHandler> CloseIapLoading;
inline void FireCloseIapLoading() { CloseIapLoading.Raise(); }

// --- The subscription
using SubscriptionBoughtHandler = Handler<SubscriptionType>;
// Shares its handler type with SubscriptionStatusChanged. A listener that should hear of a
// purchase and of later changes has to be attached to both, as neither function raises the other
// event.
inline constinit Event<SubscriptionBoughtHandler> SubscriptionBought;
inline void FireSubscriptionBought(SubscriptionType type) { SubscriptionBought.Raise(type); }

using SubscriptionStatusCheckDoneHandler = Handler<bool>;
// Answers only yes or no. A listener that must know which subscription it is can't learn it from
// this call.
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

// Where he was when he joined, and the bag of the purchase.
using SubscriptionSignUpHandler =
    Handler<const std::string&, const std::string&, const std::string&, const Ptr<Parameters>&>;
// The three strings go in the order popup, context, subcontext. They have the same type, so
// swapped arguments compile and would only show up as wrong values at the listeners.
inline constinit Event<SubscriptionSignUpHandler> SubscriptionSignUpEvent;
inline void FireSubscriptionSignUpEvent(const std::string& popupName, const std::string& context,
                                        const std::string& subContext, const Ptr<Parameters>& parameters) {
  SubscriptionSignUpEvent.Raise(popupName, context, subContext, parameters);
}

// --- Players who return find a gift, offers and a pass of their own
using WelcomeBackGiftTrackingHandler = Handler<PopupWelcomeBackGiftVersion, const std::string&>;
inline constinit Event<WelcomeBackGiftTrackingHandler> WelcomeBackGiftTrackingEvent;
inline void FireWelcomeBackGiftTrackingEvent(PopupWelcomeBackGiftVersion giftVersion,
                                             const std::string& eventTrackingId) {
  WelcomeBackGiftTrackingEvent.Raise(giftVersion, eventTrackingId);
}

using WelcomeBackSaveLoadedHandler = Handler<>;
inline constinit Event<WelcomeBackSaveLoadedHandler> WelcomeBackSaveLoaded;
inline void FireWelcomeBackSaveLoaded() { WelcomeBackSaveLoaded.Raise(); }

// The pass is over, or no offer is left.
using WBFeatureTimeExpiredHandler = Handler<WelcomeBackTabId>;
// One event serves several features, so a listener has to compare the tab with its own before it
// closes anything.
inline constinit Event<WBFeatureTimeExpiredHandler> WBFeatureTimeExpiredEvent;
inline void FireWBFeatureTimeExpiredEvent(WelcomeBackTabId tab) { WBFeatureTimeExpiredEvent.Raise(tab); }

// --- The returner's pass
using ReturnerPassUpdatedHandler = Handler<const Ptr<WBReturnerPass>&>;
inline constinit Event<ReturnerPassUpdatedHandler> ReturnerPassUpdatedEvent;
inline void FireReturnerPassUpdatedEvent(const Ptr<WBReturnerPass>& pass) {
  ReturnerPassUpdatedEvent.Raise(pass);
}

using BuyReturnerPassHandler = Handler<bool>;
// Raised for a failed purchase as well, with false. The pass isn't included, so a listener that
// shows it must have it from elsewhere, such as ReturnerPassUpdatedEvent.
inline constinit Event<BuyReturnerPassHandler> BuyReturnerPassEvent;
inline void FireBuyReturnerPassEvent(bool success) { BuyReturnerPassEvent.Raise(success); }

using ReturnerPassRewardStateChangedHandler = Handler<int32_t>;
// Only the index is sent, not the new state. The state should therefore be stored before this is
// raised, or a listener that looks it up may find the old one.
inline constinit Event<ReturnerPassRewardStateChangedHandler> ReturnerPassRewardStateChangedEvent;
inline void FireReturnerPassRewardStateChangedEvent(int32_t index) {
  ReturnerPassRewardStateChangedEvent.Raise(index);
}

// The server has given a step's reward, or refused it.
using CollectReturnerPassRewardHandler = Handler<const Ptr<CollectReturnerPassReward_Response>&>;
inline constinit Event<CollectReturnerPassRewardHandler> OnCollectReturnerPassReward;
inline void FireCollectReturnerPassReward(const Ptr<CollectReturnerPassReward_Response>& response) {
  OnCollectReturnerPassReward.Raise(response);
}

using CollectReturnerPassRewardFailedHandler = Handler<>;
// Has no response and no index, so a listener can undo a waiting display but can't tell from this
// which step failed or why.
inline constinit Event<CollectReturnerPassRewardFailedHandler> OnCollectReturnerPassRewardFailed;
inline void FireCollectReturnerPassRewardFailed() { OnCollectReturnerPassRewardFailed.Raise(); }

// The player has seen it.
using ReturnerPassRewardCollectedHandler = Handler<>;
inline constinit Event<ReturnerPassRewardCollectedHandler> ReturnerPassRewardCollectedEvent;
inline void FireReturnerPassRewardCollectedEvent() { ReturnerPassRewardCollectedEvent.Raise(); }

}  // namespace Zal::EventDelegate
