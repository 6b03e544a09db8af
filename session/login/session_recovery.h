// Brings a session back that was lost while the player plays: unseen where that can work, else with a popup that
// lets him try again. What short gaps in the connection take, the networking framework does by itself. The login
// manager owns this. Main thread only.
#pragma once
#include <exception>

#include "core/params/parameters.h"
#include "engine/core/listeners.h"
#include "events/network_error_popup_type.h"
#include "session/start_up/bootstrap_result.h"
#include "ui/shell/input_block.h"

namespace Zal {

class LoginManager;

class SessionRecovery {
 public:
  explicit SessionRecovery(LoginManager& manager);

  // The game itself has ended the session.
  static bool IsMeant(const std::exception_ptr& reason);
  // The framework has given the session up. The reason decides what follows.
  void OnDisconnected(const std::exception_ptr& reason);
  // It didn't come back for longer than anybody waits for an answer.
  void OnStaysAway();
  bool MayShowPopups() const { return _mayShowPopups; }

  // With what the caller has to tell, and what is known of the failure. Only one is open at a time.
  void ShowNetworkErrorPopup(const Engine::Ptr<Parameters>& given = nullptr);
  static void HidePopups();

 private:
  void RecoverSilently();
  void LogInUnseen();
  void OnRecoveredSilently(const BootstrapResult& result);
  void RecoverWithPopup();
  void WaitForPlayer();
  void Reconnect(bool silentRelogin, NetworkErrorPopupType errorType);
  void OnReconnected(const BootstrapResult& result);

  void OnPauseChanged(bool isPaused);
  void LeaveForBackground();
  void ReturnFromBackground();
  void OnShouldShowPopups(bool shouldShow);

  LoginManager& _manager;
  // Some screens can't be interrupted, such as a drone's flight. What was lost meanwhile comes back afterwards, or is told.
  bool _mayShowPopups = true;
  bool _hasLeftSession = false;
  Engine::Listeners _listeners;
  InputBlock _wait;  // while he is logged in unseen
  // While the player is asked to reconnect.
  Engine::Listeners _popupListeners;
};

}  // namespace Zal
