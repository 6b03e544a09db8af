// Raid lobbies, in which players gather before a raid.
#pragma once
#include "events/event.h"
#include "features/forward.h"
#include "net/protocol/forward.h"

namespace Zal::EventDelegate {

enum class LoopCongregateResult : int32_t { Success, AlreadyInProgress, NoLoginServicesFound, Failure };

// --- The lobby's popup: players, messages, the start of the raid
using LobbyPlayerChangedHandler = Handler<const std::vector<Ptr<LobbyPlayer>>&>;
inline constinit Event<LobbyPlayerChangedHandler> LobbyPlayerChangedEvent;
inline void FireLobbyPlayerChangedEvent(const std::vector<Ptr<LobbyPlayer>>& players) {
  LobbyPlayerChangedEvent.Raise(players);
}

using LobbyPopupChatMessageReceivedHandler = Handler<const Ptr<LobbyMessage>&>;
inline constinit Event<LobbyPopupChatMessageReceivedHandler> LobbyPopupChatMessageReceivedEvent;
inline void FireLobbyPopupChatMessageReceivedEvent(const Ptr<LobbyMessage>& message) {
  LobbyPopupChatMessageReceivedEvent.Raise(message);
}

using LobbyPopupClosedHandler = Handler<>;
inline constinit Event<LobbyPopupClosedHandler> LobbyPopupClosedEvent;
inline void FireLobbyPopupClosedEvent() { LobbyPopupClosedEvent.Raise(); }

using PopupLobbyInvitePlayerSelectedDelegate = Handler<bool>;
inline constinit Event<PopupLobbyInvitePlayerSelectedDelegate> PopupLobbyInvitePlayerSelectedEvent;
inline void PopupLobbyPlayerInviteSelected(bool canInviteMore) {
  PopupLobbyInvitePlayerSelectedEvent.Raise(canInviteMore);
}

using LobbyMutePlayerChangedDelegate = Handler<int64_t, bool>;
inline constinit Event<LobbyMutePlayerChangedDelegate> LobbyMutePlayerChangedEvent;
inline void FireLobbyMutePlayerChanged(int64_t accountId, bool isMuted) {
  LobbyMutePlayerChangedEvent.Raise(accountId, isMuted);
}

inline constinit Event<Handler<>> RaidStarted;
inline void FireRaidStarted() { RaidStarted.Raise(); }

// --- Invitations
using LobbyInviteDelegate = Handler<const Ptr<RaidInvite>&>;
inline constinit Event<LobbyInviteDelegate> LobbyInviteAddedEvent;
inline void FireLobbyInviteAdded(const Ptr<RaidInvite>& invite) { LobbyInviteAddedEvent.Raise(invite); }

inline constinit Event<LobbyInviteDelegate> LobbyInviteAcceptedEvent;
inline void FireLobbyInviteAccepted(const Ptr<RaidInvite>& invite) { LobbyInviteAcceptedEvent.Raise(invite); }

inline constinit Event<LobbyInviteDelegate> LobbyInviteRemovedEvent;
inline void FireLobbyInviteRemoved(const Ptr<RaidInvite>& invite) { LobbyInviteRemovedEvent.Raise(invite); }

// After a reconnection, they are those that the server has.
inline constinit Event<Handler<>> LobbyInviteReset;
inline void FireLobbyInviteReset() { LobbyInviteReset.Raise(); }

// The server has said in which lobby the player is, as after a restart of the client. As it travels; empty when in none.
using LobbyInProgressHandler = Handler<const OrvexNet::GameServerMap&>;
inline constinit Event<LobbyInProgressHandler> LobbyInProgress;
inline void FireLobbyInProgress(const OrvexNet::GameServerMap& lobby) { LobbyInProgress.Raise(lobby); }

// --- All players move to the lobby's game server
using LoopCongregateDelegate = Handler<const Ptr<LobbyData>&, LoopCongregateResult>;
inline constinit Event<LoopCongregateDelegate> LoopCongregateEvent;
inline void FireLoopCongregate(const Ptr<LobbyData>& lobby, LoopCongregateResult result) {
  LoopCongregateEvent.Raise(lobby, result);
}

// --- The player's raids
using RaidLoadedHandler = Handler<>;
inline constinit Event<RaidLoadedHandler> RaidLoaded;
inline void FireRaidLoaded() { RaidLoaded.Raise(); }

}  // namespace Zal::EventDelegate
