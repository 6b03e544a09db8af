#include "platform/accounts/outside_logins.h"

#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/legislation.h"
#include "net/auth/login_tasks.h"
#include "net/protocol/session_login.h"
#include "platform/accounts/outside_identities.h"
#include "platform/accounts/outside_sign_in.h"
#include "session/framework/orvex_net_wrapper.h"
#include "social/gamer_id_provider.h"

namespace Zal {

using Engine::Ptr;
using Engine::Task;
using OrvexNet::GetCredentialsResponse;

namespace {

OutsideAccounts& Accounts() { return Engine::World::Current().Get<OutsideAccounts>(); }

bool IsRestricted(const OrvexNet::Legislation& law) {
  return law.CurrentState() != OrvexNet::LegislationState::Inactive &&
         law.CurrentState() != OrvexNet::LegislationState::Overage;
}

template <class Identity, auto Known>
class LoginWith : public OutsideLogin {
 public:
  using OutsideLogin::OutsideLogin;

  Task<Ptr<OrvexNet::BaseLoginRequest>> GetLoginRequestAsync(Engine::CancellationToken) override {
    const auto request = Engine::New<OrvexNet::LoginRequest<Identity>>();
    request->Credential = co_await Prove<Identity>(User(), Identifier());
    OrvexNetWrapper::GetService<OrvexNet::LoginRequestHelper>()->Fill(*request);
    co_return request;
  }
  Task<Ptr<OrvexNet::SfcRequest>> GetAddCredentialRequestAsync(Engine::CancellationToken) override {
    const auto request = Engine::New<OrvexNet::AddCredentialRequest<Identity>>();
    request->Credential = co_await Prove<Identity>(User(), Identifier());
    co_return request;
  }

 private:
  const std::string* IdIn(const GetCredentialsResponse& account) const override {
    const auto& known = account.*Known;
    return known ? &known->Id : nullptr;
  }
};

}  // namespace

OutsideLogin::OutsideLogin(const Ptr<OrvexNet::LoginMethodServices>& services, std::string_view identifier,
                           For players)
    : LoginService(services),
      _identifier(identifier),
      _players(players),
      _authentication(SignInAt(std::string(identifier))) {}

bool OutsideLogin::IsValid() const {
  return _players == For::Everybody || (!IsRestricted(*OrvexNetWrapper::GetService<OrvexNet::Coppa>()) &&
                                        !IsRestricted(*OrvexNetWrapper::GetService<OrvexNet::Gdpr>()));
}

bool OutsideLogin::CanAutoLogin() const {
  return !IsRestricted(*OrvexNetWrapper::GetService<OrvexNet::Coppa>()) &&
         !IsRestricted(*OrvexNetWrapper::GetService<OrvexNet::Gdpr>()) && Accounts().HasAny(_identifier);
}

std::optional<OutsideAccount> OutsideLogin::User() const { return Accounts().UserOf(_identifier); }

bool OutsideLogin::IsSameAccount(const GetCredentialsResponse& account) const {
  const std::string* const id = IdIn(account);
  const std::optional<OutsideAccount> user = User();
  return id && user && *id == user->Id;
}

void OutsideLogin::ThirdPartyLogout() {
  if (OrvexNetWrapper::IsUsable()) Accounts().SignOut(_identifier);
}

void OutsideLogins::OnCreated() {
  _listeners.Add(EventDelegate::OrvexNetInitializedEvent, this, &OutsideLogins::Make);
  // This is there before the login manager, which forgets afterwards who is signed in.
  _listeners.Add(EventDelegate::RevokePermissionsAndPurgeCredentials, this, &OutsideLogins::Withdraw);
}

void OutsideLogins::Make() {
  SignOutOfOldApple();
  using Known = GetCredentialsResponse;
  const auto services = OrvexNetWrapper::GetService<OrvexNet::LoginMethodServices>();
  const auto add = [&]<class Login>(std::type_identity<Login>, std::string_view name, OutsideLogin::For who) {
    _logins.push_back(std::make_unique<Login>(services, name, who));
  };
  add(std::type_identity<LoginWith<OrvexNet::AppleIdentity, &Known::Apple>>(), "Apple",
      OutsideLogin::For::AllButChildren);
  add(std::type_identity<LoginWith<OrvexNet::FacebookIdentity, &Known::Facebook>>(), "Facebook",
      OutsideLogin::For::AllButChildren);
  add(std::type_identity<LoginWith<OrvexNet::GameCenterIdentity, &Known::GameCenter>>(), "GameCenter",
      OutsideLogin::For::Everybody);
  add(std::type_identity<LoginWith<OrvexNet::GoogleIdentity, &Known::Google>>(), "Google",
      OutsideLogin::For::Everybody);
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &OutsideLogins::NameAccounts);
  _listeners.Add(EventDelegate::CredentialAdded, [this](const auto&) { NameAccounts(); });
}

// Who chooses among several accounts knows by them whose game each leads to.
void OutsideLogins::NameAccounts() {
  const GamerIdProvider& names = GamerIdProvider::Instance();
  const std::string name = names.MyGamerInfo().GamerId;
  // As a guest, he is called like others.
  if (name.empty() || names.MyNameState() == GamerIdProvider::NameState::NotFound) return;
  for (const auto* const link :
       OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetSignedInLinks())
    Accounts().NameUser(link->Identifier(), GamerIdProvider::GetPseudoFromGamerId(name));
}

// The player deletes his game. Whoever is signed in without being linked with it may lead to another one.
void OutsideLogins::Withdraw() {
  for (const auto& login : _logins) {
    if (login->CredentialState == OrvexNet::CredentialState::Connected)
      Accounts().Withdraw(login->Identifier());
    login->ThirdPartyLogout();
  }
}

void OutsideLogins::OnDestroyed() { _logins.clear(); }

}  // namespace Zal
