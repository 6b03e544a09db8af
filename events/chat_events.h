// The alliance's chat, and gifts among its members.
#pragma once
#include "engine/interface/forward.h"
#include "engine/scene/forward.h"
#include "events/event.h"
#include "net/services/forward.h"
#include "social/forward.h"

namespace Zal::EventDelegate {

// --- The connection to the chat server
using ConnectingToChatServerHandler = Handler<>;
extern Event<ConnectingToChatServerHandler> ConnectingToChatServer;
inline void FireConnectingToChatServer() { ConnectingToChatServer.Raise(); }

using ConnectedToChatServerHandler = Handler<bool>;
extern Event<ConnectedToChatServerHandler> ConnectedToChatServer;
inline void FireConnectedToChatServer(bool success) { ConnectedToChatServer.Raise(success); }

using DisconnectedFromChatServerHandler = Handler<>;
extern Event<DisconnectedFromChatServerHandler> DisconnectedFromChatServer;
inline void FireDisconnectedFromChatServer() { DisconnectedFromChatServer.Raise(); }

// --- Messages, new ones and those of older pages
using ChatMessageReceivedHandler = Handler<const Ptr<OrvexNet::ChatMessage>&>;
extern Event<ChatMessageReceivedHandler> ChatMessageReceived;
inline void OnChatMessageReceived(const Ptr<OrvexNet::ChatMessage>& message) {
  ChatMessageReceived.Raise(message);
}

extern Event<ChatMessageReceivedHandler> ReadChatMessage;
inline void OnReadChatMessage(const Ptr<OrvexNet::ChatMessage>& message) { ReadChatMessage.Raise(message); }

extern Event<ChatMessageReceivedHandler> ReadHistoryChatMessage;
inline void OnReadHistoryChatMessage(const Ptr<OrvexNet::ChatMessage>& message) {
  ReadHistoryChatMessage.Raise(message);
}

using ChatPageLoadedHandler = Handler<>;
extern Event<ChatPageLoadedHandler> ChatPageLoaded;
inline void OnChatPageLoaded() { ChatPageLoaded.Raise(); }

using ChatMissingInfoFetchedHandler = Handler<>;
extern Event<ChatMissingInfoFetchedHandler> ChatMissingInfoFetched;
inline void OnChatMissingInfoFetched() { ChatMissingInfoFetched.Raise(); }

using DeleteMessageHandler = Handler<const Ptr<OrvexNet::ChatMessage>&>;
extern Event<DeleteMessageHandler> DeleteMessage;
inline void OnDeleteMessage(const Ptr<OrvexNet::ChatMessage>& message) { DeleteMessage.Raise(message); }

using MessageSentHandler = Handler<>;
extern Event<MessageSentHandler> MessageSent;
inline void OnMessageSent() { MessageSent.Raise(); }

// --- Guidelines, players who are not to be heard, and the chat that opens
using AcceptChatGuidelineHandler = Handler<>;
extern Event<AcceptChatGuidelineHandler> AcceptChatGuideline;
inline void OnAcceptChatGuideline() { AcceptChatGuideline.Raise(); }

using MutePlayerHandler = Handler<int64_t>;
extern Event<MutePlayerHandler> MutePlayer;
inline void OnMutePlayer(int64_t accountId) { MutePlayer.Raise(accountId); }

using UnMutePlayerHandler = Handler<int64_t>;
extern Event<UnMutePlayerHandler> UnMutePlayer;
inline void OnUnMutePlayer(int64_t accountId) { UnMutePlayer.Raise(accountId); }

using OpenGuildChatHandler = Handler<>;
extern Event<OpenGuildChatHandler> OpenGuildChatEvent;
inline void FireOpenGuildChatEvent() { OpenGuildChatEvent.Raise(); }

// --- Gifts that members ask for, as messages of the chat
using GuildGiftReceivedHandler = Handler<const Ptr<OrvexNet::GuildGift>&>;
extern Event<GuildGiftReceivedHandler> GuildGiftReceivedEvent;
inline void FireGuildGiftReceivedEvent(const Ptr<OrvexNet::GuildGift>& guildGift) {
  GuildGiftReceivedEvent.Raise(guildGift);
}

using ReadGuildGiftHandler = Handler<>;
extern Event<ReadGuildGiftHandler> ReadGuildGiftEvent;
inline void FireReadGuildGiftEvent() { ReadGuildGiftEvent.Raise(); }

using DeleteGiftRequestHandler = Handler<int64_t>;
extern Event<DeleteGiftRequestHandler> DeleteGiftRequest;
inline void OnDeleteGiftRequest(int64_t guildGiftId) { DeleteGiftRequest.Raise(guildGiftId); }

using GiftMessageCreatedHandler = Handler<int64_t, const Ref<Engine::RectTransform>&>;
extern Event<GiftMessageCreatedHandler> GiftMessageCreated;
inline void OnGiftMessageCreated(int64_t giftId, const Ref<Engine::RectTransform>& message) {
  GiftMessageCreated.Raise(giftId, message);
}

using GiftMessageDeletedHandler = Handler<int64_t>;
extern Event<GiftMessageDeletedHandler> GiftMessageDeleted;
inline void OnGiftMessageDeleted(int64_t giftId) { GiftMessageDeleted.Raise(giftId); }

using GuildGiftExpiredHandler = Handler<const Ptr<OrvexNet::GuildGift>&>;
extern Event<GuildGiftExpiredHandler> GuildGiftExpired;
inline void OnGuildGiftExpired(const Ptr<OrvexNet::GuildGift>& gift) { GuildGiftExpired.Raise(gift); }

// --- Answers of the web services about gifts
using CreateGuildGiftHandler = Handler<const Ptr<OrvexNet::CreateGuildGiftResponse>&>;
extern Event<CreateGuildGiftHandler> CreateGuildGift;
inline void OnCreateGuildGift(const Ptr<OrvexNet::CreateGuildGiftResponse>& response) {
  CreateGuildGift.Raise(response);
}

using GetGuildGiftListtHandler = Handler<const Ptr<OrvexNet::GuildGiftListResponse>&>;
extern Event<GetGuildGiftListtHandler> GetGuildGiftList;
inline void OnGetGuildGiftList(const Ptr<OrvexNet::GuildGiftListResponse>& response) {
  GetGuildGiftList.Raise(response);
}

using GuildGiftDeletedHandler = Handler<const Ptr<OrvexNet::DeleteGuildGiftResponse>&>;
extern Event<GuildGiftDeletedHandler> GuildGiftDeleted;
inline void OnGuildGiftDeleted(const Ptr<OrvexNet::DeleteGuildGiftResponse>& response) {
  GuildGiftDeleted.Raise(response);
}

using GuildGiftDonationTrackedHandler = Handler<const Ptr<OrvexNet::TrackGuildGiftDonationResponse>&>;
extern Event<GuildGiftDonationTrackedHandler> GuildGiftDonationTracked;
inline void OnGuildGiftDonationTracked(const Ptr<OrvexNet::TrackGuildGiftDonationResponse>& response) {
  GuildGiftDonationTracked.Raise(response);
}

using GuildGiftDonatorListHandler = Handler<const Ptr<OrvexNet::GuildGiftDonatorListResponse>&>;
extern Event<GuildGiftDonatorListHandler> GuildGiftDonatorList;
inline void OnGuildGiftDonatorList(const Ptr<OrvexNet::GuildGiftDonatorListResponse>& response) {
  GuildGiftDonatorList.Raise(response);
}

// --- Answers of the game server about gifts
using FinaliseCreateGuildGiftHandler = Handler<const Ptr<CreateGift_Response>&>;
extern Event<FinaliseCreateGuildGiftHandler> FinaliseCreateGuildGift;
inline void OnFinaliseCreateGuildGift(const Ptr<CreateGift_Response>& response) {
  FinaliseCreateGuildGift.Raise(response);
}

using CollectGiftHandler = Handler<const Ptr<CollectGift_Response>&>;
extern Event<CollectGiftHandler> CollectGift;
inline void OnCollectGift(const Ptr<CollectGift_Response>& response) { CollectGift.Raise(response); }

using DonateGiftHandler = Handler<const Ptr<DonateGift_Response>&>;
extern Event<DonateGiftHandler> DonateGift;
inline void OnDonateGift(const Ptr<DonateGift_Response>& response) { DonateGift.Raise(response); }

using DonationInfoRetrievedHandler = Handler<const Ptr<GetDonationInfo_Response>&>;
extern Event<DonationInfoRetrievedHandler> DonationInfoRetrieved;
inline void FireDonationInfoRetrieved(const Ptr<GetDonationInfo_Response>& response) {
  DonationInfoRetrieved.Raise(response);
}

using WeeklyGiftSaveResetHandler = Handler<bool>;
extern Event<WeeklyGiftSaveResetHandler> WeeklyGiftSaveReset;
inline void FireWeeklyGiftSaveReset(bool shouldReset) { WeeklyGiftSaveReset.Raise(shouldReset); }

using RegisterToolTipHandler = Handler<const Ref<Engine::SceneObject>&>;
extern Event<RegisterToolTipHandler> RegisterToolTipEvent;
inline void FireRegisterToolTipEvent(const Ref<Engine::SceneObject>& tooltip) {
  RegisterToolTipEvent.Raise(tooltip);
}

// --- Resources that are bought for social matters: founding an alliance, taking another name
using GetSocialResourcesRetrieved = Handler<const Ptr<GetSocialResources_Response>&>;
extern Event<GetSocialResourcesRetrieved> GetSocialResourcesRetrievedEvent;
inline void OnSocialResourcesRetrieved(const Ptr<GetSocialResources_Response>& response) {
  GetSocialResourcesRetrievedEvent.Raise(response);
}

using AcquireSocialResource = Handler<const Ptr<AcquireSocialResource_Response>&>;
extern Event<AcquireSocialResource> AcquireSocialResourceEvent;
inline void OnAcquireSocialResource(const Ptr<AcquireSocialResource_Response>& response) {
  AcquireSocialResourceEvent.Raise(response);
}

using ConsumeSocialResource = Handler<const Ptr<ConsumeSocialResource_Response>&>;
extern Event<ConsumeSocialResource> ConsumeSocialResourceEvent;
inline void OnConsumeSocialResource(const Ptr<ConsumeSocialResource_Response>& response) {
  ConsumeSocialResourceEvent.Raise(response);
}

}  // namespace Zal::EventDelegate
