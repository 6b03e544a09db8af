#include "events/chat_events.h"

namespace Zal::EventDelegate {

constinit Event<ConnectedToChatServerHandler> ConnectedToChatServer;
constinit Event<DisconnectedFromChatServerHandler> DisconnectedFromChatServer;

constinit Event<ReadChatMessageHandler> ReadChatMessage;
constinit Event<ChatPageLoadedHandler> ChatPageLoaded;
constinit Event<ChatMissingInfoFetchedHandler> ChatMissingInfoFetched;

constinit Event<AcceptChatGuidelineHandler> AcceptChatGuideline;
constinit Event<MutePlayerHandler> MutePlayer;
constinit Event<UnMutePlayerHandler> UnMutePlayer;

constinit Event<ReadGuildGiftHandler> ReadGuildGiftEvent;

}  // namespace Zal::EventDelegate
