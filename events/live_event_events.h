// Live events, news and offers that come and go.
#pragma once
#include "commands/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- The daily login
using DailyLoginSaveRetrievedHandler = Handler<>;
// Retrieving the save and refreshing it are separate events. A view that must be right after both
// subscribes to both, and reads the save itself, since neither event brings it.
inline constinit Event<DailyLoginSaveRetrievedHandler> DailyLoginSaveRetrieved;
inline void FireDailyLoginSaveRetrieved() { DailyLoginSaveRetrieved.Raise(); }

using DailyLoginSaveRefreshedHandler = Handler<>;
inline constinit Event<DailyLoginSaveRefreshedHandler> DailyLoginSaveRefreshed;
inline void FireDailyLoginSaveRefreshed() { DailyLoginSaveRefreshed.Raise(); }

using DailyLoginRewardRetrievedHandler = Handler<const DailyLoginReward_Response&>;
// This response comes as a plain reference, so there is always an object to read.
// DailyLoginDailyResetRetrieved passes a Ptr instead, which a handler tests before use. What is
// needed after the call has to be copied.
inline constinit Event<DailyLoginRewardRetrievedHandler> DailyLoginRewardRetrieved;
inline void FireDailyLoginRewardRetrieved(const DailyLoginReward_Response& response) {
  DailyLoginRewardRetrieved.Raise(response);
}

using DailyLoginDailyResetRetrievedHandler = Handler<const Ptr<GetDailyLoginDailyReset_Response>&>;
inline constinit Event<DailyLoginDailyResetRetrievedHandler> DailyLoginDailyResetRetrieved;
inline void FireDailyLoginDailyResetRetrieved(const Ptr<GetDailyLoginDailyReset_Response>& response) {
  DailyLoginDailyResetRetrieved.Raise(response);
}

using DailyLoginPopupClosedHandler = Handler<>;
inline constinit Event<DailyLoginPopupClosedHandler> DailyLoginPopupClosed;
inline void FireDailyLoginPopupClosed() { DailyLoginPopupClosed.Raise(); }

using DailyLoginTrackingEventHandler = Handler<int64_t, int32_t, int64_t>;
inline constinit Event<DailyLoginTrackingEventHandler> DailyLoginTrackingEvent;
// The three numbers convert into each other, so their order is all that protects them:
// FireDailyLoginTrackingEvent(12, 2, 1) stands for twelve days collected, two big gifts and one
// reset.
inline void FireDailyLoginTrackingEvent(int64_t gridDaysCollected, int32_t bigGiftsCollected,
                                        int64_t gridResets) {
  DailyLoginTrackingEvent.Raise(gridDaysCollected, bigGiftsCollected, gridResets);
}

// --- Featured news, shown when the main menu opens
using FeaturedNewsStartFlowHandler = Handler<>;
inline constinit Event<FeaturedNewsStartFlowHandler> FeaturedNewsStartFlow;
inline void FireFeaturedNewsStartFlow() { FeaturedNewsStartFlow.Raise(); }

using FeaturedNewsPopupsStartHandler = Handler<>;
inline constinit Event<FeaturedNewsPopupsStartHandler> FeaturedNewsPopupsStart;
inline void FireFeaturedNewsPopupsStart() { FeaturedNewsPopupsStart.Raise(); }

using FeaturedNewsPopupsDoneHandler = Handler<>;
// Whoever waits for the popups to end waits for this. FireFeatureNewsPopupFailed doesn't raise it,
// so after a failure the raiser has to send this one too, or the waiting code must listen to both.
inline constinit Event<FeaturedNewsPopupsDoneHandler> FeaturedNewsPopupsDone;
inline void FireFeaturedNewsPopupsDone() { FeaturedNewsPopupsDone.Raise(); }

using FeatureNewsPopupFailedHandler = Handler<const std::string&>;
// Spelt Feature and not Featured, so a search for the names of its neighbours misses it.
inline constinit Event<FeatureNewsPopupFailedHandler> FeatureNewsPopupFailed;
inline void FireFeatureNewsPopupFailed(const std::string& error) { FeatureNewsPopupFailed.Raise(error); }

using PopupNewsOpenedHandler = Handler<>;
inline constinit Event<PopupNewsOpenedHandler> PopupNewsOpenedEvent;
inline void FirePopupNewsOpenedEvent() { PopupNewsOpenedEvent.Raise(); }

// --- The news centre
using WeeklyDayItemPressedHandler = Handler<int32_t>;
inline constinit Event<WeeklyDayItemPressedHandler> OnWeeklyDayItemPressed;
inline void FireWeeklyDayItemPressed(int32_t index) { OnWeeklyDayItemPressed.Raise(index); }

using NewsEventReadHandler = Handler<int32_t>;
// The index has a meaning only in the list that the raiser counted in. If the news have been
// sorted or reloaded since, the same number can point at another piece.
inline constinit Event<NewsEventReadHandler> NewsEventRead;
inline void FireNewsEventRead(int32_t index) { NewsEventRead.Raise(index); }

using NewsEventEndHandler = Handler<int32_t>;
inline constinit Event<NewsEventEndHandler> NewsEventEndEvent;
inline void FireNewsEventEnd(int32_t index) { NewsEventEndEvent.Raise(index); }

// Something on the page has another height now.
using UpdateNewsDetailedViewSizeHandler = Handler<>;
// Neither the item nor its new height is passed, so the listener measures the whole page afresh.
inline constinit Event<UpdateNewsDetailedViewSizeHandler> OnUpdateNewsDetailedViewSize;
inline void FireUpdateNewsDetailedViewSize() { OnUpdateNewsDetailedViewSize.Raise(); }

// What the player does with a piece of news or, where all but the action is "na", with all of them.
using NewsCenterTrackingHandler = Handler<const Properties&>;
inline constinit Event<NewsCenterTrackingHandler> NewsCenterTrackingEvent;
// The properties go on as they are: nothing here fills in "na" for a value that was left out, so
// the caller sets them all.
inline void FireNewsCenterEvent(const Properties& parameters) { NewsCenterTrackingEvent.Raise(parameters); }

// --- Events in which all players work for one goal
using CommunityEventsHubClosedHandler = Handler<>;
inline constinit Event<CommunityEventsHubClosedHandler> CommunityEventsHubClosed;
inline void FireCommunityEventsHubClosed() { CommunityEventsHubClosed.Raise(); }

using CommunityEventsSaveRetrievedHandler =
    Handler<const CommunityEventsSave& /*former*/, const CommunityEventsSave&>;
// Both saves are passed so that a listener can find out what has changed. The raiser has to keep a
// copy of the former one before storing the new one; two references to the same object would show
// no change at all.
inline constinit Event<CommunityEventsSaveRetrievedHandler> CommunityEventsSaveRetrieved;
// Swapped saves compile, and progress then looks like loss: a value that rose from 40 to 55 would
// seem to have fallen by 15.
inline void FireCommunityEventsSaveRetrieved(const CommunityEventsSave& former,
                                             const CommunityEventsSave& save) {
  CommunityEventsSaveRetrieved.Raise(former, save);
}

using CommunityEventActionResponseReceivedHandler = Handler<>;
inline constinit Event<CommunityEventActionResponseReceivedHandler> CommunityEventActionResponseReceivedEvent;
inline void FireCommunityEventActionResponseReceived() { CommunityEventActionResponseReceivedEvent.Raise(); }

// When the player has seen his reward, or the server has refused it.
using CommunityEventRewardCollectedHandler = Handler<const std::string&, bool>;
// It comes after a refusal too, with success false, so a listener can end its waiting in both
// cases but must look at the flag before it counts the reward as received. The id tells whether
// its own counter is meant.
inline constinit Event<CommunityEventRewardCollectedHandler> CommunityEventRewardCollected;
inline void FireCommunityEventRewardCollected(const std::string& counterUniqueId, bool success) {
  CommunityEventRewardCollected.Raise(counterUniqueId, success);
}

// --- Offers that fit what the player does
using ConditionalUpsellRetrievedHandler = Handler<const Ptr<GetConditionalUpsell_Response>&>;
inline constinit Event<ConditionalUpsellRetrievedHandler> ConditionalUpsellRetrieved;
inline void FireConditionalUpsellRetrieved(const Ptr<GetConditionalUpsell_Response>& response) {
  ConditionalUpsellRetrieved.Raise(response);
}

using OpenConditionalOfferHandler = Handler<>;
// The offer isn't named here. The listener needs it beforehand, for instance from
// ConditionalUpsellRetrieved, and opening before that response has come leaves it with nothing to
// show.
inline constinit Event<OpenConditionalOfferHandler> OpenConditionalOffer;
inline void FireOpenConditionalOffer() { OpenConditionalOffer.Raise(); }

using CloseConditionalOfferHandler = Handler<>;
inline constinit Event<CloseConditionalOfferHandler> CloseConditionalOffer;
inline void FireCloseConditionalOffer() { CloseConditionalOffer.Raise(); }

using ContextualOffersSaveRetrievedHandler = Handler<const Ptr<GetContextualOffersSave_Response>&>;
inline constinit Event<ContextualOffersSaveRetrievedHandler> ContextualOffersSaveRetrieved;
inline void FireContextualOffersSaveRetrieved(const Ptr<GetContextualOffersSave_Response>& response) {
  ContextualOffersSaveRetrieved.Raise(response);
}

using ContextualOfferShownEventHandler = Handler<const std::string&, const std::string&, bool, bool>;
inline constinit Event<ContextualOfferShownEventHandler> ContextualOfferShown;
// The two flags stand side by side and swap unnoticed: true, false means that the offer went to
// the queue and isn't a one-time offer.
inline void FireContextualOfferShown(const std::string& popupId, const std::string& customAction,
                                     bool sentToQueue, bool oneTimeOffer) {
  ContextualOfferShown.Raise(popupId, customAction, sentToQueue, oneTimeOffer);
}

using ContextualOfferPurchaseEventHandler =
    Handler<const std::string&, const std::string&, const std::string&, const std::string&>;
// The function that raises this has Shown at the end of its name, but the event is
// ContextualOfferPurchase. ContextualOfferShown is another event with other arguments, and it
// isn't raised along with this one.
inline constinit Event<ContextualOfferPurchaseEventHandler> ContextualOfferPurchase;
inline void FireContextualOfferPurchaseShown(const std::string& subFeatureId, const std::string& description,
                                             const std::string& context, const std::string& subContext) {
  ContextualOfferPurchase.Raise(subFeatureId, description, context, subContext);
}

}  // namespace Zal::EventDelegate
