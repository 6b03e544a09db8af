#include "events/chat_events.h"

namespace Zal::EventDelegate {

constinit Event<ConnectingToChatServerHandler> ConnectingToChatServer;
constinit Event<ConnectedToChatServerHandler> ConnectedToChatServer;
constinit Event<DisconnectedFromChatServerHandler> DisconnectedFromChatServer;

constinit Event<ChatMessageReceivedHandler> ChatMessageReceived;
constinit Event<ChatMessageReceivedHandler> ReadChatMessage;
constinit Event<ChatMessageReceivedHandler> ReadHistoryChatMessage;
constinit Event<ChatPageLoadedHandler> ChatPageLoaded;
constinit Event<ChatMissingInfoFetchedHandler> ChatMissingInfoFetched;
constinit Event<DeleteMessageHandler> DeleteMessage;
constinit Event<MessageSentHandler> MessageSent;

constinit Event<AcceptChatGuidelineHandler> AcceptChatGuideline;
constinit Event<MutePlayerHandler> MutePlayer;
constinit Event<UnMutePlayerHandler> UnMutePlayer;
constinit Event<OpenGuildChatHandler> OpenGuildChatEvent;

constinit Event<GuildGiftReceivedHandler> GuildGiftReceivedEvent;
constinit Event<ReadGuildGiftHandler> ReadGuildGiftEvent;
constinit Event<DeleteGiftRequestHandler> DeleteGiftRequest;
constinit Event<GiftMessageCreatedHandler> GiftMessageCreated;
constinit Event<GiftMessageDeletedHandler> GiftMessageDeleted;
constinit Event<GuildGiftExpiredHandler> GuildGiftExpired;

constinit Event<CreateGuildGiftHandler> CreateGuildGift;
constinit Event<GetGuildGiftListtHandler> GetGuildGiftList;
constinit Event<GuildGiftDeletedHandler> GuildGiftDeleted;
constinit Event<GuildGiftDonationTrackedHandler> GuildGiftDonationTracked;
constinit Event<GuildGiftDonatorListHandler> GuildGiftDonatorList;

constinit Event<FinaliseCreateGuildGiftHandler> FinaliseCreateGuildGift;
constinit Event<CollectGiftHandler> CollectGift;
constinit Event<DonateGiftHandler> DonateGift;
constinit Event<DonationInfoRetrievedHandler> DonationInfoRetrieved;
constinit Event<WeeklyGiftSaveResetHandler> WeeklyGiftSaveReset;
constinit Event<RegisterToolTipHandler> RegisterToolTipEvent;

constinit Event<GetSocialResourcesRetrieved> GetSocialResourcesRetrievedEvent;
constinit Event<AcquireSocialResource> AcquireSocialResourceEvent;
constinit Event<ConsumeSocialResource> ConsumeSocialResourceEvent;

}  // namespace Zal::EventDelegate
