#include "platform/accounts/outside_logins.h"

#include "engine/core/log.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/legislation.h"
#include "net/auth/login_tasks.h"
#include "net/auth/token_mask.h"
#include "net/protocol/session_login.h"
#include "net/runtime/build_information.h"
#include "net/runtime/configuration.h"
#include "platform/accounts/social_cookie.h"
#include "platform/accounts/third_party_error.h"
#include "sdk/data/version.h"
#include "session/framework/orvex_net_wrapper.h"
#include "social/gamer_id_provider.h"

namespace Zal {

using Engine::Ptr;
using Engine::Task;
using OrvexNet::GetCredentialsResponse;
using OrvexNet::TokenMask;

namespace {

OutsideAccounts& Accounts() { return Engine::World::Current().Get<OutsideAccounts>(); }

// --- Whoever signed in with an older version of the game may have to do so anew: when the game has moved to another company, its
// players have other names there.

struct AppleConfiguration {
  static constexpr const char* SECTION = "SignInWithApple";
  void Describe(Engine::Fields& fields) { fields("RequiredGameVersion", RequiredGameVersion); }
  std::string RequiredGameVersion;  // empty: any
};

// Of the game that signed the player in.
std::string VersionKey(std::string_view service) { return std::string(service) + "SignInGameVersion"; }

std::string GameVersion() { return OrvexNetWrapper::GetService<OrvexNet::BuildInformation>()->GameVersion; }

bool IsAtLeast(const std::string& version, const std::string& required) {
  using Kestova::Version;
  try {
    return Kestova::VersionRange(">=" + required)
        .IsSatisfied(Version::Parse(version, Version::Grammar::Lenient));
  } catch (const Engine::ArgumentError&) {
    return false;
  }
}

void SignOutOfOldApple() {
  const std::string required = OrvexNetWrapper::GetService<OrvexNet::Configuration>()
                                   ->GetObjectOrDefault<AppleConfiguration>()
                                   .RequiredGameVersion;
  if (required.empty() || !Accounts().UserOf("Apple") || !IsAtLeast(GameVersion(), required)) return;
  const auto& preferences = Engine::World::Current().Get<Engine::Preferences>();
  if (!IsAtLeast(preferences.GetText(VersionKey("Apple")), required)) Accounts().SignOut("Apple");
}

// --- What goes wrong

using Reason = ThirdPartyAuthenticationErrorReason;

// Of the failure that is being handled.
ThirdPartyAuthenticationException Explain(std::string_view service, Reason reason) {
  const std::exception_ptr failure = std::current_exception();
  return {service, ThirdPartyAuthenticationError(reason, Engine::Describe(failure), failure)};
}

// Signs the player in, unless he is.
class Authentication : public OrvexNet::SteppedTask {
 public:
  explicit Authentication(std::string service) : _service(std::move(service)) {}

 private:
  Engine::Routine RunImpl() override {
    if (Accounts().UserOf(_service)) co_return;
    bool isSignedIn = false;
    try {
      const Task<bool> asked = Accounts().SignIn(_service);
      isSignedIn = co_await asked;
    } catch (const Engine::Cancelled&) {
      throw;
    } catch (const Engine::Error&) {
      throw Explain(_service, Reason::Authentication);
    }
    if (!isSignedIn) {
      Engine::LogInfo("Accounts", ThirdPartyAuthenticationError(Reason::Canceled, _service).ToText());
      co_return Cancel();
    }
    auto& preferences = Engine::World::Current().Get<Engine::Preferences>();
    preferences.SetText(VersionKey(_service), GameVersion());
    preferences.Flush();
  }
  const std::string _service;
};

bool IsRestricted(const OrvexNet::Legislation& law) {
  return law.CurrentState() != OrvexNet::LegislationState::Inactive &&
         law.CurrentState() != OrvexNet::LegislationState::Overage;
}

// --- What each service says of its user. Tokens are masked, as the server expects them.

template <class Identity>
Task<Identity> Prove(OutsideAccount user);

template <>
Task<OrvexNet::GoogleIdentity> Prove(OutsideAccount user) {
  co_return OrvexNet::GoogleIdentity{user.Id, TokenMask::ToMask(user.Secret)};
}
template <>
Task<OrvexNet::GameCenterIdentity> Prove(OutsideAccount user) {
  OrvexNet::GameCenterIdentity identity;
  identity.GameCenterPlayerId = user.Id;
  identity.Signature = TokenMask::ToMask(user.Secret);
  co_return identity;
}
template <>
Task<OrvexNet::AppleIdentity> Prove(OutsideAccount user) {
  OrvexNet::AppleIdentity identity;
  identity.UserId = user.Id;
  identity.RefreshToken = TokenMask::ToMask(user.Secret);
  co_return identity;
}
template <>
Task<OrvexNet::FacebookIdentity> Prove(OutsideAccount user) {
  OrvexNet::FacebookIdentity identity;
  const Task<std::string> exchanged = ExchangeForCookie(user.Id, user.Secret);
  identity.Uuid = co_await exchanged;
  if (!identity.Uuid.empty()) co_return identity;
  identity.ProviderId = user.Id;
  identity.AccessToken = TokenMask::ToMask(user.Secret);
  co_return identity;
}

template <class Identity>
Task<Identity> ProveOrExplain(std::optional<OutsideAccount> user, std::string_view service) {
  if (!user)
    throw ThirdPartyAuthenticationException(
        service, ThirdPartyAuthenticationError(Reason::NotInitialized, "Nobody is signed in."));
  try {
    const Task<Identity> proved = Prove<Identity>(std::move(*user));
    co_return co_await proved;
  } catch (const Engine::Cancelled&) {
    throw;
  } catch (const Engine::Error&) {
    throw Explain(service, Reason::Token);
  }
}

template <class Identity, auto Known>
class LoginWith : public OutsideLogin {
 public:
  using OutsideLogin::OutsideLogin;

  Task<Ptr<OrvexNet::BaseLoginRequest>> GetLoginRequestAsync(Engine::CancellationToken) override {
    const auto request = Engine::New<OrvexNet::LoginRequest<Identity>>();
    const Task<Identity> proved = ProveOrExplain<Identity>(User(), Identifier());
    request->Credential = co_await proved;
    OrvexNetWrapper::GetService<OrvexNet::LoginRequestHelper>()->Fill(*request);
    co_return request;
  }
  Task<Ptr<OrvexNet::SfcRequest>> GetAddCredentialRequestAsync(Engine::CancellationToken) override {
    const auto request = Engine::New<OrvexNet::AddCredentialRequest<Identity>>();
    const Task<Identity> proved = ProveOrExplain<Identity>(User(), Identifier());
    request->Credential = co_await proved;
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
      _authentication(Engine::New<Authentication>(std::string(identifier))) {}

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
      OutsideLogin::For::GrownUps);
  add(std::type_identity<LoginWith<OrvexNet::FacebookIdentity, &Known::Facebook>>(), "Facebook",
      OutsideLogin::For::GrownUps);
  add(std::type_identity<LoginWith<OrvexNet::GameCenterIdentity, &Known::GameCenter>>(), "GameCenter",
      OutsideLogin::For::Everybody);
  add(std::type_identity<LoginWith<OrvexNet::GoogleIdentity, &Known::Google>>(), "Google",
      OutsideLogin::For::Everybody);
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &OutsideLogins::NameAccounts);
  _listeners.Add(EventDelegate::CredentialAdded, [this](const auto&) { NameAccounts(); });
}

// Who chooses among several accounts knows by them whose game each leads to.
void OutsideLogins::NameAccounts() {
  const std::string name = GamerIdProvider::Instance().GetMyGamerInfo().begin()->second.GamerId;
  if (name.empty()) return;  // as a guest, he is called like others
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
