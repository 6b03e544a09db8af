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
using StoreItemsListRetrievedHandler = Handler<const Ptr<GetStoreItemsList_Response>&>;
extern Event<StoreItemsListRetrievedHandler> StoreItemsListRetrieved;
inline void FireStoreItemsListRetrieved(const Ptr<GetStoreItemsList_Response>& response) {
  StoreItemsListRetrieved.Raise(response);
}

using WarmUpStoreHandler = Handler<>;
extern Event<WarmUpStoreHandler> WarmUpStore;
inline void FireWarmUpStore() { WarmUpStore.Raise(); }

using StoreRebuiltHandler = Handler<>;
extern Event<StoreRebuiltHandler> OnStoreRebuilt;
inline void FireStoreRebuilt() { OnStoreRebuilt.Raise(); }

using OnStoreSectionRefreshHandler = Handler<>;
extern Event<OnStoreSectionRefreshHandler> OnStoreSectionRefresh;
inline void FireOnStoreSectionRefresh() { OnStoreSectionRefresh.Raise(); }

using OnOpenStoreItemHandler = Handler<const std::string&>;
extern Event<OnOpenStoreItemHandler> OnOpenStoreItem;
inline void FireOpenStoreItem(const std::string& itemId) { OnOpenStoreItem.Raise(itemId); }

using ShopProductInspectedHandler = Handler<const Ptr<StoreItemObject>&>;
extern Event<ShopProductInspectedHandler> ShopProductInspected;
inline void FireShopProductInspected(const Ptr<StoreItemObject>& item) { ShopProductInspected.Raise(item); }

using UpdateRealMoneyItemsAvailabilityHandler = Handler<bool>;
extern Event<UpdateRealMoneyItemsAvailabilityHandler> UpdateRealMoneyItemsAvailability;
inline void FireUpdateRealMoneyItemsAvailability(bool state) {
  UpdateRealMoneyItemsAvailability.Raise(state);
}

// --- Items for a limited time
using UpdateTimedStoreItem = Handler<const std::string&, int64_t>;
extern Event<UpdateTimedStoreItem> UpdateTimedStoreItemEvent;
inline void OnUpdateTimedStoreItem(const std::string& storeItemGuid, int64_t remainingInSeconds) {
  UpdateTimedStoreItemEvent.Raise(storeItemGuid, remainingInSeconds);
}

using OnStoreItemTimeExpiredHandler = Handler<>;
extern Event<OnStoreItemTimeExpiredHandler> OnStoreItemTimeExpired;
inline void FireStoreItemTimeExpiredEvent() { OnStoreItemTimeExpired.Raise(); }

using SpecialOfferAddedToStoreHandler = Handler<>;
extern Event<SpecialOfferAddedToStoreHandler> SpecialOfferAddedToStore;
inline void FireSpecialOfferAddedToStore() { SpecialOfferAddedToStore.Raise(); }

using SpecialOfferRemovedFromStoreHandler = Handler<const Ptr<SpecialOfferEventAdapter>&>;
extern Event<SpecialOfferRemovedFromStoreHandler> SpecialOfferRemovedFromStore;
inline void FireSpecialOfferRemovedFromStore(const Ptr<SpecialOfferEventAdapter>& offer) {
  SpecialOfferRemovedFromStore.Raise(offer);
}

using RemoveBigOfferHandler = Handler<>;
extern Event<RemoveBigOfferHandler> RemoveBigOfferEvent;
inline void FireRemoveBigOfferEvent() { RemoveBigOfferEvent.Raise(); }

using OnFreeIncubatorAdChoiceHandler = Handler<BonusAdChoice>;
extern Event<OnFreeIncubatorAdChoiceHandler> OnFreeIncubatorAdChoiceEvent;
inline void FireOnFreeIncubatorAdChoiceEvent(BonusAdChoice bonusChoice) {
  OnFreeIncubatorAdChoiceEvent.Raise(bonusChoice);
}

// --- A purchase from the player's wish to the goods
// The bag says what was bought, or why not.
using PurchaseRequestedHandler = Handler<>;
extern Event<PurchaseRequestedHandler> PurchaseRequested;
inline void FirePurchaseRequested() { PurchaseRequested.Raise(); }

using PurchaseGivenHandler = Handler<>;
extern Event<PurchaseGivenHandler> PurchaseGiven;
inline void FirePurchaseGiven() { PurchaseGiven.Raise(); }

using BuyTransactionDone = Handler<const Ptr<Parameters>&>;
extern Event<BuyTransactionDone> OnBuyTransactionDoneEvent;
inline void OnBuyTransactionDone(const Ptr<Parameters>& parameters) {
  OnBuyTransactionDoneEvent.Raise(parameters);
}

using PostBuyTransactionDone = Handler<const Ptr<Parameters>&>;
extern Event<PostBuyTransactionDone> OnPostBuyTransactionDoneEvent;
inline void OnPostBuyTransactionDone(const Ptr<Parameters>& parameters) {
  OnPostBuyTransactionDoneEvent.Raise(parameters);
}

using ChoicePopupClosedHandler = Handler<const Ptr<ChoicePopup>&, const Ptr<Parameters>&>;
extern Event<ChoicePopupClosedHandler> ChoicePopupClosedEvent;
inline void FireChoicePopupClosedEvent(const Ptr<ChoicePopup>& popup, const Ptr<Parameters>& parameters) {
  ChoicePopupClosedEvent.Raise(popup, parameters);
}

// --- The platform's store
using InAppPurchaseInitializedHandler = Handler<const Ptr<InitializedEventArgs>&>;
extern Event<InAppPurchaseInitializedHandler> InAppPurchaseInitializedEvent;
inline void FireInAppPurchaseInitialized(const Ptr<InitializedEventArgs>& result) {
  InAppPurchaseInitializedEvent.Raise(result);
}

using InAppPurchaseDoneHandler =
    Handler<const Ptr<IRegisterTransactionInformation>&, const Ptr<IPurchaseError>&>;
extern Event<InAppPurchaseDoneHandler> InAppPurchaseDoneEvent;
inline void FireInAppPurchaseDoneEvent(const Ptr<IRegisterTransactionInformation>& info,
                                       const Ptr<IPurchaseError>& error) {
  InAppPurchaseDoneEvent.Raise(info, error);
}

// --- The subscription
using SubscriptionBoughtHandler = Handler<SubscriptionType>;
extern Event<SubscriptionBoughtHandler> SubscriptionBought;
inline void FireSubscriptionBought(SubscriptionType type) { SubscriptionBought.Raise(type); }

using SubscriptionStatusCheckDoneHandler = Handler<bool>;
extern Event<SubscriptionStatusCheckDoneHandler> SubscriptionStatusCheckDone;
inline void FireSubscriptionStatusCheckDone(bool subscribed) {
  SubscriptionStatusCheckDone.Raise(subscribed);
}

using SubscriptionStatusChangedHandler = Handler<SubscriptionType>;
extern Event<SubscriptionStatusChangedHandler> SubscriptionStatusChanged;
inline void FireSubscriptionStatusChanged(SubscriptionType type) { SubscriptionStatusChanged.Raise(type); }

using SubscriptionSignUpHandler =
    Handler<const std::string&, const GameContext&, const GameSubcontext&, const Ptr<Parameters>&>;
extern Event<SubscriptionSignUpHandler> SubscriptionSignUpEvent;
inline void FireSubscriptionSignUpEvent(const std::string& popupName, const GameContext& context,
                                        const GameSubcontext& subcontext, const Ptr<Parameters>& parameters) {
  SubscriptionSignUpEvent.Raise(popupName, context, subcontext, parameters);
}

using PopupVipSubscriptionOpenedHandler = Handler<>;
extern Event<PopupVipSubscriptionOpenedHandler> PopupVipSubscriptionOpenedEvent;
inline void FirePopupVipSubscriptionOpenedEvent() { PopupVipSubscriptionOpenedEvent.Raise(); }

using FreeTrialRewardsToClaimHandler = Handler<bool>;
extern Event<FreeTrialRewardsToClaimHandler> FreeTrialRewardsToClaim;
inline void FireFreeTrialRewardsToClaim(bool state) { FreeTrialRewardsToClaim.Raise(state); }

// --- Players who return find a gift, offers and a pass of their own
using WelcomeBackSaveLoadedHandler = Handler<>;
extern Event<WelcomeBackSaveLoadedHandler> WelcomeBackSaveLoaded;
inline void FireWelcomeBackSaveLoaded() { WelcomeBackSaveLoaded.Raise(); }

using WelcomeBackGiftTrackingHandler = Handler<PopupWelcomeBackGiftVersion, const std::string&>;
extern Event<WelcomeBackGiftTrackingHandler> WelcomeBackGiftTrackingEvent;
inline void FireWelcomeBackGiftTrackingEvent(PopupWelcomeBackGiftVersion giftVersion,
                                             const std::string& eventTrackingId) {
  WelcomeBackGiftTrackingEvent.Raise(giftVersion, eventTrackingId);
}

using WBFeatureTimeExpiredHandler = Handler<WelcomeBackTabId>;
extern Event<WBFeatureTimeExpiredHandler> WBFeatureTimeExpiredEvent;
inline void FireWBFeatureTimeExpiredEvent(WelcomeBackTabId tab) { WBFeatureTimeExpiredEvent.Raise(tab); }

// --- The returner's pass
using ReturnerPassUpdatedHandler = Handler<const Ptr<WBReturnerPass>&>;
extern Event<ReturnerPassUpdatedHandler> ReturnerPassUpdatedEvent;
inline void FireReturnerPassUpdatedEvent(const Ptr<WBReturnerPass>& pass) {
  ReturnerPassUpdatedEvent.Raise(pass);
}

using BuyReturnerPassHandler = Handler<bool>;
extern Event<BuyReturnerPassHandler> BuyReturnerPassEvent;
inline void FireBuyReturnerPassEvent(bool success) { BuyReturnerPassEvent.Raise(success); }

using ReturnerPassRewardStateChangedHandler = Handler<int32_t>;
extern Event<ReturnerPassRewardStateChangedHandler> ReturnerPassRewardStateChangedEvent;
inline void FireReturnerPassRewardStateChangedEvent(int32_t index) {
  ReturnerPassRewardStateChangedEvent.Raise(index);
}

using ReturnerPassRewardCollectedHandler = Handler<>;
extern Event<ReturnerPassRewardCollectedHandler> ReturnerPassRewardCollectedEvent;
inline void FireReturnerPassRewardCollectedEvent() { ReturnerPassRewardCollectedEvent.Raise(); }

using CollectReturnerPassRewardHandler = Handler<const std::string&, int32_t, const Ptr<Parameters>&>;
extern Event<CollectReturnerPassRewardHandler> OnCollectReturnerPassReward;
inline void FireCollectReturnerPassReward(const std::string& trackGuid, int32_t rewardIndex,
                                          const Ptr<Parameters>& rewardParameters) {
  OnCollectReturnerPassReward.Raise(trackGuid, rewardIndex, rewardParameters);
}

using CollectReturnerPassRewardFailedHandler = Handler<>;
extern Event<CollectReturnerPassRewardFailedHandler> OnCollectReturnerPassRewardFailed;
inline void FireCollectReturnerPassRewardFailed() { OnCollectReturnerPassRewardFailed.Raise(); }

}  // namespace Zal::EventDelegate
