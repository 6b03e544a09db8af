#include "net/auth/bootstrap.h"

#include "net/auth/credential_manager.h"
#include "net/auth/login_preferences.h"
#include "net/auth/login_service.h"
#include "net/protocol/game_server.h"
#include "net/protocol/session_login.h"
#include "net/runtime/cache_library.h"
#include "net/runtime/device_information.h"
#include "net/webservices/manifest.h"
#include "net/webservices/request_dispatcher.h"
#include "net/webservices/status.h"

namespace OrvexNet {

using Engine::NextFrame;
using Engine::Ptr;
using Engine::Routine;

namespace {

// Says which service's login was taken over elsewhere.
class BumpedLoginException : public DisconnectionThirdPartyException {
 public:
  explicit BumpedLoginException(std::string_view service)
      : _message(Orvex::Format("Third party validation failed with login service \"{0}\".", service)) {}
  const char* what() const noexcept override { return _message.c_str(); }

 private:
  const std::string _message;
};

// Goes on only after a task that did well.
void Require(const SteppedTask& task) {
  if (task.Error()) std::rethrow_exception(task.Error());
  if (task.IsCancelled()) throw Engine::Cancelled();
}

bool IsAnswer(LegislationState state) {
  return state == LegislationState::Underage || state == LegislationState::Overage;
}

}  // namespace

void PostLoginTasks::CancelAndRemove(const Ptr<SteppedTask>& task) {
  Cancel();
  Remove(task);
}

BootstrapServices::BootstrapServices(Ptr<LoginMethodServices> login, Ptr<CacheLibrary> cache,
                                     Ptr<DeviceInformation> device, Ptr<LoginPreferences> preferences,
                                     Ptr<SfcTokenController> token, Ptr<OrvexNet::Coppa> coppa,
                                     Ptr<OrvexNet::Gdpr> gdpr, Ptr<TermsOfService> terms,
                                     Ptr<OrvexNet::StatusInfo> statusInfo, Ptr<OrvexNet::Manifest> manifest,
                                     Ptr<PostLoginTasks> postLogin, Ptr<RequestDispatcher> dispatcher)
    : Login(std::move(login)),
      Cache(std::move(cache)),
      Device(std::move(device)),
      Preferences(std::move(preferences)),
      Token(std::move(token)),
      Coppa(std::move(coppa)),
      Gdpr(std::move(gdpr)),
      Terms(std::move(terms)),
      StatusInfo(std::move(statusInfo)),
      Manifest(std::move(manifest)),
      PostLogin(std::move(postLogin)),
      Dispatcher(std::move(dispatcher)) {}

Bootstrap::Bootstrap(Ptr<BootstrapServices> services) : _services(std::move(services)) {
  _listeners.Add(_services->Login->GameServer->Disconnected, this, &Bootstrap::OnGameServerDisconnected);
}

LoginService* Bootstrap::GetCurrentLoginMethod() const {
  return _services->Login->Credentials->CurrentLoginMethod;
}
void Bootstrap::SetLoginService(LoginService* method) {
  _services->Login->Credentials->CurrentLoginMethod = method;
}

// --- The run

Routine Bootstrap::Run(Ptr<Bootstrap> bootstrap, Args args) {
  co_await BecomeReady(bootstrap);
  const LoginMethodServices& login = *bootstrap->_services->Login;
  if (login.Connectivity->State() != SfcConnectivityState::Disconnected)
    co_return bootstrap->SetError(std::make_exception_ptr(BootstrapException("There is a session already.")));
  bootstrap->_args = std::move(args);
  co_await SteppedTask::Run(bootstrap);
  if (bootstrap->Continue()) co_return bootstrap->Succeed();
  login.GameServer->Disconnect(
      std::make_exception_ptr(DisconnectionLoginFailedException(bootstrap->Error())));
}

void Bootstrap::Initialize() {
  SteppedTask::Initialize();
  _success = false;
  _preLoginCoppaState = _preLoginGdprState = LegislationState::Unknown;
  SetLoginService(_args.LoginMethod);
}

Routine Bootstrap::RunImpl() {
  if (!_args.Listener) throw BootstrapListenerException("Listener must be set");
  if (!HardwareProfiler::DoesHaveEnoughSpace()) throw PreferencesInsufficientSpaceException();
  _services->Preferences->Initialize(_args.PreferenceNumber);

  std::exception_ptr failure;
  try {
    co_await PreLogin();
    co_await Login();
    co_await WaitForToken();
    co_await PostLogin();
  } catch (...) {
    failure = std::current_exception();
  }
  // A lost session says more than what failed because of it.
  if (IsError()) co_return;
  if (failure) std::rethrow_exception(failure);
  _services->Preferences->SaveLastAccountId(GetCurrentLoginMethod()->LoginTask()->LastResponse()->AccountId);
  CheckPreferences();
  _success = true;
  OnPostLoginEvent.Raise();
}

void Bootstrap::Cancel() {
  if (!IsRunning()) return;
  SteppedTask::Cancel();
  CancelStages();
  // What waits for the server ends with the session.
  _services->Login->GameServer->Disconnect();
}

void Bootstrap::CancelStages() {
  if (GetCurrentLoginMethod()) GetCurrentLoginMethod()->LoginTask()->Cancel();
  _services->Login->Status->Cancel();
  _preLoginSequence->Cancel();
  _services->PostLogin->Cancel();
}

void Bootstrap::CheckPreferences() const {
  if (_services->Preferences->LastSaveError())
    std::rethrow_exception(_services->Preferences->LastSaveError());
}

// --- Before the login

Routine Bootstrap::PreLogin() {
  _currentProcess = "PreLogin";
  _preLoginSequence->Clear();
  _preLoginSequence->Add(_services->Login->Status);
  if (_args.Manifest) _preLoginSequence->Add(_services->Manifest);
  co_await SteppedTask::Run(_preLoginSequence);
  Require(*_preLoginSequence);

  _currentProcess = "PreLoginLegislation";
  co_await CheckLegislation();
  _preLoginCoppaState = _services->Coppa->CurrentState();
  _preLoginGdprState = _services->Gdpr->CurrentState();
  _currentProcess = "TermsOfService";
  co_await CheckTermsOfService();
}

Routine Bootstrap::CheckLegislation() {
  co_await CheckLegislation(*_services->Coppa, &IBootstrapListener::OnCoppaGate);
  co_await CheckLegislation(*_services->Gdpr, &IBootstrapListener::OnGdprGate);
}

Routine Bootstrap::CheckLegislation(Legislation& law, void (IBootstrapListener::*gate)(int32_t)) {
  if (!law.RequiresGate()) co_return;
  _services->Terms->Update(_services->StatusInfo->Info()->TosUrl);
  (*_args.Listener.*gate)(law.ChildLegalAgeLimit());
  while (law.CurrentState() == LegislationState::Unknown) {
    co_await NextFrame();
    Require(*this);
  }
  // Who passed the gate was shown the terms there.
  if (law.CurrentState() != LegislationState::Inactive) _services->Terms->Agree();
}

Routine Bootstrap::CheckTermsOfService() {
  TermsOfService& terms = *_services->Terms;
  if (terms.Agreed()) co_return;
  terms.Update(_services->StatusInfo->Info()->TosUrl);
  if (terms.Result() == TermsOfServiceResult::NoNeedToShowTos) co_return;
  if (terms.Result() != TermsOfServiceResult::NeedToShowToS)
    throw BootstrapTermsOnlineOptionException("Terms are in a wrong state StatusInvalidValue");
  _args.Listener->OnTermsOfServiceGate(terms.Result());
  while (!terms.Agreed()) {
    co_await NextFrame();
    Require(*this);
  }
}

// --- The login

Routine Bootstrap::Login() {
  bool isLoggedIn = false;
  co_await ChooseLoginMethod(isLoggedIn);
  if (!isLoggedIn) {
    _currentProcess = "Login";
    co_await LogIn(*GetCurrentLoginMethod());
    // A lost connection is no reason to forget the method.
    Require(*this);
    const LoginTask& login = *GetCurrentLoginMethod()->LoginTask();
    if (!login.Continue() && !login.Retriable()) co_await FallBack();
  }
  LoginService& method = *GetCurrentLoginMethod();
  Require(*method.LoginTask());
  _services->Login->Credentials->SetPrimaryMethod(method.Identifier());
  CheckPreferences();

  const BaseLoginResponse& response = *method.LoginTask()->LastResponse();
  _hasAccountChanged = response.AccountId != _services->Preferences->GetLastAccountId();
  // A login whose line broke may have been the first here since another device's.
  _hasDeviceChanged |= response.LastDeviceUid != _services->Device->DeviceUid();
}

Routine Bootstrap::LogIn(LoginService& method, NewGame newGame) {
  method.LoginTask()->AV2SessionId = _args.AV2SessionId ? _args.AV2SessionId() : std::nullopt;
  method.LoginTask()->IdentifierProvider = _args.ThirdPartyIdentifiers;
  // As a visitor, everybody can begin one.
  method.LoginTask()->AskForNewGame = nullptr;
  if (newGame == NewGame::Never) {
    method.LoginTask()->AskForNewGame = [](std::function<void(bool)> answer) { answer(false); };
  } else if (!method.IsMandatory()) {
    method.LoginTask()->AskForNewGame = [listener = _args.Listener](std::function<void(bool)> answer) {
      listener->OnNewGame(std::move(answer));
    };
  }
  co_await SteppedTask::Run(method.LoginTask());
}

// The caller's choice, the last method, one that needs no question, or the player's choice.
Routine Bootstrap::ChooseLoginMethod(bool& isLoggedIn) {
  CredentialManager& credentials = *_services->Login->Credentials;
  if (GetCurrentLoginMethod() && GetCurrentLoginMethod()->IsValid()) co_return;
  SetLoginService(nullptr);
  if (const std::optional<std::string> primary = credentials.GetPrimaryMethod()) {
    SetLoginService(credentials.GetLoginMethod(*primary));
  } else if (LoginService* const surviving = credentials.GetSurvivingMethod()) {
    SetLoginService(surviving);
  } else if (LoginService* const automatic = credentials.GetAutoLoginMethod()) {
    SetLoginService(automatic);
    co_await LogIn(*automatic);
    Require(*this);
    const LoginTask& login = *automatic->LoginTask();
    // A server that was never reached has said nothing against the method: it is tried again.
    if (login.Retriable() && !login.LastResponse()) Require(login);
    credentials.RememberAttempt(*automatic);
    isLoggedIn = login.Continue();
    if (!isLoggedIn) SetLoginService(nullptr);
  }
  if (!GetCurrentLoginMethod()) co_await AskForLoginMethod();
}

Routine Bootstrap::AskForLoginMethod() {
  _currentProcess = "Login method selection";
  CredentialManager& credentials = *_services->Login->Credentials;
  // A choice that can't be carried out yet is his again afterwards.
  credentials.TryNothingUnasked();
  LoginMethodRequiredArgs choice{credentials.GetAvailableLoginMethods(),
                                 [this](LoginService& chosen) { SetLoginService(&chosen); }};
  _args.Listener->OnLoginMethodRequired(choice);
  while (!GetCurrentLoginMethod()) {
    co_await NextFrame();
    Require(*this);
  }
  if (credentials.GetLoginMethod(GetCurrentLoginMethod()->Identifier()) != GetCurrentLoginMethod())
    throw BootstrapLoginMethodException("Please check that your login method is valid before using it");
}

// What can't even ask the server gives way to the next method that the device remembers. When that leads to no game any more,
// the player chooses.
Routine Bootstrap::FallBack() {
  CredentialManager& credentials = *_services->Login->Credentials;
  if (!credentials.GetSecondaryMethods().empty()) {
    credentials.RemoveCredential(GetCurrentLoginMethod()->Identifier());
    LoginService* const next = credentials.GetLoginMethod(credentials.GetPrimaryMethod().value_or(""));
    if (!next) co_return;
    SetLoginService(next);
    co_await LogIn(*next, NewGame::Never);
    if (!next->LoginTask()->HasNoGame()) co_return;
  }
  credentials.ClearPrimaryMethodAndSecondaryCredentials();
  credentials.TryNothingUnasked();
}

Routine Bootstrap::WaitForToken() {
  _currentProcess = "Token";
  const TokenResult result = co_await _services->Token->WaitForTokenAsync();
  Require(*this);
  if (result.ThirdPartyBumped) throw BumpedLoginException(GetCurrentLoginMethod()->Identifier());
}

// --- After the login

Routine Bootstrap::PostLogin() {
  if (_hasAccountChanged || _hasDeviceChanged) _services->Cache->Purge(CachePurge::Disk);

  _currentProcess = "RequestManagerInitialization";
  co_await _services->Dispatcher->InitializeAsync();
  Require(*this);
  _currentProcess = "PostLoginLegislation";
  co_await CheckLegislationOfAccount();

  _currentProcess = "GetCredentials";
  CredentialManager& credentials = *_services->Login->Credentials;
  co_await credentials.GetCredentials();
  const GetCredentialsRequest& known = *credentials.LastGetCredentials();
  if (known.Error()) std::rethrow_exception(known.Error());
  if (known.IsCancelled) throw BootstrapException("The get credentials request was canceled.");
  _currentProcess = "SecondaryCredentials";
  co_await credentials.LogSecondaryCredentials();
  Require(*this);

  _currentProcess = "PostLogin";
  co_await SteppedTask::Run(_services->PostLogin);
  Require(*_services->PostLogin);
}

// The server may not know the answer that the device does, or know another player.
Routine Bootstrap::CheckLegislationOfAccount() {
  const auto& response = *GetCurrentLoginMethod()->LoginTask()->LastResponse();
  if (response.AgeStatus == LegislationState::Unknown) {
    if (_hasAccountChanged && _services->Preferences->GetLastAccountId() != 0) {
      _services->Coppa->ResetStateAfterAccountSwitch();
      _services->Gdpr->ResetStateAfterAccountSwitch();
    } else {
      if (IsAnswer(_preLoginCoppaState) && _services->Coppa->RequiresGate())
        _args.Listener->OnCoppaServerReset(_preLoginCoppaState);
      if (IsAnswer(_preLoginGdprState) && _services->Gdpr->RequiresGate())
        _args.Listener->OnGdprServerReset(_preLoginGdprState);
    }
  }
  co_await CheckLegislation();
}

void Bootstrap::Succeed() {
  SendLegislation();
  OnSuccessEvent.Raise();
}

// One answer tells the server enough: that of a child first, and that of the stricter law first.
void Bootstrap::SendLegislation() {
  Legislation& coppa = *_services->Coppa;
  Legislation& gdpr = *_services->Gdpr;
  for (const LegislationState state : {LegislationState::Underage, LegislationState::Overage}) {
    if (coppa.CurrentState() != state && gdpr.CurrentState() != state) continue;
    const bool isCoppa = coppa.CurrentState() == state;
    coppa.OnBootstrapSuccess(isCoppa);
    gdpr.OnBootstrapSuccess(!isCoppa);
    return;
  }
  coppa.OnBootstrapSuccess();
  gdpr.OnBootstrapSuccess();
}

// --- Lost and moved sessions

void Bootstrap::OnGameServerDisconnected(std::exception_ptr reason) {
  if (!IsRunning()) {
    if (_success) _isFirstBoot = false;
    Disconnected.Raise(reason);
    return;
  }
  // Nothing is wrong when there is no game yet: the player decides whether one begins, and the login goes on.
  const LoginService* const method = GetCurrentLoginMethod();
  const bool isLoggingIn = method && method->LoginTask()->IsRunning();
  if (isLoggingIn && method->LoginTask()->HasNoGame()) return;
  CancelStages();
  SetError(reason ? reason : std::make_exception_ptr(DisconnectionException()));
}

Routine Bootstrap::ReconnectWithToken(std::string statusToken, std::exception_ptr& failure) {
  const LoginMethodServices& login = *_services->Login;
  if (login.Connectivity->State() == SfcConnectivityState::Disconnected) co_return;
  login.GameServer->Disconnect(std::make_exception_ptr(DisconnectionInternalAccountSwitchException()));
  _services->Token->SetToken(statusToken);
  co_await SteppedTask::Run(login.Status);
  failure = login.Status->Error();
  if (failure) co_return;
  co_await SteppedTask::Run(GetCurrentLoginMethod()->LoginTask());
  failure = GetCurrentLoginMethod()->LoginTask()->Error();
}

}  // namespace OrvexNet
