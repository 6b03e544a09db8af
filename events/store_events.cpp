/*
 * Names the store's events at namespace scope, with the handler types that the header gives them.
 * The lines hold no logic: code elsewhere attaches listeners to these objects, and the header's
 * small functions raise them. Each line has constinit, so the compiler demands a constant initial
 * state, and a static constructor may attach a listener whatever the order in which the program's
 * units start.
 */
#include "events/store_events.h"

namespace Zal::EventDelegate {

constinit Event<WarmUpStoreHandler> WarmUpStore;
constinit Event<StoreRebuiltHandler> OnStoreRebuilt;
constinit Event<OnOpenStoreItemHandler> OnOpenStoreItem;
constinit Event<ShopProductInspectedHandler> ShopProductInspected;
constinit Event<UpdateRealMoneyItemsAvailabilityHandler> UpdateRealMoneyItemsAvailability;

constinit Event<SpecialOfferAddedToStoreHandler> SpecialOfferAddedToStore;
constinit Event<SpecialOfferRemovedFromStoreHandler> SpecialOfferRemovedFromStore;

constinit Event<PurchaseRequestedHandler> PurchaseRequested;
constinit Event<PurchaseGivenHandler> PurchaseGiven;
constinit Event<BuyTransactionDone> OnBuyTransactionDoneEvent;
constinit Event<PostBuyTransactionDone> OnPostBuyTransactionDoneEvent;

constinit Event<InAppPurchaseDoneHandler> InAppPurchaseDoneEvent;

constinit Event<SubscriptionBoughtHandler> SubscriptionBought;
constinit Event<SubscriptionStatusCheckDoneHandler> SubscriptionStatusCheckDone;
constinit Event<SubscriptionStatusChangedHandler> SubscriptionStatusChanged;
constinit Event<PopupVipSubscriptionOpenedHandler> PopupVipSubscriptionOpenedEvent;

constinit Event<WelcomeBackGiftTrackingHandler> WelcomeBackGiftTrackingEvent;

constinit Event<ReturnerPassUpdatedHandler> ReturnerPassUpdatedEvent;

}  // namespace Zal::EventDelegate
