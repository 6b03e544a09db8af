// The whole way to a session: asks the backend's status, settles what the law wants to know, chooses a login
// method, logs in, and prepares what needs a logged-in player. Main thread only.
//
//   const Bootstrap::Args args = {.LoginMethod = chosen, .Listener = screens};
//   co_await Bootstrap::Run(bootstrap, args);
//   if (!bootstrap->Continue()) Show(bootstrap->Error());
#pragma once
#include "engine/core/listeners.h"
#include "net/auth/legislation.h"
#include "net/auth/login_tasks.h"

namespace OrvexNet {

class LoginPreferences;
class Manifest;
class RequestDispatcher;
class SfcTokenController;

// What the player must choose from.
struct LoginMethodRequiredArgs {
  std::vector<LoginService*> AvailableServices;
  std::function<void(LoginService&)> SetLoginService;
};

// Shows the player what he must decide. The login waits for it as long as it takes.
class IBootstrapListener {
 public:
  virtual ~IBootstrapListener() = default;

  // Sooner or later calls SetLoginService.
  virtual void OnLoginMethodRequired(const LoginMethodRequiredArgs& args) = 0;
  // No game belongs to what the player has signed in with. Sooner or later answers whether he begins one.
  virtual void OnNewGame(std::function<void(bool begins)> answer) { answer(true); }
  // Sooner or later sets the law's state.
  virtual void OnCoppaGate(int32_t ageLimit) = 0;
  virtual void OnGdprGate(int32_t ageLimit) = 0;
  // Sooner or later agrees to the terms of service.
  virtual void OnTermsOfServiceGate(TermsOfServiceResult result) = 0;
  // The server has forgotten the player's answer, which is asked for again.
  virtual void OnCoppaServerReset(LegislationState previous) = 0;
  virtual void OnGdprServerReset(LegislationState previous) = 0;
};

// What other folders add runs after a login, but not when a lost session comes back by itself.
class PostLoginTasks : public TaskSequence {
 public:
  void CancelAndRemove(const Engine::Ptr<SteppedTask>& task);
};

struct BootstrapServices {
  BootstrapServices(Engine::Ptr<LoginMethodServices> login, Engine::Ptr<CacheLibrary> cache,
                    Engine::Ptr<DeviceInformation> device, Engine::Ptr<LoginPreferences> preferences,
                    Engine::Ptr<SfcTokenController> token, Engine::Ptr<OrvexNet::Coppa> coppa,
                    Engine::Ptr<OrvexNet::Gdpr> gdpr, Engine::Ptr<TermsOfService> terms,
                    Engine::Ptr<StatusInfo> statusInfo, Engine::Ptr<OrvexNet::Manifest> manifest,
                    Engine::Ptr<PostLoginTasks> postLogin, Engine::Ptr<RequestDispatcher> dispatcher);
  const Engine::Ptr<LoginMethodServices> Login;
  const Engine::Ptr<CacheLibrary> Cache;
  const Engine::Ptr<DeviceInformation> Device;
  const Engine::Ptr<LoginPreferences> Preferences;
  const Engine::Ptr<SfcTokenController> Token;
  const Engine::Ptr<OrvexNet::Coppa> Coppa;
  const Engine::Ptr<OrvexNet::Gdpr> Gdpr;
  const Engine::Ptr<TermsOfService> Terms;
  const Engine::Ptr<OrvexNet::StatusInfo> StatusInfo;
  const Engine::Ptr<OrvexNet::Manifest> Manifest;
  const Engine::Ptr<PostLoginTasks> PostLogin;
  const Engine::Ptr<RequestDispatcher> Dispatcher;
};

class Bootstrap : public SteppedTask {
 public:
  struct Args {
    // None lets the login choose.
    LoginService* LoginMethod = nullptr;
    // Whether to fetch the list of the content, too.
    bool Manifest = false;
    // Above 1, the device remembers another player.
    int32_t PreferenceNumber = 0;
    Engine::Ptr<IBootstrapListener> Listener;
    // The session of the analytics by the time of the login, which the server is told. None without them.
    std::function<std::optional<Orvex::Guid>()> AV2SessionId = {};
    // See LoginTask. None leaves them out.
    std::function<void(LoginThirdPartyIdentifiers&)> ThirdPartyIdentifiers = {};
  };

  explicit Bootstrap(Engine::Ptr<BootstrapServices> services);

  // Needs a closed session: while there is one, it fails with BootstrapException and leaves that alone.
  static Engine::Routine Run(Engine::Ptr<Bootstrap> bootstrap, Args args);
  // Also closes the session, if there is one by then.
  void Cancel() override;
  // After the server has named another one: logs in there with its token.
  Engine::Routine ReconnectWithToken(std::string statusToken, std::exception_ptr& failure);

  LoginService* GetCurrentLoginMethod() const;
  void SetLoginService(LoginService* method);
  // The stage in progress, for logs and loading screens.
  std::string_view CurrentProcess() const { return _currentProcess; }
  // Since the last login on this device; since the account's last login.
  bool HasAccountChanged() const { return _hasAccountChanged; }
  bool HasDeviceChanged() const { return _hasDeviceChanged; }
  // Once the game has been loaded anew, with what the player has done there.
  void ForgetDeviceChange() { _hasDeviceChanged = false; }
  // Until the first session is lost.
  bool IsFirstBoot() const { return _isFirstBoot; }

  Engine::Event<> OnPostLoginEvent, OnSuccessEvent;
  // The session has ended for good, also on purpose, while no login runs. The reason may be none.
  Engine::Event<std::exception_ptr> Disconnected;

 protected:
  void Initialize() override;
  Engine::Routine RunImpl() override;

 private:
  Engine::Routine PreLogin();
  Engine::Routine CheckLegislation();
  Engine::Routine CheckLegislation(Legislation& law, void (IBootstrapListener::*gate)(int32_t));
  Engine::Routine CheckTermsOfService();
  Engine::Routine Login();
  Engine::Routine ChooseLoginMethod(bool& isLoggedIn);
  Engine::Routine AskForLoginMethod();
  enum class NewGame { MayBegin, Never };
  Engine::Routine LogIn(LoginService& method, NewGame newGame = NewGame::MayBegin);
  Engine::Routine FallBack();
  Engine::Routine WaitForToken();
  Engine::Routine PostLogin();
  Engine::Routine CheckLegislationOfAccount();
  void Succeed();
  void SendLegislation();
  void CheckPreferences() const;
  void CancelStages();
  void OnGameServerDisconnected(std::exception_ptr reason);

  const Engine::Ptr<BootstrapServices> _services;
  const Engine::Ptr<TaskSequence> _preLoginSequence = Engine::New<TaskSequence>();
  Args _args;
  std::string_view _currentProcess;
  bool _success = false;
  bool _hasAccountChanged = false;
  bool _hasDeviceChanged = false;
  bool _isFirstBoot = true;
  LegislationState _preLoginCoppaState = LegislationState::Unknown;
  LegislationState _preLoginGdprState = LegislationState::Unknown;
  Engine::Listeners _listeners;
};

class BootstrapException : public Engine::Error {
  using Error::Error;
};
class BootstrapListenerException : public BootstrapException {
  using BootstrapException::BootstrapException;
};
class BootstrapLoginMethodException : public BootstrapException {
  using BootstrapException::BootstrapException;
};
class BootstrapTermsOnlineOptionException : public BootstrapException {
  using BootstrapException::BootstrapException;
};

}  // namespace OrvexNet
