// The alliance's chat, and gifts among its members.
#pragma once
#include "commands/forward.h"
#include "events/event.h"
#include "net/services/forward.h"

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

// --- Messages: a new one, and a page of them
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

// The server has answered to the player's own, whatever it says.
using MessageSentHandler = Handler<>;
inline constinit Event<MessageSentHandler> MessageSent;
inline void OnMessageSent() { MessageSent.Raise(); }

using ChatPageLoadedHandler = Handler<>;
inline constinit Event<ChatPageLoadedHandler> ChatPageLoaded;
inline void OnChatPageLoaded() { ChatPageLoaded.Raise(); }

// Names of players that weren't known (social/known_names.h).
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

// --- What members have asked for, or what others have given, has changed
using ReadGuildGiftHandler = Handler<>;
inline constinit Event<ReadGuildGiftHandler> ReadGuildGiftEvent;
inline void FireReadGuildGiftEvent() { ReadGuildGiftEvent.Raise(); }

using CollectGiftHandler = Handler<const Ptr<CollectGift_Response>&>;
inline constinit Event<CollectGiftHandler> CollectGift;
inline void OnCollectGift(const Ptr<CollectGift_Response>& response) { CollectGift.Raise(response); }

}  // namespace Zal::EventDelegate
