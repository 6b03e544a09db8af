#include "events/session_events.h"

#include "core/logging/log_wrapper.h"
#include "events/network_error_popup_type.h"

namespace Zal::EventDelegate {

constinit Event<PopupLegalShownHandler> PopupLegalShownEvent;
constinit Event<PopupLegalActionHandler> PopupLegalActionEvent;
constinit Event<CloseToSPopupHandler> CloseToSPopup;

constinit Event<MultiLoginButtonShownHandler> MultiLoginButtonShownEvent;
constinit Event<MultiLoginButtonPressedHandler> MultiLoginButtonPressedEvent;
constinit Event<CredentialAddedHandler> CredentialAdded;
constinit Event<AddCredentialErrorHandler> AddCredentialErrorEvent;
constinit Event<RevokePermissionsAndPurgeCredentialsHandler> RevokePermissionsAndPurgeCredentials;
constinit Event<AccountInfoReceivedHandler> AccountInfoReceived;

constinit Event<MultiLoginConflictHandler> MultiLoginConflictEvent;
constinit Event<MultiLoginConflictActionHandler> MultiLoginConflictActionEvent;
constinit Event<CredentialConflictHandler> CredentialConflictResolved;
constinit Event<MultilogCollisionHandler> MultiloginCollisionEvent;
constinit Event<MultilogCollisionActionHandler> MultiloginCollisionActionEvent;
constinit Event<CredentialCollisionHandler> CredentialCollisionResolved;

constinit Event<UserLoggedInHandler> UserLoggedIn;
constinit Event<UserConnectedHandler> UserConnected;
constinit Event<ConnectedToGameServerHandler> GameServerConnected;
constinit Event<UserDisconnectedHandler> UserDisconnected;
constinit Event<TryToReconnectHandler> UserTryingToReconnect;
constinit Event<UserReconnectedHandler> UserReconnected;
constinit Event<UserFailedReconnectHandler> UserFailedReconnect;
constinit Event<ReloadingGameHandler> ReloadingGame;
constinit Event<RecoverFromForegroundHandler> RecoverFromForeground;

constinit Event<GameServerMessageSentHandler> GameServerMessageSentEvent;
constinit Event<GameServerResponseReceivedHandler> GameServerResponseReceivedEvent;

constinit Event<ShouldShowNetworkPopupHandler> ShouldShowNetworkPopup;
constinit Event<ErrorPopupShownHandler> ErrorPopupShown;
constinit Event<CloseNetworkErrorPopupHandler> CloseNetworkErrorPopup;
constinit Event<ReloadNetworkErrorPopupHandler> ReloadNetworkErrorPopup;
constinit Event<CloseInternetDisconnectedPopupHandler> OpenInternetDisconnectedPopup;
constinit Event<CloseInternetDisconnectedPopupHandler> CloseInternetDisconnectedPopup;

constinit Event<OnGtssSuccessHandler> OnGtssSuccess;
constinit Event<OnGtssErrorHandler> OnGtssError;

constinit Event<ApplicationStateChangedHandler> ApplicationFocusChangedEvent;
constinit Event<ApplicationStateChangedHandler> ApplicationPauseChangedEvent;

namespace {

std::string NameOf(NetworkErrorPopupType type) {
  for (const Engine::EnumerationName& name : NamesOf(type)) {
    if (name.Number == static_cast<int32_t>(type)) return std::string(name.Name);
  }
  return std::to_string(static_cast<int32_t>(type));
}

}  // namespace

void FireUserTryingToReconnect(bool silentRelogin, NetworkErrorPopupType errorType) {
  LogWrapper::LogFormat(LogGroup::All, "FireUserTryingToReconnect(silentRelogin = {0}, errorType = {1})",
                        silentRelogin, NameOf(errorType));
  UserTryingToReconnect.Raise(silentRelogin, errorType);
}

}  // namespace Zal::EventDelegate
