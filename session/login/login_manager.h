// Owns the player's session: starts the game up, logs in and out, and reloads the game. There is one from the
// networking framework's start to the end of the world. Main thread.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "commands/framework/interface_manager.h"
#include "core/singleton/component_singleton.h"
#include "events/game_state.h"
#include "net/auth/bootstrap.h"
#include "net/auth/login_service.h"
#include "session/start_up/bootstrap_result.h"

namespace Zal {

class CredentialListener;
class OnlineOptionCache;
class SessionRecovery;
class UserBootstrap;

// Why the game is reloaded; the log says it.
enum class ReloadReason : uint32_t {
  UNKNOWN = 0,
  OUTDATED_OO_AT_COLDSTART = 1,
  OUTDATED_OO_AT_CREATEMATCH = 2,
  OUTDATED_OO_AT_JOINMATCH = 3,
  OUTDATED_OO_AT_STORE = 4,
  COLDSTART = 11,
  INVALID_PVE_CREATURES = 21,
  UNSYNCHRONIZED_COST = 22,
  UNSYNCHRONIZED_PROGRESS = 23,
  NOT_SET = 999
};

class LoginManager : public ComponentSingleton<LoginManager> {
 public:
  using BootstrapCallback = std::function<void(const BootstrapResult& result)>;
  using LoginCallback = std::function<void(bool success)>;

  LoginManager();
  ~LoginManager() override;

  // --- The start-up. The callback hears of its end, unless another one is started first.
  // Everything is loaded anew.
  void StartFullBootstrap(BootstrapCallback callback, const std::string& reason);
  // Loads what has changed since.
  void StartUserBootstrap(BootstrapCallback callback, const std::string& reason);
  // The one of both that is enough.
  void StartBootstrap(BootstrapCallback callback, const std::string& reason);
  bool IsBootstrapCompleted() const;
  void CallAfterStartUp(std::function<void()> call);

  // Back to the loading screen, and through a full start-up. The player may have to confirm it.
  enum class ReloadPopup { Hidden, Shown };
  void ReloadGame(ReloadPopup popup = ReloadPopup::Hidden, ReloadReason reason = ReloadReason::UNKNOWN);
  // Tells the player what is wrong with the session, and lets him try again.
  void ShowNetworkErrorPopup();
  // Of the game's data: what this device has, which is what the player sees, and what the server has named last.
  int64_t LoadedDataVersion() const;
  static std::optional<int64_t> ServerDataVersion();
  // Whether the server has other game data than this device, or names none. No while a lost session comes back unseen.
  bool AreOnlineOptionsOutdated() const;
  OnlineOptionCache& OnlineOptions() const { return *_onlineOptionCache; }

  // --- The session
  // None logs in as the last time. Answers at once when there is a session. A login that is still under way
  // is given up, and its callback hears no more.
  void Login(LoginCallback callback, OrvexNet::LoginService* method = nullptr);
  void CancelLogin();
  // For the next login, and for one that waits for the player's choice.
  void SetLoginMethod(OrvexNet::LoginService* method);
  void Disconnect();
  bool IsConnected() const { return _gameServer->IsConnected(); }
  // The same, and the start-up is over.
  bool IsOnline() const { return IsConnected() && IsBootstrapCompleted(); }
  // 0 before the first login.
  int64_t AccountId() const;
  // Tells the server in which language the player plays.
  static void SaveLastLanguage();

  // --- Further login methods (login_manager_credentials.cpp)
  // Links one to the account; with one that is linked already, the player logs out. To be started by the caller.
  Engine::Routine AddCredential(OrvexNet::LoginService& method);
  // A line for each method, with how it stands to the account; or why the server didn't tell that.
  std::string GetCredentials() const;

  // --- What others want to know, and tell
  bool IsColdStart = true;  // until a full start-up has ended, also without success
  bool IsLoginInProgress = false;
  bool IsAutoReloginInProgress = false;
  bool HasAutoReloginFailed = false;
  bool HasFullBootstrapBeenDoneOnce = false;
  // The loading screen shows the choice of the login method.
  bool IsFallbackScreenShown = false;
  // Whoever sends the player to another application and waits for him, as for a purchase, switches this off.
  bool ShouldDisconnectUponBackground = true;
  bool IsNetworkErrorPopupCurrentlyShown = false;
  bool IsInternetDisconnectedPopupCurrentlyShown = false;
  // He is asked to connect anew. There is never a second one.
  bool IsConnectionPopupShown() const {
    return IsNetworkErrorPopupCurrentlyShown || IsInternetDisconnectedPopupCurrentlyShown;
  }
  // Why the last session was lost, or none. Forgotten once the next start-up has succeeded.
  std::exception_ptr LastExceptionReceived;
  // The login that waits for the player's choice, if one does.
  OrvexNet::LoginMethodRequiredArgs LoginMethodRequiredArgs;

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnShutDown() override;

  void InitializeNetworkInterfaces();
  void Run(const Engine::Ptr<UserBootstrap>& bootstrap, BootstrapCallback callback,
           const std::string& reason);
  void OnBootstrapEnded(const BootstrapResult& result);
  void WatchSession();
  void WatchData();
  void OnStaysAway();
  void OnReloadGame();

  Engine::Routine RunLogin(LoginCallback callback, Engine::RoutineHandle earlier);
  Engine::Routine RunAuthentication(OrvexNet::LoginService* method);
  void OnDisconnected(std::exception_ptr reason);

  Engine::Routine Link(OrvexNet::LoginService& method);
  void EndLinking();

  Engine::Ptr<OrvexNet::IGameServer> _gameServer;
  Engine::Ptr<OrvexNet::Bootstrap> _authentication;
  std::unique_ptr<OnlineOptionCache> _onlineOptionCache;
  std::unique_ptr<SessionRecovery> _recovery;
  std::vector<std::unique_ptr<AbstractInterfaceManager>> _interfaces;

  Engine::Ptr<UserBootstrap> _bootstrap;
  // The one before: it may be what is starting the present one.
  Engine::Ptr<UserBootstrap> _previousBootstrap;
  bool _isReloading = false;  // into the next world
  BootstrapCallback _bootstrapDoneCallback;
  // When nobody last missed a session; in seconds of real time.
  double _sessionSeen = 0;
  OrvexNet::LoginService* _chosenLoginService = nullptr;
  // The latest one; those before it give way.
  Engine::RoutineHandle _login;
  int32_t _loginCount = 0;
  // The account that was logged in first. With another one, the game begins anew, in a world that knows nothing of this player.
  std::optional<int64_t> _player;
  Engine::Ptr<CredentialListener> _credentialListener;
  // The method that is being linked, or none.
  OrvexNet::LoginService* _linked = nullptr;
};

}  // namespace Zal
