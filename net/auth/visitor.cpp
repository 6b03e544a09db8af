#include "net/auth/visitor.h"

#include <numeric>

#include "base/support/base64.h"
#include "base/support/guid.h"
#include "engine/fields/fields.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_requests.h"
#include "net/auth/login_tasks.h"
#include "net/runtime/preferences.h"
#include "net/runtime/session_information.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;

namespace {

constexpr const char* PREFERENCE = "Visitor";
constexpr const char* ACCOUNT = "VisitorAccount";
// Of the file that holds the identity a second time: damage to one file doesn't cost the player his account.
constexpr const char* COPY = "Visitor-";
// The player has left the visitor's account for this one, although nothing else may lead back. Saved with the method that he logs
// in with next.
constexpr const char* LEFT_FOR = "VisitorLeftFor";
// What the server no longer took: support may find out whose it was.
constexpr const char* REFUSED = "RefusedVisitor";

constexpr std::string_view SECRET_SYMBOLS =
    "Zq4mTf9RkXw2LbHs7VcJd0YgPn5AeUo8MtCi3WxKr6GyBzQj1EhNvSlFu_DpIaO-.";

struct SavedIdentity {
  void Describe(Engine::Fields& fields) {
    fields("Name", Name);
    fields("SecretKey", SecretKey);
  }
  std::string Name, SecretKey;
};

VisitorIdentity Read(const Preferences& preferences) {
  const SavedIdentity saved = preferences.TryGet<SavedIdentity>(PREFERENCE).value_or(SavedIdentity());
  return {saved.Name, saved.SecretKey};
}

void Write(Preferences& preferences, const VisitorIdentity& identity) {
  preferences.SetStructure(PREFERENCE, SavedIdentity{identity.Name, identity.SecretKey});
  preferences.SaveToDisk();
}

VisitorIdentity MakeIdentity() {
  return {LoginVisitorHelper::GetRandomName(),
          LoginVisitorHelper::EncodeSecretKey(LoginVisitorHelper::GetRandomName())};
}

}  // namespace

std::string LoginVisitorHelper::GetRandomName() { return Orvex::ToBase64(Orvex::Guid::NewGuid().Bytes); }

std::string LoginVisitorHelper::EncodeSecretKey(std::string_view key) {
  std::vector<uint8_t> bytes{std::accumulate(key.begin(), key.end(), uint8_t(0))};
  bytes.insert(bytes.end(), key.begin(), key.end());
  return Orvex::ToBase64(bytes, SECRET_SYMBOLS);
}

Visitor::Visitor(const Ptr<LoginMethodServices>& services, Ptr<Preferences> preferences,
                 Ptr<LoginRequestHelper> requests, Ptr<SessionInformation> session)
    : LoginService(services),
      _credentials(services->Credentials),
      _preferences(std::move(preferences)),
      _requests(std::move(requests)),
      _session(std::move(session)) {}

bool Visitor::IsKnown(const Preferences& preferences) {
  return Read(preferences).IsComplete() || Read(preferences.OpenBeside(COPY)).IsComplete();
}

bool Visitor::IsFound(const GetCredentialsResponse& account) {
  if (!account.Visitor || !account.Visitor->IsComplete()) return account.Visitor.has_value();
  if (IsSameAccount(account) || MayBeReplaced()) {
    Save(*account.Visitor);
    KeepAccount();
  }
  return true;
}

bool Visitor::IsSameAccount(const GetCredentialsResponse& account) const {
  const bool isTold = account.Visitor && account.Visitor->IsComplete();
  return !isTold || account.Visitor->Name == Read(*_preferences).Name;
}

Task<Ptr<BaseLoginRequest>> Visitor::GetLoginRequestAsync(Engine::CancellationToken) {
  const auto request = Engine::New<LoginVisitorRequest>();
  if (!_isRefused) request->Credential = Load();
  if (!request->Credential.IsComplete()) {
    if (!_newIdentity.IsComplete()) _newIdentity = MakeIdentity();
    request->Credential = _newIdentity;
  }
  _requests->Fill(*request);
  return Task<Ptr<BaseLoginRequest>>::Done(request);
}

Task<Ptr<SfcRequest>> Visitor::GetAddCredentialRequestAsync(Engine::CancellationToken) {
  const auto request = Engine::New<AddCredentialRequest<VisitorIdentity>>();
  request->Credential = MayBeReplaced() ? MakeIdentity() : Load();
  return Task<Ptr<SfcRequest>>::Done(request);
}

void Visitor::OnLoggedIn() {
  _preferences->Remove(LEFT_FOR);
  if (_newIdentity.IsComplete()) Save(_newIdentity);
  KeepAccount();
}

// Who is signed in to a link of his game gets back there with it. To another one, nothing leads back once he has arrived.
void Visitor::OnLeftFor(int64_t account) {
  if (KnownAccount() != _session->AccountId()) return;
  _preferences->Set(LEFT_FOR, account);
  if (!_credentials->GetSignedInLinks().empty()) Forget();
}

void Visitor::KeepAccount() {
  const int64_t account = _session->AccountId().value_or(0);
  Preferences copy = _preferences->OpenBeside(COPY);
  for (Preferences* const place : {_preferences.Get(), &copy}) {
    if (place->TryGet<int64_t>(ACCOUNT) == account) continue;
    place->Set(ACCOUNT, account);
    place->SaveToDisk();
  }
}

std::optional<int64_t> Visitor::KnownAccount() const {
  if (_isRefused || !IsKnown(*_preferences)) return std::nullopt;
  const std::optional<int64_t> account = _preferences->TryGet<int64_t>(ACCOUNT);
  return account ? account : _preferences->OpenBeside(COPY).TryGet<int64_t>(ACCOUNT).value_or(0);
}

bool Visitor::MayBeReplaced() const {
  const std::optional<int64_t> leftFor = _preferences->TryGet<int64_t>(LEFT_FOR);
  return _isRefused || (leftFor && leftFor == _session->AccountId()) || !IsKnown(*_preferences);
}

VisitorIdentity Visitor::Load() {
  const VisitorIdentity saved = Read(*_preferences);
  Preferences copy = _preferences->OpenBeside(COPY);
  const VisitorIdentity copied = Read(copy);
  if (saved.IsComplete()) {
    if (saved.Name != copied.Name || saved.SecretKey != copied.SecretKey) Write(copy, saved);
    return saved;
  }
  if (copied.IsComplete()) {
    Write(*_preferences, copied);
  } else if (_preferences->IsDamaged() || copy.IsDamaged()) {
    _hasLostAccount = true;
  }
  return copied;
}

void Visitor::Save(const VisitorIdentity& identity) {
  if (std::exchange(_isRefused, false)) {
    const VisitorIdentity refused = Read(*_preferences);
    _preferences->SetStructure(REFUSED, SavedIdentity{refused.Name, refused.SecretKey});
  }
  _preferences->Remove(LEFT_FOR);
  Write(*_preferences, identity);
  Preferences copy = _preferences->OpenBeside(COPY);
  Write(copy, identity);
  _newIdentity = {};
}

void Visitor::Forget() {
  _preferences->Remove(PREFERENCE);
  _preferences->Remove(ACCOUNT);
  _preferences->OpenBeside(COPY).Reset();
  _newIdentity = {};
}

void Visitor::OnHandedOver() { _preferences->Remove(LEFT_FOR); }

}  // namespace OrvexNet
