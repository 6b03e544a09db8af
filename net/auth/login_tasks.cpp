#include "net/auth/login_tasks.h"

#include <algorithm>

#include "base/support/command_line.h"
#include "engine/core/contains.h"
#include "engine/core/log.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "net/protocol/game_server.h"
#include "net/protocol/session_login.h"
#include "net/runtime/network_information.h"
#include "net/webservices/account_credentials.h"
#include "net/webservices/status.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Routine;
using Engine::Task;

LoginMethodServices::LoginMethodServices(Ptr<CredentialManager> credentials, Ptr<CredentialSecurity> security,
                                         Ptr<IGameServer> gameServer, Ptr<NetworkInformation> network,
                                         Ptr<SfcConnectivity> connectivity, Ptr<OrvexNet::Status> status)
    : Credentials(std::move(credentials)),
      Security(std::move(security)),
      GameServer(std::move(gameServer)),
      Network(std::move(network)),
      Connectivity(std::move(connectivity)),
      Status(std::move(status)) {}

Task<> LoginMethodServices::ConnectGameServer(const Ptr<BaseLoginRequest>& login) const {
  AddressInformation address = Network->GameServer().value_or(AddressInformation());
  if (const auto hostname = Orvex::CommandLine::Global().GetArgumentOrDefault("hostName"))
    address.Hostname = *hostname;
  return GameServer->ConnectAsync(login, address.Hostname, address.Port, address.Secure);
}

// --- Logging in

namespace {

void AddIdentifiers(BaseLoginRequest& request,
                    const std::function<void(LoginThirdPartyIdentifiers&)>& provider) {
  if (!provider) return;
  try {
    LoginThirdPartyIdentifiers identifiers;
    provider(identifiers);
    if (identifiers.Attribution) request.ThirdPartyIdentifiers = identifiers;
  } catch (const std::exception& failure) {
    Engine::LogWarning("OrvexNet.Authentication.Login",
                       std::string("The login goes without the device's other names: ") + failure.what());
  }
}

}  // namespace

void LoginTask::Initialize() {
  _request = nullptr;
  SteppedTask::Initialize();
}

Routine LoginTask::RunImpl() {
  if (const Ptr<SteppedTask> authentication = _method.AuthenticationTask()) {
    co_await Run(authentication);
    if (!authentication->Continue()) co_return CopyTaskState(*authentication);
  }
  co_await Connect(!AskForNewGame);
  if (Continue() && HasNoGame()) {
    const auto answer = std::make_shared<std::optional<bool>>();
    AskForNewGame([answer](bool begins) { *answer = begins; });
    while (!*answer && Continue()) co_await Engine::NextFrame();
    if (!Continue()) co_return;
    // He may have another account there, or a game elsewhere.
    if (!**answer) {
      _method.ThirdPartyLogout();
      co_return Cancel();
    }
    co_await Connect(true);
  }
  if (!Continue()) co_return;
  if (_request->IsError()) throw LoginRequestException(_request, _request->Error());
  _method.OnLoggedIn();
}

bool LoginTask::HasNoGame() const {
  const auto answer = LastResponse();
  return answer && answer->Result == LoginResult::NoGame;
}

Routine LoginTask::Connect(bool mayBeginGame) {
  _building = Engine::CancellationSource();
  const Ptr<BaseLoginRequest> request = co_await _method.GetLoginRequestAsync(_building.Token());
  if (!Continue()) co_return;
  request->AV2SessionUUID = AV2SessionId;
  if (!mayBeginGame) request->BeginsNoGame = true;
  AddIdentifiers(*request, IdentifierProvider);
  _request = request;

  const Task<> connected = _services.ConnectGameServer(request);
  try {
    co_await connected;
  } catch (const Engine::Error&) {
    const auto answer = LastResponse();
    if (HasNoGame() || (answer && answer->Result == LoginResult::CredentialError)) _method.OnRefused();
    if (!request->IsError() && !HasNoGame()) throw;
  }
}

void LoginTask::Cancel() {
  if (!IsRunning()) return;
  if (_method.AuthenticationTask()) _method.AuthenticationTask()->Cancel();
  if (_request) _services.GameServer->Abort(_request);
  _building.Cancel();
  SteppedTask::Cancel();
}

bool LoginTask::Retriable() const { return !IsCancelled() && _request && _request->IsError(); }

Ptr<BaseLoginResponse> LoginTask::LastResponse() const {
  return _request ? _request->GetResponse().As<BaseLoginResponse>() : nullptr;
}

// --- Linking an identity

namespace {

Routine AskToLink(const LoginMethodServices& services, LoginService& method, Engine::CancellationToken token,
                  Ptr<AddCredentialBaseResponse>& answer) {
  const Ptr<SfcRequest> request = co_await method.GetAddCredentialRequestAsync(token);
  if (!method.AddCredentialTask()->Continue()) co_return;
  co_await SendAndWait(services.GameServer, request);
  if (!request->Continue()) throw AddCredentialRequestException(request->Error());
  answer = request->GetResponse().As<AddCredentialBaseResponse>();
}

}  // namespace

bool ConflictArgs::IsAvailable(ConflictResolution resolution) const {
  return Engine::Contains(AvailableResolutions, resolution);
}
bool ConflictArgs::HasSeveralWays() const {
  return std::ranges::count_if(AvailableResolutions, [](ConflictResolution resolution) {
           return resolution != ConflictResolution::Cancel;
         }) > 1;
}
void ConflictArgs::Resolve(ConflictResolution resolution) const {
  Service.AddCredentialTask()->SelectedConflictResolution = resolution;
}
void CollisionArgs::Resolve(CollisionResolution resolution) const {
  Service.AddCredentialTask()->SelectedCollisionResolution = resolution;
}

void AddCredentialTask::Cancel() {
  if (!IsRunning()) return;
  if (_method.AuthenticationTask()) _method.AuthenticationTask()->Cancel();
  _method.LoginTask()->Cancel();
  _services.Status->Cancel();
  _building.Cancel();
  SteppedTask::Cancel();
}

Routine AddCredentialTask::RunImpl() {
  if (!_method.IsValid()) throw AddCredentialInvalidServiceException();
  if (const Ptr<SteppedTask> authentication = _method.AuthenticationTask()) {
    co_await Run(authentication);
    if (!authentication->Continue()) co_return CopyTaskState(*authentication);
  }
  co_await SendRequest();
}

Routine AddCredentialTask::SendRequest() {
  _building = Engine::CancellationSource();
  co_await AskToLink(_services, _method, _building.Token(), _response);
  if (!Continue()) co_return;
  const auto known = _services.Credentials->LastGetCredentials();
  switch (_response->Result) {
    case CredentialResult::Success:
      co_return co_await TakeSuccess();
    case CredentialResult::AlreadyAdded:
      if (known && known->Response && _method.IsSameAccount(*known->Response)) {
        _method.CredentialState = CredentialState::Connected;
        _services.Credentials->AddSecondaryMethod(_method.Identifier());
      } else if (Listener) {
        co_await HandleCollision();
      } else {
        _method.CredentialState = CredentialState::Unbindable;
        _method.Logout();
        FailBinding("Used credentials are not the same as the credentials linked to your sorvel account.",
                    _response->Result);
      }
      break;
    case CredentialResult::AlreadyUsed:
      if (Listener) {
        co_await HandleConflict(_response->OtherAccountId.value_or(0));
      } else {
        _method.CredentialState = CredentialState::Bindable;
        FailBinding("Credential is already used by another account.", _response->Result);
      }
      break;
    case CredentialResult::ThirdPartyFailed:
      _method.ThirdPartyLogout();
      _method.CredentialState = CredentialState::Bindable;
      if (_method.OnRefused()) co_return co_await SendRequest();
      FailBinding("An error occurred with the third party.", _response->Result);
  }
}

void AddCredentialTask::FailBinding(const std::string& message, CredentialResult result) {
  throw AddCredentialBindingException(message, result);
}

Routine AddCredentialTask::TakeSuccess() {
  _method.CredentialState = CredentialState::Connected;
  _services.Credentials->AddSecondaryMethod(_method.Identifier());
  co_await _services.Credentials->GetCredentials();
}

// --- The account has another identity of this kind

Routine AddCredentialTask::HandleCollision() {
  SelectedCollisionResolution = CollisionResolution::Invalid;
  Listener->OnCollision(CollisionArgs{_method, _response->OtherAccountId != 0});  // a server may not tell
  while (SelectedCollisionResolution == CollisionResolution::Invalid && Continue())
    co_await Engine::NextFrame();
  if (SelectedCollisionResolution == CollisionResolution::Logout) {
    _method.Logout();
  } else if (SelectedCollisionResolution == CollisionResolution::SwitchAccount) {
    co_await CheckStatus();
    TellOfLeaving(0);  // nobody has warned him: without another link, the device still leads back
    co_await LeaveToOtherAccount();
  }
}

void AddCredentialTask::TellOfLeaving(int64_t otherAccount) {
  for (LoginService* const method : _services.Credentials->LoginMethods()) method->OnLeftFor(otherAccount);
}

// The game then logs in anew, with this method.
Routine AddCredentialTask::LeaveToOtherAccount() {
  _services.Credentials->SetPrimaryMethod(_method.Identifier());
  const auto hasLeft = std::make_shared<bool>(false);
  Listener->OnLeaving([hasLeft, gameServer = _services.GameServer] {
    *hasLeft = true;
    gameServer->Disconnect(std::make_exception_ptr(DisconnectionManualAccountSwitchException()));
  });
  while (!*hasLeft && Continue()) co_await Engine::NextFrame();
}

// --- Another account has the identity

Routine AddCredentialTask::HandleConflict(int64_t otherAccount) {
  // Whoever can get back to the present game needn't give it up. Its links can move where he is signed in to all of them, and
  // the other one has none like them.
  std::vector<ConflictResolution> ways;
  const bool isFacebook = _method.Identifier() == "Facebook";
  if (isFacebook)
    co_await _services.Credentials->GetCredentials();  // he may have linked another one just now
  if (!Continue()) co_return;
  const std::vector<std::string> links = KeysOfOtherLinks();
  if (!isFacebook || !links.empty()) ways.push_back(ConflictResolution::SwitchAccount);
  bool mustStay = _services.Credentials->GetSignedInLinks().size() < links.size();
  if (isFacebook && !links.empty() && !mustStay)
    co_await FindSharedCredentials(otherAccount, links, mustStay);
  if (isFacebook && !mustStay) ways.push_back(ConflictResolution::RemoteAccount);
  ways.push_back(ConflictResolution::Cancel);
  SelectedConflictResolution = ConflictResolution::Invalid;
  Listener->OnConflict(ConflictArgs{_method, otherAccount, ways});
  while (SelectedConflictResolution == ConflictResolution::Invalid && Continue())
    co_await Engine::NextFrame();
  if (!Continue()) co_return;
  if (SelectedConflictResolution == ConflictResolution::Cancel) {
    _method.ThirdPartyLogout();  // its user leads to the other account
    co_return Cancel();
  }
  co_await CheckStatus();
  // Another device may have deleted that account meanwhile. Then the present one is all that the player has.
  co_await AskToLink(_services, _method, _building.Token(), _response);
  if (!Continue()) co_return;
  if (_response->Result == CredentialResult::Success) co_return co_await TakeSuccess();
  if (_response->OtherAccountId != otherAccount) co_return co_await SendRequest();

  if (SelectedConflictResolution == ConflictResolution::LocalAccount) co_return co_await KeepLocalAccount();
  TellOfLeaving(otherAccount);
  if (SelectedConflictResolution == ConflictResolution::SwitchAccount) {
    co_await LeaveToOtherAccount();
  } else {
    co_await KeepRemoteAccount();
  }
}

std::vector<std::string> AddCredentialTask::KeysOfOtherLinks() const {
  const bool isSecure = _services.Security->Enabled();
  const auto known = _services.Credentials->LastGetCredentials();
  std::vector<std::string> keys;
  if (!known || !known->Response) return keys;
  if (known->Response->GameCenter) keys.push_back(isSecure ? "gameCenterId" : "cp");
  if (known->Response->Google) keys.push_back(isSecure ? "gPlayId" : "gi");
  if (known->Response->Apple) keys.push_back(isSecure ? "signInAppleId" : "su");
  return keys;
}

Routine AddCredentialTask::FindSharedCredentials(int64_t otherAccount, const std::vector<std::string>& keys,
                                                 bool& areShared) {
  if (_services.Security->Enabled()) {
    const auto request = Engine::New<AccountCredentialInfosRequest>();
    request->Body->AccountIds = {otherAccount};
    request->Body->InfoKeys = keys;
    co_await request->Send();
    if (!request->Continue()) throw AddCredentialRequestException(request->Error());
    areShared = request->Response() && !request->Response()->CredentialInfo.empty();
  } else {
    const auto request = Engine::New<CredentialInfoAccountsRequest>();
    request->AccountIds = {otherAccount};
    request->CredentialInfoKeys = keys;
    co_await SendAndWait(_services.GameServer, request);
    if (!request->Continue()) throw AddCredentialRequestException(request->Error());
    areShared = !request->Response->CredentialInfo.empty();
  }
}

Routine AddCredentialTask::KeepLocalAccount() {
  LoginService* const present = _services.Credentials->CurrentLoginMethod;
  co_await SwitchAccount(_method);
  co_await DisableAllCredentials();
  co_await SwitchAccount(present ? *present : _method);
  co_await SendRequest();
  if (Continue()) _services.Credentials->AddSecondaryMethod(_method.Identifier());
}

// Whatever breaks from now on, the device finds the other account, and the next login there brings the links along.
Routine AddCredentialTask::KeepRemoteAccount() {
  _services.Credentials->MoveAllTo(_method.Identifier());
  const auto request = Engine::New<DisableAllCredentialsRequest>();
  co_await SendAndWait(_services.GameServer, request);
  if (request->IsError())
    Engine::LogWarning("OrvexNet.Authentication",
                       "The game that the player leaves keeps its links: " + request->ErrorString());
  if (Continue()) co_await LeaveToOtherAccount();
}

Routine AddCredentialTask::CheckStatus() {
  co_await Run(_services.Status);
  if (!_services.Status->Continue()) throw AddCredentialStatusException(_services.Status->Error());
}

Routine AddCredentialTask::SwitchAccount(LoginService& method) {
  _services.GameServer->Disconnect(std::make_exception_ptr(DisconnectionInternalAccountSwitchException()));
  co_await Run(method.LoginTask());
  if (!method.LoginTask()->Continue()) throw AddCredentialAccountSwitchException(method.LoginTask()->Error());
}

Routine AddCredentialTask::DisableAllCredentials() {
  const auto request = Engine::New<DisableAllCredentialsRequest>();
  co_await SendAndWait(_services.GameServer, request);
  if (!request->Continue()) throw AddCredentialDisableCredentialsException(request->Error());
  _services.GameServer->Disconnect(std::make_exception_ptr(DisconnectionInternalAccountSwitchException()));
}

}  // namespace OrvexNet
