#include "net/auth/credential_manager.h"

#include <algorithm>

#include "engine/core/contains.h"
#include "net/auth/login_service.h"
#include "net/auth/login_tasks.h"
#include "net/auth/visitor.h"
#include "net/protocol/errors.h"
#include "net/protocol/game_server.h"
#include "net/runtime/preferences.h"
#include "net/webservices/account_credentials.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Routine;

namespace {

constexpr const char* PRIMARY = "LoginMethod";
constexpr const char* SECONDARY = "SecondaryCredentials";
constexpr const char* ATTEMPTED = "AutoLoginAttempted";
constexpr const char* WAY_BACK = "LastLoginMethod";
// The others belong to the primary one's account, and the server may not know it yet.
constexpr const char* ARE_MOVING = "LinksAreMoving";

bool Holds(const CredentialManager::Identifiers& identifiers, std::string_view identifier) {
  return Engine::Contains(identifiers, identifier);
}

// What the web services say, as the game server would say it.
Ptr<GetCredentialsResponse> Translate(const Ptr<AccountCredentialsResponse>& known) {
  const auto response = Engine::New<GetCredentialsResponse>();
  response->Ok = true;
  if (!known) return response;
  if (const auto& social = known->Social) {
    CredentialFacebook& facebook = response->Facebook.emplace();
    facebook.Id = social->Id;
    facebook.FirstName = social->FirstName;
    facebook.LastName = social->LastName;
    facebook.Email = social->Email;
  }
  if (known->GameCenter) response->GameCenter.emplace().Id = known->GameCenter->Id;
  if (known->GooglePlay) response->Google.emplace().Id = known->GooglePlay->Id;
  if (const auto& apple = known->SignInApple) {
    response->Apple.emplace().Id = apple->Id;
    response->Apple->RefreshToken = apple->RefreshToken;
  }
  if (known->Visitor) response->Visitor = VisitorIdentity{known->Visitor->Name, known->Visitor->SecretKey};
  return response;
}

}  // namespace

Routine SendAndWait(Ptr<IGameServer> gameServer, Ptr<SfcRequest> request) {
  // Requests outlast a session that comes back, but not one that is lost for good.
  Engine::Listeners listeners;
  listeners.Add(gameServer->Disconnected, [&](std::exception_ptr) { gameServer->Abort(request); });
  const Engine::Task<Ptr<SfcResponse>> sent = gameServer->SendAsync(request);
  try {
    co_await sent;
  } catch (...) {
    if (request->Continue()) request->SetError(std::current_exception());
  }
}

CredentialManager::CredentialManager(Ptr<Preferences> preferences, Ptr<SfcConnectivity> connectivity,
                                     Ptr<IGameServer> gameServer, Ptr<CredentialSecurity> security)
    : _preferences(std::move(preferences)),
      _connectivity(std::move(connectivity)),
      _gameServer(std::move(gameServer)),
      _security(std::move(security)) {
  _listeners.Add(_connectivity->ConnectivityChanged, this, &CredentialManager::OnConnectivityChanged);
}

// --- The methods

std::vector<LoginService*> CredentialManager::GetAvailableLoginMethods() const {
  std::vector<LoginService*> available;
  std::ranges::copy_if(_loginMethods, std::back_inserter(available), &LoginService::IsValid);
  return available;
}

LoginService* CredentialManager::GetLoginMethod(std::string_view identifier) const {
  for (LoginService* method : _loginMethods) {
    if (method->IsValid() && method->Identifier() == identifier) return method;
  }
  return nullptr;
}

LoginService* CredentialManager::GetAutoLoginMethod() const {
  const Identifiers attempted = _preferences->TryGet<Identifiers>(ATTEMPTED).value_or(Identifiers());
  LoginService* chosen = nullptr;
  for (LoginService* method : GetAvailableLoginMethods()) {
    if (method->CanAutoLogin() && !Holds(attempted, method->Identifier())) chosen = method;
  }
  return !chosen && attempted.empty() ? GetLoginMethod(Visitor::IDENTIFIER) : chosen;
}

void CredentialManager::RememberAttempt(const LoginService& method) {
  Identifiers attempted = _preferences->TryGet<Identifiers>(ATTEMPTED).value_or(Identifiers());
  attempted.emplace_back(method.Identifier());
  _preferences->SetStructure(ATTEMPTED, attempted);
  _preferences->SaveToDisk();
}

LoginService* CredentialManager::GetSurvivingMethod() const {
  const bool isLost = !_preferences->Exist(ATTEMPTED) && Visitor::IsKnown(*_preferences);
  return isLost ? GetLoginMethod(Visitor::IDENTIFIER) : nullptr;
}

void CredentialManager::TryNothingUnasked() {
  Identifiers all;
  for (const LoginService* const method : _loginMethods) all.emplace_back(method->Identifier());
  _preferences->SetStructure(ATTEMPTED, all);
  _preferences->SaveToDisk();
}

void CredentialManager::LeaveChoiceToPlayer() {
  // Nobody gets back to a linked account as a visitor.
  Identifiers known = GetAllMethods();
  if (IsVisitorLinked()) std::erase(known, Visitor::IDENTIFIER);
  if (!known.empty()) SetWayBack(known.front());
  // Saved at once with the rest.
  _preferences->Remove(PRIMARY);
  _preferences->Remove(SECONDARY);
  TryNothingUnasked();
}

std::optional<std::string> CredentialManager::GetWayBack() const {
  return _preferences->TryGet<std::string>(WAY_BACK);
}

void CredentialManager::SetWayBack(std::string_view identifier) {
  _preferences->Set(WAY_BACK, std::string(identifier));
}

// --- What the device remembers

std::optional<std::string> CredentialManager::GetPrimaryMethod() const {
  return _preferences->TryGet<std::string>(PRIMARY);
}

void CredentialManager::SetPrimaryMethod(std::string_view identifier) {
  if (GetPrimaryMethod() != identifier) _preferences->Remove(ARE_MOVING);
  _preferences->Set(PRIMARY, std::string(identifier));
  Identifiers secondary = GetSecondaryMethods();
  std::erase(secondary, identifier);
  SetSecondaryMethods(secondary);
}

void CredentialManager::MoveAllTo(std::string_view identifier) {
  Identifiers others = GetAllMethods();
  std::erase(others, identifier);
  _preferences->Set(PRIMARY, std::string(identifier));
  _preferences->Set(ARE_MOVING, true);
  SetSecondaryMethods(others);
}

CredentialManager::Identifiers CredentialManager::GetSecondaryMethods() const {
  return _preferences->TryGet<Identifiers>(SECONDARY).value_or(Identifiers());
}

void CredentialManager::SetSecondaryMethods(const Identifiers& identifiers) {
  _preferences->SetStructure(SECONDARY, identifiers);
  _preferences->SaveToDisk();
}

void CredentialManager::AddSecondaryMethod(std::string_view identifier) {
  Identifiers secondary = GetSecondaryMethods();
  if (Holds(secondary, identifier) || GetPrimaryMethod() == identifier) return;
  secondary.emplace_back(identifier);
  SetSecondaryMethods(secondary);
}

CredentialManager::Identifiers CredentialManager::GetAllMethods() const {
  Identifiers all = GetSecondaryMethods();
  if (const auto primary = GetPrimaryMethod(); primary && !primary->empty())
    all.insert(all.begin(), *primary);
  return all;
}

bool CredentialManager::IsVisitorLinked() const {
  const Identifiers all = GetAllMethods();
  return all.size() > 1 && Holds(all, Visitor::IDENTIFIER);
}

void CredentialManager::ClearPrimaryMethodAndSecondaryCredentials() {
  _preferences->Remove(PRIMARY);
  _preferences->Remove(SECONDARY);
  _preferences->SaveToDisk();
}

void CredentialManager::RemoveCredential(std::string_view identifier) {
  Identifiers secondary = GetSecondaryMethods();
  if (GetPrimaryMethod() != identifier) {
    std::erase(secondary, identifier);
    SetSecondaryMethods(secondary);
  } else if (!secondary.empty()) {
    SetPrimaryMethod(secondary.front());
  } else if (_connectivity->State() != SfcConnectivityState::Connected) {
    ClearPrimaryMethodAndSecondaryCredentials();
  } else {
    _gameServer->Disconnect(std::make_exception_ptr(AllCredentialRemovedException()));
  }
}

void CredentialManager::OnConnectivityChanged(const SfcConnectivityStateArgs& change) {
  if (change.State != SfcConnectivityState::Disconnected) return;
  if (Is<DisconnectionManualException>(change.Exception) ||
      Is<AllCredentialRemovedException>(change.Exception))
    ClearPrimaryMethodAndSecondaryCredentials();
}

// --- What the account has

Routine CredentialManager::GetCredentials() {
  const auto request = _lastGetCredentials = Engine::New<GetCredentialsRequest>();
  if (_security->Enabled()) {
    co_await AskWebServices(request);
  } else {
    co_await SendAndWait(_gameServer, request);
  }
  if (!request->Continue() || !request->Response) co_return;
  for (LoginService* method : _loginMethods) method->DetectCredentialState(*request->Response);
}

Routine CredentialManager::AskWebServices(Ptr<GetCredentialsRequest> request) {
  request->Initialize();
  const auto names = Engine::New<GetCredentialsUuidRequest>();
  co_await SendAndWait(_gameServer, names);
  if (names->IsCancelled) co_return request->SetCancelled();
  if (!names->Continue()) co_return request->FailWith(names->Error());

  const auto asks = Engine::New<AccountCredentialsRequest>();
  asks->Body->Uuid = names->Response->Uuid;
  co_await asks->Send();
  if (asks->IsCancelled()) co_return request->SetCancelled();
  if (asks->IsError()) co_return request->FailWith(asks->Error());
  request->SetResponse(Translate(asks->Response()));
}

std::vector<LoginService*> CredentialManager::GetSignedInLinks() const {
  std::vector<LoginService*> links;
  std::ranges::copy_if(_loginMethods, std::back_inserter(links), [](const LoginService* method) {
    return method->CredentialState == CredentialState::Connected && !method->IsMandatory();
  });
  return links;
}

Routine CredentialManager::LogSecondaryCredentials() {
  const Identifiers saved = GetAllMethods();
  const bool areMoving = _preferences->TryGet<bool>(ARE_MOVING).value_or(false);
  const auto account = _lastGetCredentials->Response;
  for (LoginService* method : std::vector(_loginMethods)) {
    bool isSaved = Holds(saved, method->Identifier());
    const bool isMoving = areMoving && isSaved && method->IsConnected();
    if (method->CredentialState == CredentialState::Bindable && (method->IsMandatory() || isMoving)) {
      method->AddCredentialTask()->Listener = nullptr;  // the player has decided already
      co_await SteppedTask::Run(method->AddCredentialTask());
      // What breaks off goes on at the next login.
      if (_connectivity->State() != SfcConnectivityState::Connected) co_return;
    } else if (method->IsMandatory() && !isSaved && method->IsValid()) {
      AddSecondaryMethod(method->Identifier());
      isSaved = true;
    }
    if (isSaved && method->CredentialState == CredentialState::Disconnected && method->AuthenticationTask()) {
      co_await SteppedTask::Run(method->AuthenticationTask());
      method->DetectCredentialState(*account);
    }
    if (method->CredentialState == CredentialState::Connected) {
      AddSecondaryMethod(method->Identifier());  // the answer that linked it may have been lost
    } else {
      method->Logout();
    }
  }
  if (!areMoving) co_return;
  _preferences->Remove(ARE_MOVING);
  _preferences->SaveToDisk();
}

}  // namespace OrvexNet
