// The alliance's chat, and gifts among its members.
#pragma once
#include "commands/forward.h"
#include "engine/interface/forward.h"
#include "events/event.h"
#include "net/services/forward.h"

namespace Zal {

class CreateGift_Response;
class DebugEditGift_Response;
class DonateGift_Response;
class GetDonationInfo_Response;

}  // namespace Zal

namespace Zal::EventDelegate {

// --- The player comes into the chat of his alliance, also after a broken line, or can't for now
using ConnectingToChatServerHandler = Handler<>;
inline constinit Event<ConnectingToChatServerHandler> ConnectingToChatServer;
inline void FireConnectingToChatServer() { ConnectingToChatServer.Raise(); }

using ConnectedToChatServerHandler = Handler<bool>;
inline constinit Event<ConnectedToChatServerHandler> ConnectedToChatServer;
inline void FireConnectedToChatServer(bool success) { ConnectedToChatServer.Raise(success); }

using DisconnectedFromChatServerHandler = Handler<>;
inline constinit Event<DisconnectedFromChatServerHandler> DisconnectedFromChatServer;
inline void FireDisconnectedFromChatServer() { DisconnectedFromChatServer.Raise(); }

// --- Messages: a new one, or one of the latest when he comes in, and a page of them
using ReadChatMessageHandler = Handler<const Ptr<OrvexNet::ChatMessage>&>;
inline constinit Event<ReadChatMessageHandler> ReadChatMessage;
inline void OnReadChatMessage(const Ptr<OrvexNet::ChatMessage>& message) { ReadChatMessage.Raise(message); }

// One of an older page, the latest first.
using ReadHistoryChatMessageHandler = Handler<const Ptr<OrvexNet::ChatMessage>&>;
inline constinit Event<ReadHistoryChatMessageHandler> ReadHistoryChatMessage;
inline void OnReadHistoryChatMessage(const Ptr<OrvexNet::ChatMessage>& message) {
  ReadHistoryChatMessage.Raise(message);
}

// It is too old to be kept.
using DeleteMessageHandler = Handler<const Ptr<OrvexNet::ChatMessage>&>;
inline constinit Event<DeleteMessageHandler> DeleteMessage;
inline void OnDeleteMessage(const Ptr<OrvexNet::ChatMessage>& message) { DeleteMessage.Raise(message); }

// The player's own has reached the others, or couldn't be sent.
using MessageSentHandler = Handler<>;
inline constinit Event<MessageSentHandler> MessageSent;
inline void OnMessageSent() { MessageSent.Raise(); }

using OpenGuildChatHandler = Handler<>;
inline constinit Event<OpenGuildChatHandler> OpenGuildChatEvent;
inline void FireOpenGuildChatEvent() { OpenGuildChatEvent.Raise(); }

using ChatPageLoadedHandler = Handler<>;
inline constinit Event<ChatPageLoadedHandler> ChatPageLoaded;
inline void OnChatPageLoaded() { ChatPageLoaded.Raise(); }

// Names of players that weren't known (social/known_names.h), or the player's own.
using ChatMissingInfoFetchedHandler = Handler<>;
inline constinit Event<ChatMissingInfoFetchedHandler> ChatMissingInfoFetched;
inline void OnChatMissingInfoFetched() { ChatMissingInfoFetched.Raise(); }

// --- Guidelines, and players who are not to be heard
using AcceptChatGuidelineHandler = Handler<>;
inline constinit Event<AcceptChatGuidelineHandler> AcceptChatGuideline;
inline void OnAcceptChatGuideline() { AcceptChatGuideline.Raise(); }

using MutePlayerHandler = Handler<int64_t>;
inline constinit Event<MutePlayerHandler> MutePlayer;
inline void OnMutePlayer(int64_t accountId) { MutePlayer.Raise(accountId); }

using UnMutePlayerHandler = Handler<int64_t>;
inline constinit Event<UnMutePlayerHandler> UnMutePlayer;
inline void OnUnMutePlayer(int64_t accountId) { UnMutePlayer.Raise(accountId); }

// --- What members have asked for, or what others have given, may have changed, and the player takes what is his
using ReadGuildGiftHandler = Handler<>;
inline constinit Event<ReadGuildGiftHandler> ReadGuildGiftEvent;
inline void FireReadGuildGiftEvent() { ReadGuildGiftEvent.Raise(); }

using CollectGiftHandler = Handler<const Ptr<CollectGift_Response>&>;
inline constinit Event<CollectGiftHandler> CollectGift;
inline void OnCollectGift(const Ptr<CollectGift_Response>& response) { CollectGift.Raise(response); }

// --- Gifts: the list of them, and each that comes, changes or goes
// Without an answer, none.
using GetGuildGiftListtHandler = Handler<const Ptr<OrvexNet::GuildGiftListResponse>&>;
inline constinit Event<GetGuildGiftListtHandler> GetGuildGiftList;
inline void OnGetGuildGiftList(const Ptr<OrvexNet::GuildGiftListResponse>& response) {
  GetGuildGiftList.Raise(response);
}

// Each one, whenever the list comes.
using GuildGiftReceivedHandler = Handler<const Ptr<OrvexNet::GuildGift>&>;
inline constinit Event<GuildGiftReceivedHandler> GuildGiftReceivedEvent;
inline void FireGuildGiftReceivedEvent(const Ptr<OrvexNet::GuildGift>& gift) {
  GuildGiftReceivedEvent.Raise(gift);
}

// Another player's, for which nothing can be done any more.
using GuildGiftExpiredHandler = Handler<const Ptr<OrvexNet::GuildGift>&>;
inline constinit Event<GuildGiftExpiredHandler> GuildGiftExpired;
inline void OnGuildGiftExpired(const Ptr<OrvexNet::GuildGift>& gift) { GuildGiftExpired.Raise(gift); }

using DeleteGiftRequestHandler = Handler<int64_t>;
inline constinit Event<DeleteGiftRequestHandler> DeleteGiftRequest;
inline void OnDeleteGiftRequest(int64_t guildGiftId) { DeleteGiftRequest.Raise(guildGiftId); }

// Its row in the list.
using GiftMessageCreatedHandler = Handler<int64_t, const Ref<Engine::RectTransform>&>;
inline constinit Event<GiftMessageCreatedHandler> GiftMessageCreated;
inline void OnGiftMessageCreated(int64_t id, const Ref<Engine::RectTransform>& place) {
  GiftMessageCreated.Raise(id, place);
}

using GiftMessageDeletedHandler = Handler<int64_t>;
inline constinit Event<GiftMessageDeletedHandler> GiftMessageDeleted;
inline void OnGiftMessageDeleted(int64_t id) { GiftMessageDeleted.Raise(id); }

// --- Gifts: what the player asks for, gives and takes
using FinaliseCreateGuildGiftHandler = Handler<const Ptr<CreateGift_Response>&>;
inline constinit Event<FinaliseCreateGuildGiftHandler> FinaliseCreateGuildGift;
inline void OnFinaliseCreateGuildGift(const Ptr<CreateGift_Response>& response) {
  FinaliseCreateGuildGift.Raise(response);
}

using DonateGiftHandler = Handler<const Ptr<DonateGift_Response>&>;
inline constinit Event<DonateGiftHandler> DonateGift;
inline void OnDonateGift(const Ptr<DonateGift_Response>& response) { DonateGift.Raise(response); }

using GuildGiftDonationTrackedHandler = Handler<const Ptr<OrvexNet::TrackGuildGiftDonationResponse>&>;
inline constinit Event<GuildGiftDonationTrackedHandler> GuildGiftDonationTracked;
inline void OnGuildGiftDonationTracked(const Ptr<OrvexNet::TrackGuildGiftDonationResponse>& response) {
  GuildGiftDonationTracked.Raise(response);
}

using GuildGiftDeletedHandler = Handler<const Ptr<OrvexNet::DeleteGuildGiftResponse>&>;
inline constinit Event<GuildGiftDeletedHandler> GuildGiftDeleted;
inline void OnGuildGiftDeleted(const Ptr<OrvexNet::DeleteGuildGiftResponse>& response) {
  GuildGiftDeleted.Raise(response);
}

using GuildGiftDonatorListHandler = Handler<const Ptr<OrvexNet::GuildGiftDonatorListResponse>&>;
inline constinit Event<GuildGiftDonatorListHandler> GuildGiftDonatorList;
inline void OnGuildGiftDonatorList(const Ptr<OrvexNet::GuildGiftDonatorListResponse>& response) {
  GuildGiftDonatorList.Raise(response);
}

using DonationInfoRetrievedHandler = Handler<const Ptr<GetDonationInfo_Response>&>;
inline constinit Event<DonationInfoRetrievedHandler> DonationInfoRetrieved;
inline void FireDonationInfoRetrieved(const Ptr<GetDonationInfo_Response>& response) {
  DonationInfoRetrieved.Raise(response);
}

using WeeklyGiftSaveResetHandler = Handler<bool>;
inline constinit Event<WeeklyGiftSaveResetHandler> WeeklyGiftSaveReset;
inline void FireWeeklyGiftSaveReset(bool shouldReset) { WeeklyGiftSaveReset.Raise(shouldReset); }

using DebugGiftEditedHandler = Handler<const Ptr<DebugEditGift_Response>&>;
inline constinit Event<DebugGiftEditedHandler> DebugGiftEdited;
inline void OnDebugGiftEdited(const Ptr<DebugEditGift_Response>& response) {
  DebugGiftEdited.Raise(response);
}

// What others have given for one is there.
using RegisterToolTipHandler = Handler<Engine::SceneObject&>;
inline constinit Event<RegisterToolTipHandler> RegisterToolTipEvent;
inline void FireRegisterToolTipEvent(Engine::SceneObject& toolTip) { RegisterToolTipEvent.Raise(toolTip); }

}  // namespace Zal::EventDelegate
