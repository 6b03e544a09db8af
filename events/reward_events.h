// Rewards: their presentation, the mailbox, the inventory and other places they come from.
#pragma once
#include "commands/forward.h"
#include "core/forward.h"
#include "data/records/forward.h"
#include "events/event.h"
#include "features/forward.h"
#include "net/services/forward.h"
#include "store/forward.h"
#include "ui/forward.h"

namespace Zal::EventDelegate {

// --- A collection of rewards, shown one after the other or several at once
// Many screens refresh themselves when it is finished.
using RewardActionHandle = Handler<>;
inline constinit Event<RewardActionHandle> RewardAction;
inline void OnRewardAction() { RewardAction.Raise(); }

// They are about to be shown.
using SetRewardFlowHandler = Handler<const std::vector<Ptr<Reward>>&>;
inline constinit Event<SetRewardFlowHandler> SetRewardFlow;
inline void OnSetRewardFlow(const std::vector<Ptr<Reward>>& rewards) { SetRewardFlow.Raise(rewards); }

using RewardProcessedHandle = Handler<>;
inline constinit Event<RewardProcessedHandle> RewardProcessed;
inline void FireRewardProcessed() { RewardProcessed.Raise(); }

using CloseRewardHandle = Handler<const Ptr<Reward>&>;
inline constinit Event<CloseRewardHandle> CloseReward;
inline void OnCloseReward(const Ptr<Reward>& reward) { CloseReward.Raise(reward); }

using RewardFlowEndedHandler = Handler<>;
inline constinit Event<RewardFlowEndedHandler> RewardFlowEndedEvent;
inline void FireRewardFlowEnded() { RewardFlowEndedEvent.Raise(); }

using RewardCollectFinishedHandler = Handler<>;
inline constinit Event<RewardCollectFinishedHandler> RewardCollectFinished;
inline void FireRewardCollectFinished() { RewardCollectFinished.Raise(); }

// --- An incubator has opened, or a new species is shown with its class
using OpenContainerHandle = Handler<const Ptr<Reward>&>;
inline constinit Event<OpenContainerHandle> OpenContainer;
inline void OnOpenContainer(const Ptr<Reward>& incubator) { OpenContainer.Raise(incubator); }

// Before each thing that was in it, with how many are still to be shown.
using UpdateContainerHandle = Handler<int32_t>;
inline constinit Event<UpdateContainerHandle> UpdateContainer;
inline void OnUpdateContainer(int32_t count) { UpdateContainer.Raise(count); }

using ShowRewardInternalHandler = Handler<const Ptr<Reward>&, bool /*isLast*/>;
inline constinit Event<ShowRewardInternalHandler> ShowRewardInternal;
inline void OnShowRewardInternal(const Ptr<Reward>& reward, bool isLast) {
  ShowRewardInternal.Raise(reward, isLast);
}

using CloseContainerHandle = Handler<>;
inline constinit Event<CloseContainerHandle> CloseContainer;
inline void OnCloseContainer() { CloseContainer.Raise(); }

// DNA turns until one sees whose it is.
using StartCardAnticipationHandle = Handler<const Ptr<RewardDna>&>;
inline constinit Event<StartCardAnticipationHandle> StartCardAnticipation;
inline void OnStartCardAnticipation(const Ptr<RewardDna>& reward) { StartCardAnticipation.Raise(reward); }

using ShowDinoClassHandler = Handler<const Ptr<Creature>&>;
inline constinit Event<ShowDinoClassHandler> ShowDinoClassEvent;
inline void FireShowDinoClassEvent(const Ptr<Creature>& creature) { ShowDinoClassEvent.Raise(creature); }

// --- Rewards that the player has yet to see
using MissedRewardReceivedHandler = Handler<const Ptr<MissedRewards>&>;
inline constinit Event<MissedRewardReceivedHandler> MissedRewardReceived;
inline void FireMissedRewardReceived(const Ptr<MissedRewards>& missedRewards) {
  MissedRewardReceived.Raise(missedRewards);
}

using MissedRewardBatchUpdateCompletedCompletedHandler = Handler<>;
inline constinit Event<MissedRewardBatchUpdateCompletedCompletedHandler>
    MissedRewardBatchUpdateCompletedCompletedEvent;
inline void FireMissedRewardBatchUpdateCompletedCompletedEvent() {
  MissedRewardBatchUpdateCompletedCompletedEvent.Raise();
}

using WebstorePurchasesReceivedHandler = Handler<const Ptr<MissedRewards>&>;
inline constinit Event<WebstorePurchasesReceivedHandler> WebstorePurchasesReceivedEvent;
inline void FireWebstorePurchasesReceived(const Ptr<MissedRewards>& purchases) {
  WebstorePurchasesReceivedEvent.Raise(purchases);
}

using RewardFtueGiftRetrievedHandler = Handler<bool>;
inline constinit Event<RewardFtueGiftRetrievedHandler> RewardFtueGiftRetrievedEvent;
inline void FireRewardFtueGiftRetrieved(bool success) { RewardFtueGiftRetrievedEvent.Raise(success); }

// --- The inventory
using InitInventoryHandler = Handler<>;
inline constinit Event<InitInventoryHandler> InitInventory;
inline void FireInitInventory() { InitInventory.Raise(); }

using InventoryReceivedItemsHandler = Handler<>;
inline constinit Event<InventoryReceivedItemsHandler> InventoryReceivedItems;
inline void FireInventoryReceivedItems() { InventoryReceivedItems.Raise(); }

using EnableInventoryHandler = Handler<bool>;
inline constinit Event<EnableInventoryHandler> EnableInventory;
inline void FireEnableInventory(bool state) { EnableInventory.Raise(state); }

using OpenInventoryHandler = Handler<>;
inline constinit Event<OpenInventoryHandler> OpenInventory;
inline void FireOpenInventory() { OpenInventory.Raise(); }

using CloseInventoryPopupHandler = Handler<>;
inline constinit Event<CloseInventoryPopupHandler> CloseInventoryPopup;
inline void FireCloseInventoryPopup() { CloseInventoryPopup.Raise(); }

using SetInventoryButtonInteractableHandler = Handler<bool>;
inline constinit Event<SetInventoryButtonInteractableHandler> SetInventoryButtonInteractable;
inline void FireSetInventoryButtonInteractable(bool state) { SetInventoryButtonInteractable.Raise(state); }

using InventoryItemsUpdatedHandler = Handler<>;
inline constinit Event<InventoryItemsUpdatedHandler> InventoryItemsUpdatedEvent;
inline void FireInventoryItemsUpdatedEvent() { InventoryItemsUpdatedEvent.Raise(); }

using InventoryItemConsumedHandler = Handler<const Ptr<InventoryItem>&>;
inline constinit Event<InventoryItemConsumedHandler> InventoryItemConsumed;
inline void FireInventoryItemConsumed(const Ptr<InventoryItem>& inventoryItem) {
  InventoryItemConsumed.Raise(inventoryItem);
}

// --- The mailbox, and the centre that it shares with the news
using OpenMailNewsCenterHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<OpenMailNewsCenterHandler> OpenMailNewsCenter;
inline void OnOpenMailNewsCenter(const Ptr<Parameters>& parameters) { OpenMailNewsCenter.Raise(parameters); }

using CloseMailNewsCenterHandler = Handler<>;
inline constinit Event<CloseMailNewsCenterHandler> CloseMailNewsCenter;
inline void OnCloseMailNewsCenter() { CloseMailNewsCenter.Raise(); }

using ClickMailNewsButtonHandler = Handler<PlayerInfoTab>;
inline constinit Event<ClickMailNewsButtonHandler> ClickMailNewsButton;
inline void FireClickMailNewsButtonHandler(PlayerInfoTab forcedTab) { ClickMailNewsButton.Raise(forcedTab); }

using SetMailNewsButtonInteractableHandler = Handler<bool>;
inline constinit Event<SetMailNewsButtonInteractableHandler> SetMailNewsButtonInteractable;
inline void FireSetMailNewsButtonInteractable(bool state) { SetMailNewsButtonInteractable.Raise(state); }

using MailReceivedHandler = Handler<const std::vector<Ptr<OrvexNet::InGameMessage>>&>;
inline constinit Event<MailReceivedHandler> MailReceived;
inline void FireMailReceived(const std::vector<Ptr<OrvexNet::InGameMessage>>& messages) {
  MailReceived.Raise(messages);
}

using MailSelectedHandler = Handler<const Ptr<MailboxItemData>&>;
inline constinit Event<MailSelectedHandler> MailSelected;
inline void FireMailSelected(const Ptr<MailboxItemData>& data) { MailSelected.Raise(data); }

using MailProcessedHandler = Handler<const Ptr<ProcessMail_Response>&>;
inline constinit Event<MailProcessedHandler> MailProcessed;
inline void FireMailProcessed(const Ptr<ProcessMail_Response>& response) { MailProcessed.Raise(response); }

using RefreshMailBoxViewHandler = Handler<>;
inline constinit Event<RefreshMailBoxViewHandler> RefreshMailBoxView;
inline void FireRefreshMailBoxView() { RefreshMailBoxView.Raise(); }

// A mail has gone: those below it move up, and whoever is called goes on.
using ReorderMailsHandler = Handler<int32_t, const std::function<void()>&>;
inline constinit Event<ReorderMailsHandler> ReorderMails;
inline void FireReorderMails(int32_t messageIndex, const std::function<void()>& whenDone) {
  ReorderMails.Raise(messageIndex, whenDone);
}

// --- The login calendar
using LoginCalendarSaveUpdatedHandler = Handler<>;
inline constinit Event<LoginCalendarSaveUpdatedHandler> LoginCalendarSaveUpdated;
inline void FireLoginCalendarSaveUpdated() { LoginCalendarSaveUpdated.Raise(); }

using NeedToUpdateLoginCalendarSaveHandler = Handler<>;
inline constinit Event<NeedToUpdateLoginCalendarSaveHandler> NeedToUpdateLoginCalendarSave;
inline void FireNeedToUpdateLoginCalendarSave() { NeedToUpdateLoginCalendarSave.Raise(); }

using ClaimLoginCalendarRewardStartedHandler = Handler<>;
inline constinit Event<ClaimLoginCalendarRewardStartedHandler> ClaimLoginCalendarRewardStarted;
inline void FireClaimLoginCalendarRewardStarted() { ClaimLoginCalendarRewardStarted.Raise(); }

using LoginCalendarCollectLaterHandler = Handler<>;
inline constinit Event<LoginCalendarCollectLaterHandler> LoginCalendarCollectLaterEvent;
inline void FireLoginCalendarCollectLaterEvent() { LoginCalendarCollectLaterEvent.Raise(); }

using LoginCalendarCollectNowHandler = Handler<>;
inline constinit Event<LoginCalendarCollectNowHandler> LoginCalendarCollectNowEvent;
inline void FireLoginCalendarCollectNowEvent() { LoginCalendarCollectNowEvent.Raise(); }

// --- The gift for a purchase, the first or a later one
using FtciSaveRetrievedHandler = Handler<>;
inline constinit Event<FtciSaveRetrievedHandler> FtciSaveRetrievedEvent;
inline void FireFtciSaveRetrievedEvent() { FtciSaveRetrievedEvent.Raise(); }

using FtciIntroPopupSeenHandler = Handler<>;
inline constinit Event<FtciIntroPopupSeenHandler> FtciIntroPopupSeenEvent;
inline void FireFtciIntroPopupSeenEvent() { FtciIntroPopupSeenEvent.Raise(); }

using PopupFtciOfferDoneHandler = Handler<>;
inline constinit Event<PopupFtciOfferDoneHandler> PopupFtciOfferDoneEvent;
inline void FirePopupFtciOfferDoneEvent() { PopupFtciOfferDoneEvent.Raise(); }

using ClosePopupFtciOfferHandler = Handler<>;
inline constinit Event<ClosePopupFtciOfferHandler> ClosePopupFtciOfferEvent;
inline void FireClosePopupFtciOfferEvent() { ClosePopupFtciOfferEvent.Raise(); }

}  // namespace Zal::EventDelegate
