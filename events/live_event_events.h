// Live events, news and offers that come and go.
#pragma once
#include "commands/forward.h"
#include "events/event.h"
#include "net/protocol/forward.h"
#include "ui/forward.h"

namespace Zal::EventDelegate {

// --- The daily login
using DailyLoginSaveRetrievedHandler = Handler<>;
extern Event<DailyLoginSaveRetrievedHandler> DailyLoginSaveRetrieved;
inline void FireDailyLoginSaveRetrieved() { DailyLoginSaveRetrieved.Raise(); }

using DailyLoginSaveRefreshedHandler = Handler<>;
extern Event<DailyLoginSaveRefreshedHandler> DailyLoginSaveRefreshed;
inline void FireDailyLoginSaveRefreshed() { DailyLoginSaveRefreshed.Raise(); }

using DailyLoginRewardRetrievedHandler = Handler<const Ptr<OrvexNet::GameServerMap>&>;
extern Event<DailyLoginRewardRetrievedHandler> DailyLoginRewardRetrieved;
inline void FireDailyLoginRewardRetrieved(const Ptr<OrvexNet::GameServerMap>& saveOverwrite) {
  DailyLoginRewardRetrieved.Raise(saveOverwrite);
}

using DailyLoginDailyResetRetrievedHandler = Handler<const Ptr<OrvexNet::GameServerMap>&>;
extern Event<DailyLoginDailyResetRetrievedHandler> DailyLoginDailyResetRetrieved;
inline void FireDailyLoginDailyResetRetrieved(const Ptr<OrvexNet::GameServerMap>& saveOverwrite) {
  DailyLoginDailyResetRetrieved.Raise(saveOverwrite);
}

using DailyLoginPopupClosedHandler = Handler<>;
extern Event<DailyLoginPopupClosedHandler> DailyLoginPopupClosed;
inline void FireDailyLoginPopupClosed() { DailyLoginPopupClosed.Raise(); }

using DailyLoginTrackingEventHandler = Handler<int32_t, int32_t, int32_t>;
extern Event<DailyLoginTrackingEventHandler> DailyLoginTrackingEvent;
inline void FireDailyLoginTrackingEvent(int32_t gridDaysCollected, int32_t bigGiftsCollected,
                                        int32_t gridResets) {
  DailyLoginTrackingEvent.Raise(gridDaysCollected, bigGiftsCollected, gridResets);
}

// --- Featured news, shown when the main menu opens
using FeaturedNewsStartFlowHandler = Handler<>;
extern Event<FeaturedNewsStartFlowHandler> FeaturedNewsStartFlow;
inline void FireFeaturedNewsStartFlow() { FeaturedNewsStartFlow.Raise(); }

using FeaturedNewsPopupsStartHandler = Handler<>;
extern Event<FeaturedNewsPopupsStartHandler> FeaturedNewsPopupsStart;
inline void FireFeaturedNewsPopupsStart() { FeaturedNewsPopupsStart.Raise(); }

using FeaturedNewsPopupsDoneHandler = Handler<>;
extern Event<FeaturedNewsPopupsDoneHandler> FeaturedNewsPopupsDone;
inline void FireFeaturedNewsPopupsDone() { FeaturedNewsPopupsDone.Raise(); }

using FeatureNewsPopupFailedHandler = Handler<const std::string&>;
extern Event<FeatureNewsPopupFailedHandler> FeatureNewsPopupFailed;
inline void FireFeatureNewsPopupFailed(const std::string& error) { FeatureNewsPopupFailed.Raise(error); }

using PopupNewsOpenedHandler = Handler<>;
extern Event<PopupNewsOpenedHandler> PopupNewsOpenedEvent;
inline void FirePopupNewsOpenedEvent() { PopupNewsOpenedEvent.Raise(); }

// --- The news centre
using WeeklyDayItemPressedHandler = Handler<int32_t>;
extern Event<WeeklyDayItemPressedHandler> OnWeeklyDayItemPressed;
inline void FireWeeklyDayItemPressed(int32_t index) { OnWeeklyDayItemPressed.Raise(index); }

using NewsEventReadHandler = Handler<int32_t>;
extern Event<NewsEventReadHandler> NewsEventRead;
inline void FireNewsEventRead(int32_t index) { NewsEventRead.Raise(index); }

using NewsEventEndHandler = Handler<int32_t>;
extern Event<NewsEventEndHandler> NewsEventEndEvent;
inline void FireNewsEventEnd(int32_t index) { NewsEventEndEvent.Raise(index); }

using UpdateNewsDetailedViewSizeHandler = Handler<>;
extern Event<UpdateNewsDetailedViewSizeHandler> OnUpdateNewsDetailedViewSize;
inline void FireUpdateNewsDetailedViewSize() { OnUpdateNewsDetailedViewSize.Raise(); }

using AddReadEventHandler = Handler<const Ptr<AddReadEvent_Response>&>;
extern Event<AddReadEventHandler> AddReadEvent;
inline void OnAddReadEvent(const Ptr<AddReadEvent_Response>& response) { AddReadEvent.Raise(response); }

using NewsCenterTrackingHandler = Handler<const Ptr<NewsCenterEventParameters>&>;
extern Event<NewsCenterTrackingHandler> NewsCenterTrackingEvent;
inline void FireNewsCenterEvent(const Ptr<NewsCenterEventParameters>& parameters) {
  NewsCenterTrackingEvent.Raise(parameters);
}

// --- Events in which all players work for one goal
using CommunityEventsHubClosedHandler = Handler<>;
extern Event<CommunityEventsHubClosedHandler> CommunityEventsHubClosed;
inline void FireCommunityEventsHubClosed() { CommunityEventsHubClosed.Raise(); }

using CommunityEventsSaveRetrievedHandler =
    Handler<const Ptr<CommunityEventsSave>&, const Ptr<CommunityEventsSave>&>;
extern Event<CommunityEventsSaveRetrievedHandler> CommunityEventsSaveRetrieved;
inline void FireCommunityEventsSaveRetrieved(const Ptr<CommunityEventsSave>& beforeRetrieval,
                                             const Ptr<CommunityEventsSave>& afterRetrieval) {
  CommunityEventsSaveRetrieved.Raise(beforeRetrieval, afterRetrieval);
}

using CommunityEventActionResponseReceivedHandler = Handler<>;
extern Event<CommunityEventActionResponseReceivedHandler> CommunityEventActionResponseReceivedEvent;
inline void FireCommunityEventActionResponseReceived() { CommunityEventActionResponseReceivedEvent.Raise(); }

using CommunityEventRewardCollectedHandler = Handler<const std::string&, bool>;
extern Event<CommunityEventRewardCollectedHandler> CommunityEventRewardCollected;
inline void FireCommunityEventRewardCollected(const std::string& counterUniqueId, bool success) {
  CommunityEventRewardCollected.Raise(counterUniqueId, success);
}

// --- Offers that fit what the player does
using ConditionalUpsellRetrievedHandler = Handler<const Ptr<GetConditionalUpsell_Response>&>;
extern Event<ConditionalUpsellRetrievedHandler> ConditionalUpsellRetrieved;
inline void FireConditionalUpsellRetrieved(const Ptr<GetConditionalUpsell_Response>& response) {
  ConditionalUpsellRetrieved.Raise(response);
}

using OpenConditionalOfferHandler = Handler<>;
extern Event<OpenConditionalOfferHandler> OpenConditionalOffer;
inline void FireOpenConditionalOffer() { OpenConditionalOffer.Raise(); }

using CloseConditionalOfferHandler = Handler<>;
extern Event<CloseConditionalOfferHandler> CloseConditionalOffer;
inline void FireCloseConditionalOffer() { CloseConditionalOffer.Raise(); }

using ContextualOffersSaveRetrievedHandler = Handler<const Ptr<ContextualOffersSave>&>;
extern Event<ContextualOffersSaveRetrievedHandler> ContextualOffersSaveRetrieved;
inline void FireContextualOffersSaveRetrieved(const Ptr<ContextualOffersSave>& save) {
  ContextualOffersSaveRetrieved.Raise(save);
}

using ContextualOfferShownEventHandler = Handler<const std::string&, const std::string&, bool, bool>;
extern Event<ContextualOfferShownEventHandler> ContextualOfferShown;
inline void FireContextualOfferShown(const std::string& popupId, const std::string& customAction,
                                     bool sentToQueue, bool oneTimeOffer) {
  ContextualOfferShown.Raise(popupId, customAction, sentToQueue, oneTimeOffer);
}

using ContextualOfferPurchaseEventHandler =
    Handler<const std::string&, const std::string&, const std::string&, const std::string&>;
extern Event<ContextualOfferPurchaseEventHandler> ContextualOfferPurchase;
inline void FireContextualOfferPurchaseShown(const std::string& subFeatureId, const std::string& description,
                                             const std::string& context, const std::string& subContext) {
  ContextualOfferPurchase.Raise(subFeatureId, description, context, subContext);
}

// --- The list of an event's rewards
using EventRewardListTabSelectedHandler = Handler<EventRewardListTab>;
extern Event<EventRewardListTabSelectedHandler> EventRewardListTabSelectedEvent;
inline void FireEventRewardListTabSelectedEvent(EventRewardListTab tab) {
  EventRewardListTabSelectedEvent.Raise(tab);
}

}  // namespace Zal::EventDelegate
