// The player's session: terms and login, the connection to the game server and its loss.
#pragma once
#include <functional>
#include <vector>

#include "commands/forward.h"
#include "core/forward.h"
#include "events/event.h"
#include "events/forward.h"
#include "net/auth/forward.h"

namespace Zal::EventDelegate {

// --- The terms of service, and whatever else the law asks before the login
using PopupLegalShownHandler = Handler<>;
inline constinit Event<PopupLegalShownHandler> PopupLegalShownEvent;
inline void FirePopupLegalShownEvent() { PopupLegalShownEvent.Raise(); }

using PopupLegalActionHandler = Handler<>;
inline constinit Event<PopupLegalActionHandler> PopupLegalActionEvent;
inline void FirePopupLegalActionEvent() { PopupLegalActionEvent.Raise(); }

using CloseToSPopupHandler = Handler<>;
inline constinit Event<CloseToSPopupHandler> CloseToSPopup;
inline void FireCloseToSPopup() { CloseToSPopup.Raise(); }

// --- Login methods: the buttons that offer them, and one that joins the account
using MultiLoginButtonShownHandler = Handler<>;
inline constinit Event<MultiLoginButtonShownHandler> MultiLoginButtonShownEvent;
inline void FireMultiLoginButtonShown() { MultiLoginButtonShownEvent.Raise(); }

using MultiLoginButtonPressedHandler = Handler<const std::string&>;
inline constinit Event<MultiLoginButtonPressedHandler> MultiLoginButtonPressedEvent;
inline void FireMultiLoginButtonPressed(const std::string& loginMethod) {
  MultiLoginButtonPressedEvent.Raise(loginMethod);
}

using CredentialAddedHandler = Handler<const Ptr<OrvexNet::LoginService>&>;
inline constinit Event<CredentialAddedHandler> CredentialAdded;
inline void FireCredentialAdded(const Ptr<OrvexNet::LoginService>& service) {
  CredentialAdded.Raise(service);
}

using AddCredentialErrorHandler = Handler<>;
inline constinit Event<AddCredentialErrorHandler> AddCredentialErrorEvent;
inline void FireAddCredentialErrorEvent() { AddCredentialErrorEvent.Raise(); }

using RevokePermissionsAndPurgeCredentialsHandler = Handler<>;
inline constinit Event<RevokePermissionsAndPurgeCredentialsHandler> RevokePermissionsAndPurgeCredentials;
inline void FireRevokePermissionsAndPurgeCredentials() { RevokePermissionsAndPurgeCredentials.Raise(); }

using AccountInfoReceivedHandler = Handler<const std::vector<Ptr<AccountDetails>>&>;
inline constinit Event<AccountInfoReceivedHandler> AccountInfoReceived;
inline void FireAccountInfoReceived(const std::vector<Ptr<AccountDetails>>& accounts) {
  AccountInfoReceived.Raise(accounts);
}

// --- A login method that belongs to another account already
// The login manager asks, the player chooses.
using MultiLoginConflictHandler = Handler<const Ptr<OrvexNet::ConflictArgs>&>;
inline constinit Event<MultiLoginConflictHandler> MultiLoginConflictEvent;
inline void FireMultiLoginConflictEvent(const Ptr<OrvexNet::ConflictArgs>& conflict) {
  MultiLoginConflictEvent.Raise(conflict);
}

using MultiLoginConflictActionHandler = Handler<OrvexNet::ConflictResolution>;
inline constinit Event<MultiLoginConflictActionHandler> MultiLoginConflictActionEvent;
inline void FireMultiLoginConflictActionEvent(OrvexNet::ConflictResolution resolution) {
  MultiLoginConflictActionEvent.Raise(resolution);
}

using CredentialConflictHandler = Handler<OrvexNet::ConflictResolution>;
inline constinit Event<CredentialConflictHandler> CredentialConflictResolved;
inline void FireCredentialConflictResolved(OrvexNet::ConflictResolution resolution) {
  CredentialConflictResolved.Raise(resolution);
}

using MultilogCollisionHandler = Handler<>;
inline constinit Event<MultilogCollisionHandler> MultiloginCollisionEvent;
inline void FireMultiloginCollisionEvent() { MultiloginCollisionEvent.Raise(); }

using MultilogCollisionActionHandler = Handler<OrvexNet::CollisionResolution>;
inline constinit Event<MultilogCollisionActionHandler> MultiloginCollisionActionEvent;
inline void FireMultiloginCollisionActionEvent(OrvexNet::CollisionResolution resolution) {
  MultiloginCollisionActionEvent.Raise(resolution);
}

using CredentialCollisionHandler = Handler<OrvexNet::CollisionResolution>;
inline constinit Event<CredentialCollisionHandler> CredentialCollisionResolved;
inline void FireCredentialCollisionResolved(OrvexNet::CollisionResolution resolution) {
  CredentialCollisionResolved.Raise(resolution);
}

// --- Connected, lost and back again
using UserLoggedInHandler = Handler<bool>;
inline constinit Event<UserLoggedInHandler> UserLoggedIn;
inline void FireUserLoggedIn(bool success) { UserLoggedIn.Raise(success); }

using UserConnectedHandler = Handler<>;
inline constinit Event<UserConnectedHandler> UserConnected;
inline void FireUserConnected() { UserConnected.Raise(); }

using ConnectedToGameServerHandler = Handler<>;
inline constinit Event<ConnectedToGameServerHandler> GameServerConnected;
inline void FireConnectedToGameServer() { GameServerConnected.Raise(); }

// The game is about to close: the player leaves it, or it is loaded anew. Nothing has been closed yet. What closes from now on
// hasn't been answered by anybody, so whoever waits for an answer gives up, and whatever counts once seen stays due.
inline constinit Event<Handler<>> GameCloses;
void FireGameCloses();
bool IsGameClosing();

// The player is about to let somebody else play, or to go to another game of his, or the game is loaded anew. Who has something
// that the server doesn't know yet adds how to send it: called until it answers that all has arrived, for a few seconds at most.
using Parting = std::vector<std::function<bool()>>;
inline constinit Event<Handler<Parting&>> PlayerLeaves;
inline void FirePlayerLeaves(Parting& parting) { PlayerLeaves.Raise(parting); }

using UserDisconnectedHandler = Handler<>;
inline constinit Event<UserDisconnectedHandler> UserDisconnected;
inline void FireUserDisconnected() { UserDisconnected.Raise(); }

using TryToReconnectHandler = Handler<bool, NetworkErrorPopupType>;
inline constinit Event<TryToReconnectHandler> UserTryingToReconnect;
// Leaves a line in the log.
void FireUserTryingToReconnect(bool silentRelogin, NetworkErrorPopupType errorType);

using UserReconnectedHandler = Handler<>;
inline constinit Event<UserReconnectedHandler> UserReconnected;
inline void FireUserReconnected() { UserReconnected.Raise(); }

using UserFailedReconnectHandler = Handler<>;
inline constinit Event<UserFailedReconnectHandler> UserFailedReconnect;
inline void FireUserFailedReconnected() { UserFailedReconnect.Raise(); }

using ReloadingGameHandler = Handler<>;
inline constinit Event<ReloadingGameHandler> ReloadingGame;
inline void FireReloadingGame() { ReloadingGame.Raise(); }

using RecoverFromForegroundHandler = Handler<>;
inline constinit Event<RecoverFromForegroundHandler> RecoverFromForeground;
inline void FireRecoverFromForeground() { RecoverFromForeground.Raise(); }

// --- Each command to the game server, and its end, with a response or without one
using GameServerMessageSentHandler = Handler<>;
inline constinit Event<GameServerMessageSentHandler> GameServerMessageSentEvent;
inline void FireGameServerMessageSent() { GameServerMessageSentEvent.Raise(); }

using GameServerResponseReceivedHandler = Handler<>;
inline constinit Event<GameServerResponseReceivedHandler> GameServerResponseReceivedEvent;
inline void FireGameServerResponseReceived() { GameServerResponseReceivedEvent.Raise(); }

// --- Popups about a bad connection
using ShouldShowNetworkPopupHandler = Handler<bool>;
inline constinit Event<ShouldShowNetworkPopupHandler> ShouldShowNetworkPopup;
inline void FireShouldShowNetworkPopup(bool shouldShowPopup) {
  ShouldShowNetworkPopup.Raise(shouldShowPopup);
}

using ErrorPopupShownHandler = Handler<>;
inline constinit Event<ErrorPopupShownHandler> ErrorPopupShown;
inline void FireErrorPopupShown() { ErrorPopupShown.Raise(); }

using CloseNetworkErrorPopupHandler = Handler<>;
inline constinit Event<CloseNetworkErrorPopupHandler> CloseNetworkErrorPopup;
inline void FireCloseNetworkErrorPopup() { CloseNetworkErrorPopup.Raise(); }

using ReloadNetworkErrorPopupHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<ReloadNetworkErrorPopupHandler> ReloadNetworkErrorPopup;
inline void FireReloadNetworkErrorPopup(const Ptr<Parameters>& parameters) {
  ReloadNetworkErrorPopup.Raise(parameters);
}

using CloseInternetDisconnectedPopupHandler = Handler<>;
inline constinit Event<CloseInternetDisconnectedPopupHandler> OpenInternetDisconnectedPopup;
inline void FireOpenInternetDisconnectedPopup() { OpenInternetDisconnectedPopup.Raise(); }

inline constinit Event<CloseInternetDisconnectedPopupHandler> CloseInternetDisconnectedPopup;
inline void FireCloseInternetDisconnectedPopup() { CloseInternetDisconnectedPopup.Raise(); }

// --- Moving to the game server on which other players are
using OnGtssSuccessHandler = Handler<const Ptr<OrvexNet::GtssSuccessArgs>&>;
inline constinit Event<OnGtssSuccessHandler> OnGtssSuccess;
inline void FireOnGtssSuccess(const Ptr<OrvexNet::GtssSuccessArgs>& result) { OnGtssSuccess.Raise(result); }

using OnGtssErrorHandler = Handler<const Ptr<OrvexNet::GtssErrorArgs>&>;
inline constinit Event<OnGtssErrorHandler> OnGtssError;
inline void FireOnGtssError(const Ptr<OrvexNet::GtssErrorArgs>& error) { OnGtssError.Raise(error); }

// --- The application gains or loses the focus, pauses or goes on
using ApplicationStateChangedHandler = Handler<bool>;
inline constinit Event<ApplicationStateChangedHandler> ApplicationFocusChangedEvent;
inline void FireApplicationFocusChangedEvent(bool state) { ApplicationFocusChangedEvent.Raise(state); }

inline constinit Event<ApplicationStateChangedHandler> ApplicationPauseChangedEvent;
inline void FireApplicationPausedChangedEvent(bool state) { ApplicationPauseChangedEvent.Raise(state); }

}  // namespace Zal::EventDelegate
