#include "session/login/session_recovery.h"

#include "base/values/text.h"
#include "core/logging/log_handler.h"
#include "engine/scene/world.h"
#include "events/game_state_events.h"
#include "events/session_events.h"
#include "net/auth/credential_manager.h"
#include "net/protocol/session_login.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"
#include "session/login/error_type.h"
#include "session/login/login_manager.h"
#include "session/login/network_error_parameters.h"
#include "session/login/popup_ban.h"
#include "session/login/popup_internet_disconnected.h"
#include "session/login/popup_network_error.h"
#include "session/start_up/bootstrap_error_handler.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/generic/popup_basic.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Network.Login.Manager");

// What follows the loss.
enum class Way { Nothing, LogOut, Unseen, WithPopup };

Way WayAfter(ErrorType reason) {
  switch (reason) {
    case ErrorType::DisconnectionShutdown:
    case ErrorType::DisconnectionInternalAccountSwitch:
    case ErrorType::DisconnectionManualAccountSwitch:
    case ErrorType::ServerProtocol:
      return Way::Nothing;
    case ErrorType::DisconnectionManual:
      return Way::LogOut;
    // The server wants the player out, or can't be understood.
    case ErrorType::Disconnection:
    case ErrorType::DisconnectionBump:
    case ErrorType::DisconnectionKick:
    case ErrorType::MissingNonOptionalParameter:
    case ErrorType::TypeMismatch:
    case ErrorType::UnsupportedDataType:
      return Way::WithPopup;
    default:
      return Way::Unseen;
  }
}

// The game stands still while the player looks at another window. A battle doesn't: its server goes on, too.
void LetTimePass(bool passes) { Engine::World::Current().Clock.Scale = passes ? 1 : 0; }

// A drone's flight can't be taken up where it was.
bool IsInDrone() {
  const GameStateController& states = GameStateController::Instance();
  return states.IsInCurrentState(GameState::Drone) || states.IsInCurrentState(GameState::IotDrone);
}

}  // namespace

SessionRecovery::SessionRecovery(LoginManager& manager) : _manager(manager) {
  using namespace EventDelegate;
  _listeners.Add(ApplicationPauseChangedEvent, this, &SessionRecovery::OnPauseChanged);
  _listeners.Add(ApplicationFocusChangedEvent, [](bool hasFocus) {
    LetTimePass(hasFocus || GameStateController::Instance().IsInCurrentState(GameState::Battle));
  });
  _listeners.Add(GameStateChangeTriggeredEvent, [](GameState, GameState next) {
    if (!Engine::World::Current().HasFocus()) LetTimePass(next == GameState::Battle);
  });
  _listeners.Add(ShouldShowNetworkPopup, this, &SessionRecovery::OnShouldShowPopups);
}

// --- The session is lost

bool SessionRecovery::IsMeant(const std::exception_ptr& reason) {
  return WayAfter(ToErrorType(reason)) == Way::Nothing;
}

void SessionRecovery::OnDisconnected(const std::exception_ptr& reason) {
  // His game has been deleted meanwhile. What follows is asked when he logs in.
  if (FailureChain(reason).First().Is<OrvexNet::LoginNoGameException>()) return _manager.ReloadGame();
  const ErrorType type = ToErrorType(reason);
  // He goes to another game of his, which begins as each does.
  if (type == ErrorType::DisconnectionManualAccountSwitch) return _manager.ReloadGame();
  const Way way = WayAfter(type);
  if (way == Way::Nothing) {
    Logger.LogInfo("Receiving a normally expected gameserver exception, no interruption to do");
  } else if (!_mayShowPopups) {
    Logger.LogInfo("GameServerOnDisconnected but _shouldNotShowAnyPopup");
  } else if (way == Way::LogOut) {
    Logger.LogInfo("Trying to recover from logout...");
    ChangePlayer();
  } else if (way == Way::Unseen) {
    Logger.LogInfo("Trying to recover from user network interruption...");
    RecoverSilently();
  } else {
    Logger.LogInfo("Trying to recover from server kick...");
    RecoverWithPopup();
  }
}

void SessionRecovery::OnStaysAway() {
  if (_mayShowPopups) RecoverWithPopup();
}

// --- Unseen

void SessionRecovery::RecoverSilently() {
  if (IsInDrone() || _manager.IsAutoReloginInProgress) return RecoverWithPopup();
  LogInUnseen();
}

void SessionRecovery::LogInUnseen() {
  // Who is choosing how to log in has no session to get back.
  if (!OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetPrimaryMethod()) return;
  _wait = InputBlock("Session being recovered");
  _manager.IsAutoReloginInProgress = true;
  EventDelegate::FireUserTryingToReconnect(true, NetworkErrorPopupType::Basic);
  _manager.StartBootstrap([this](const BootstrapResult& result) { OnRecoveredSilently(result); }, "Resume");
}

void SessionRecovery::OnRecoveredSilently(const BootstrapResult& result) {
  _manager.IsAutoReloginInProgress = false;
  _wait = {};
  UIManager::Instance().FreeAllInputs();  // what the old session was asked for is never answered
  if (result.Success()) {
    Logger.LogInfo("Successfully recovered silently !");
    EventDelegate::FireUserReconnected();
  } else {
    Logger.LogInfo("Could not recover silently");
    BootstrapErrorHandler::Handle(result.Error);
  }
}

// --- With the player's help

void SessionRecovery::RecoverWithPopup() {
  _manager.IsAutoReloginInProgress = false;
  EventDelegate::FireUserDisconnected();
  WaitForPlayer();
  ShowNetworkErrorPopup();
}

void SessionRecovery::WaitForPlayer() {
  _popupListeners.Clear();
  _popupListeners.Add(EventDelegate::UserTryingToReconnect, this, &SessionRecovery::Reconnect);
}

void SessionRecovery::Reconnect(bool, NetworkErrorPopupType errorType) {
  if (errorType == NetworkErrorPopupType::GameUpdate) {
    EventDelegate::FireUserFailedReconnected();
    return BootstrapErrorHandler::OpenStorePage();
  }
  _popupListeners.Clear();
  _manager.StartBootstrap([this](const BootstrapResult& result) { OnReconnected(result); }, "ReconnectPopup");
}

void SessionRecovery::OnReconnected(const BootstrapResult& result) {
  if (result.Success()) {
    Logger.LogInfo("Successfully recovered from interruption with network error popup");
    HidePopups();
    return EventDelegate::FireUserReconnected();
  }
  Logger.LogDebug("Could not recover from interruption with network error popup");
  EventDelegate::FireUserFailedReconnected();
  PopupManager& popups = PopupManager::Instance();
  popups.Close(PopupNetworkError::POPUP_ID);
  UIManager::Instance().ClearAllBlockedInputs();
  if (BootstrapErrorHandler::IsMoreThanNoConnection(result.Error)) {
    popups.Close(PopupInternetDisconnected::POPUP_ID);
    return BootstrapErrorHandler::Handle(result.Error);
  }
  WaitForPlayer();
  if (popups.IsPopupOpen(PopupInternetDisconnected::POPUP_ID)) return;
  popups.Show(PopupInternetDisconnected::POPUP_ID);
  EventDelegate::FireOpenInternetDisconnectedPopup();
}

// --- The popup

void SessionRecovery::ShowNetworkErrorPopup(const Engine::Ptr<Parameters>& given) {
  const auto authentication = OrvexNetWrapper::GetService<OrvexNet::Bootstrap>();
  const FailureChain login = authentication->Error(), disconnection = _manager.LastExceptionReceived;
  Logger.LogError(Orvex::Format("An error occured in the context : {0}.",
                                static_cast<int32_t>(GameStateController::Instance().GetState())));
  if (disconnection) {
    Logger.LogError("The Disconnection exception that caused the disconnection is: " +
                    disconnection.Message());
  }
  if (!_mayShowPopups) return Logger.LogInfo("Cannot show network error popup for now");
  if (_manager.IsConnectionPopupShown()) return;
  const auto parameters = NetworkErrorParameters::Make(given, login, disconnection);
  const bool isBan = parameters->getParam(PopupNetworkError::ERROR_KEY) == NetworkErrorPopupType::Ban;
  PopupManager::Instance().Show(isBan ? PopupBan::POPUP_ID : PopupNetworkError::POPUP_ID, parameters);
  EventDelegate::FireErrorPopupShown();
  UIManager::Instance().FreeAllInputs();
}

void SessionRecovery::HidePopups() {
  PopupManager::Instance().Close(PopupBasic::POPUP_ID);
  EventDelegate::FireCloseNetworkErrorPopup();
  EventDelegate::FireCloseInternetDisconnectedPopup();
}

void SessionRecovery::OnShouldShowPopups(bool shouldShow) {
  Logger.LogInfo(std::string("ShouldShowPopup:") + (shouldShow ? "True" : "False"));
  if (std::exchange(_mayShowPopups, shouldShow) || !shouldShow) return;
  const std::exception_ptr& lost = _manager.LastExceptionReceived;
  // Without a reason, the session is on its way back.
  if (!lost || _manager.IsConnected() || !_manager.IsBootstrapCompleted()) return;
  Logger.LogInfo("Can show Network Error Popup now !");
  // Where another device has taken over, only the player can decide.
  if (WayAfter(ToErrorType(lost)) == Way::WithPopup) {
    RecoverWithPopup();
  } else {
    LogInUnseen();
  }
}

// --- The player turns to another application, and comes back

void SessionRecovery::OnPauseChanged(bool isPaused) {
  if (isPaused) {
    LeaveForBackground();
  } else {
    ReturnFromBackground();
  }
}

// The server needn't keep a session for somebody who isn't there.
void SessionRecovery::LeaveForBackground() {
  _hasLeftSession =
      _manager.ShouldDisconnectUponBackground && !_manager.IsLoginInProgress && _manager.IsOnline();
  if (!_hasLeftSession) return;
  Logger.LogInfo("Purchase or Login not in progress, disconnecting the user.");
  _manager.Disconnect();
}

void SessionRecovery::ReturnFromBackground() {
  const bool hasLeft = std::exchange(_hasLeftSession, false);
  if (hasLeft && !_manager.IsConnected() && !_manager.IsLoginInProgress && _mayShowPopups) {
    EventDelegate::FireUserDisconnected();
    RecoverSilently();
  }
  EventDelegate::FireRecoverFromForeground();
}

}  // namespace Zal
