/*
 * Gives the lobby events constant initialisation at namespace scope, so that static constructors
 * running in other source files find them ready instead of depending on link order. Each event's
 * handler type fixes what its subscribers receive.
 */
#include "events/lobby_events.h"

namespace Zal::EventDelegate {

constinit Event<LobbyPlayerChangedHandler> LobbyPlayerChangedEvent;
constinit Event<LobbyPopupChatMessageReceivedHandler> LobbyPopupChatMessageReceivedEvent;
constinit Event<LobbyPopupClosedHandler> LobbyPopupClosedEvent;
constinit Event<PopupLobbyInvitePlayerSelectedDelegate> PopupLobbyInvitePlayerSelectedEvent;
constinit Event<LobbyMutePlayerChangedDelegate> LobbyMutePlayerChangedEvent;
constinit Event<Handler<>> RaidStarted;

// All three invitation events pass the same type, so one handler fits any.
constinit Event<LobbyInviteDelegate> LobbyInviteAddedEvent;
constinit Event<LobbyInviteDelegate> LobbyInviteAcceptedEvent;
constinit Event<LobbyInviteDelegate> LobbyInviteRemovedEvent;
constinit Event<Handler<>> LobbyInviteReset;

constinit Event<LobbyInProgressHandler> LobbyInProgress;

constinit Event<LoopCongregateDelegate> LoopCongregateEvent;

constinit Event<RaidLoadedHandler> RaidLoaded;

}  // namespace Zal::EventDelegate
