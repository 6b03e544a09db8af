// From the handshake to a session: time, login, rate limits, what the account is reached with.
#include "backend/framework/login.h"

#include "backend/accounts/identities.h"
#include "backend/accounts/social_claims.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/missed_progress.h"
#include "backend/framework/operators.h"
#include "backend/framework/service_table.h"
#include "backend/framework/side_server.h"
#include "backend/player/status.h"
#include "base/support/guid.h"
#include "net/auth/legislation.h"
#include "net/auth/login_requests.h"
#include "net/protocol/network_time_manager.h"
#include "net/webservices/account_credentials.h"

namespace Backend {

using namespace OrvexNet;

namespace {

LegislationState AgeStatusOf(Account& player) {
  if (!player.Get<Login>().BirthDate) return LegislationState::Unknown;
  return IsChild(player) ? LegislationState::Underage : LegislationState::Overage;
}

// By which support knows him.
std::string CustomerIdOf(const Account& player) { return "F" + std::to_string(player.Id); }

void Fill(BaseLoginResponse& answer, Account& player) {
  const Login& login = player.Get<Login>();
  answer.NewAccount = login.SessionCount == 0;
  answer.Time = player.World.Clock.Time();
  answer.LastLoginDate = login.LastLogin;
  answer.AccountId = player.Id;
  answer.CustomerId = CustomerIdOf(player);
  answer.OnlineOptionsVersion = player.World.Data.Present(player.Id)->Version();
  answer.AgeStatus = AgeStatusOf(player);
  answer.ProgressionLevel = player.Get<Status>().Level;
  answer.TotalSpent = player.Get<Status>().TotalSpent;
}

void Refuse(BaseLoginResponse& answer, const Account& player, const Ban& ban) {
  answer.Result = LoginResult::Banned;
  answer.CustomerId = CustomerIdOf(player);
  if (ban.Until) answer.BanEndTime = ban.Until->ToUnixMilliseconds();
  answer.BanReason = ban.Reason;
}

// --- What proves who somebody is, for each kind of identity

constexpr size_t LONGEST_VISITOR_NAME = 30;

Claim ClaimOf(const Session&, const VisitorIdentity& identity) {
  if (identity.Name.size() > LONGEST_VISITOR_NAME) return {};
  return {Claim::VISITOR, identity.Name, identity.SecretKey};
}
// Instead of the token, there may be the id for which the web services took it.
Claim ClaimOf(const Session& session, const FacebookIdentity& identity) {
  if (!identity.Uuid.empty())
    return session.World->Live<SocialClaims>().Take(identity.Uuid, session.Player ? session.Player->Id : 0);
  return {"facebook", identity.ProviderId, identity.AccessToken};
}
Claim ClaimOf(const Session&, const GoogleIdentity& identity) {
  return {"google", identity.ProviderId, identity.AccessToken};
}
Claim ClaimOf(const Session&, const GameCenterIdentity& identity) {
  return {"game_center", identity.GameCenterPlayerId, identity.Signature};
}
Claim ClaimOf(const Session&, const AppleIdentity& identity) {
  const std::string& token = identity.RefreshToken.empty() ? identity.IdentityToken : identity.RefreshToken;
  return {"apple", identity.UserId, token};
}

// As whom the device that plays can log in to the account again, as it has told it itself. It may ask for that, also when its
// line has broken meanwhile, and nobody stores the secret.
struct DeviceVisitors {
  std::map<int64_t, VisitorIdentity> ByAccount;
};
VisitorIdentity& VisitorOf(const Account& player) {
  return player.World.Live<DeviceVisitors>().ByAccount[player.Id];
}

// --- Logging in

template <class Identity>
void LogIn(Session& session, const LoginRequest<Identity>& request, LoginResponse<Identity>& answer) {
  if (session.Player) throw BadRequest("Somebody is logged in already.");
  const Claim claim = ClaimOf(session, request.Credential);
  if (request.BeginsNoGame.value_or(false) && !claim.Name.empty() &&
      Judge(*session.World, claim).Standing == Standing::Unknown) {
    answer.Result = LoginResult::NoGame;
    return;
  }
  const auto player =
      claim.Name.empty() || claim.Secret.empty() ? Engine::Ptr<Account>() : LogInWith(*session.World, claim);
  if (!player) {
    answer.Result = LoginResult::CredentialError;
    return;
  }
  if (const std::optional<Ban> ban = Ban::Of(*session.World, player->Id))
    return Refuse(answer, *player, *ban);
  Login& login = player->Get<Login>();
  if (login.SessionCount == 0) login.LastDevice = request.DeviceUid;
  Fill(answer, *player);
  login.SessionCount++;
  login.LoginBefore = std::exchange(login.LastLogin, *answer.Time);
  MissedProgress& missed = player->World.Live<MissedProgress>();
  const std::string before = std::exchange(login.LastDevice, request.DeviceUid);
  if (before != request.DeviceUid) {
    missed.Begin(player->Id, before);
    VisitorOf(*player) = {};
  }
  // A game that came back unseen may have had no way to load itself anew: its next login says it again.
  const std::string* const other = missed.DeviceOf(player->Id);
  answer.LastDeviceUid = other ? *other : before;
  login.AnalyticsSession = request.AV2SessionUUID ? request.AV2SessionUUID->ToText() : "";
  const auto& identifiers = request.ThirdPartyIdentifiers;
  login.AttributionId = identifiers && identifiers->Attribution ? identifiers->Attribution->Id : "";
  answer.SessionCount = answer.SessionId = login.SessionCount;
  if constexpr (std::same_as<Identity, VisitorIdentity>) VisitorOf(*player) = request.Credential;
  if constexpr (std::same_as<Identity, AppleIdentity>) answer.RefreshToken = claim.Secret;
  session.LogIn(player);
  player->Did(PlayerCame{answer.LastLoginDate.value_or(0)});
  answer.Salt = session.Salt();
}

// --- Further identities

// An account has one of each kind, but a visitor for each of the player's devices. A device that logs in by other
// means may offer its visitor again.
template <class Identity>
void Link(Session& session, const AddCredentialRequest<Identity>& request,
          AddCredentialResponse<Identity>& answer) {
  constexpr bool isVisitor = std::same_as<Identity, VisitorIdentity>;
  const Claim claim = ClaimOf(session, request.Credential);
  const Judgement judgement = Judge(*session.World, claim);
  // Who asks again because the answer was lost has linked the same one.
  const auto* const known = session.Player->Get<Identities>().Find(claim.Service);
  if (claim.Name.empty() || claim.Secret.empty() || judgement.Standing == Standing::Refused) {
    answer.Result = CredentialResult::ThirdPartyFailed;
  } else if (!isVisitor && known && known->Name != claim.Name) {
    answer.Result = CredentialResult::AlreadyAdded;
    answer.OtherAccountId = judgement.Account;
  } else if (judgement.Standing == Standing::Proved && judgement.Account != session.Player->Id) {
    answer.Result = CredentialResult::AlreadyUsed;
    answer.OtherAccountId = judgement.Account;
    session.OtherAccounts.insert(judgement.Account);
  } else {
    if (judgement.Standing == Standing::Unknown) AddIdentity(*session.Player, claim);
    if constexpr (isVisitor) VisitorOf(*session.Player) = request.Credential;
  }
  if constexpr (std::same_as<Identity, AppleIdentity>) answer.RefreshToken = claim.Secret;
}

void TellCredentials(const Session& session, const GetCredentialsRequest&, GetCredentialsResponse& answer) {
  const Identities& known = session.Player->Get<Identities>();
  if (const auto* const facebook = known.Find("facebook")) answer.Facebook.emplace().Id = facebook->Name;
  if (const auto* const google = known.Find("google")) answer.Google.emplace().Id = google->Name;
  if (const auto* const gameCenter = known.Find("game_center"))
    answer.GameCenter.emplace().Id = gameCenter->Name;
  if (const auto* const apple = known.Find("apple")) answer.Apple.emplace().Id = apple->Name;
  if (const VisitorIdentity& visitor = VisitorOf(*session.Player); visitor.IsComplete())
    answer.Visitor = visitor;
}

// Only of accounts that the player has proved to be his own. The web services have longer words for the same.
std::map<std::string, std::string> InfosOf(const Session& session, int64_t id,
                                           const std::vector<std::string>& keys) {
  static const std::map<std::string, std::string> SERVICES = {
      {"cp", "game_center"},           {"gi", "google"},      {"su", "apple"},
      {"gameCenterId", "game_center"}, {"gPlayId", "google"}, {"signInAppleId", "apple"}};
  std::map<std::string, std::string> found;
  const auto account = session.OtherAccounts.contains(id) ? session.World->FindAccount(id) : nullptr;
  if (!account) return found;
  for (const std::string& key : keys) {
    const auto service = SERVICES.find(key);
    if (service == SERVICES.end()) continue;
    if (const auto* const one = account->Get<Identities>().Find(service->second)) found[key] = one->Name;
  }
  return found;
}

void TellInfos(Session& session, const CredentialInfoAccountsRequest& request,
               CredentialInfoAccountsResponse& answer) {
  for (const int64_t id : request.AccountIds) {
    const auto infos = Engine::New<GameServerMap>();
    for (const auto& [key, name] : InfosOf(session, id, request.CredentialInfoKeys)) (*infos)[key] = name;
    if (!infos->empty()) answer.CredentialInfo.push_back({id, infos});
  }
}

// --- The same by the web services, for clients that keep it away from the game server

const Session& SessionOf(const Account& player) {
  const Engine::Ptr<Session> session = player.World.FindSession(player.Id);
  if (!session) throw BadRequest("He has gone.");
  return *session;
}

void TellAccount(Account& player, const AccountCredentialsBody& body, AccountCredentialsResponse& answer) {
  const Session& session = SessionOf(player);
  if (body.Uuid.empty() || body.Uuid != session.CredentialsTicket) throw BadRequest("This is no ticket.");
  GetCredentialsResponse known;
  TellCredentials(session, {}, known);
  if (known.Facebook) answer.Social.emplace().Id = known.Facebook->Id;
  if (known.GameCenter) answer.GameCenter.emplace().Id = known.GameCenter->Id;
  if (known.Google) answer.GooglePlay.emplace().Id = known.Google->Id;
  if (known.Apple) answer.SignInApple.emplace().Id = known.Apple->Id;
  if (known.Visitor) answer.Visitor = {known.Visitor->Name, known.Visitor->SecretKey};
}

void TellAccounts(Account& player, const AccountCredentialInfosBody& body,
                  AccountCredentialInfosResponse& answer) {
  for (const int64_t id : body.AccountIds) {
    const auto infos = InfosOf(SessionOf(player), id, body.InfoKeys);
    if (infos.empty()) continue;
    answer.CredentialInfo.emplace_back().AccountId = id;
    for (const auto& [key, name] : infos) answer.CredentialInfo.back().CredentialInfoKeyToValue[key] = name;
  }
}

void DisableAll(Session& session, const DisableAllCredentialsRequest&, DisableAllCredentialsResponse&) {
  RemoveIdentities(*session.Player);
  VisitorOf(*session.Player) = {};
}

template <class Identity>
void AddIdentityKind(CommandTable& commands) {
  commands.Add<LoginRequest<Identity>>(&LogIn<Identity>);
  commands.Add<AddCredentialRequest<Identity>>(&Link<Identity>);
}

}  // namespace

const Area LOGIN([](CommandTable& commands) {
  commands.Add<TimeRequest>([](Session& session, const TimeRequest&, TimeResponse& answer) {
    answer.Time = session.World->Clock.Time();
  });
  AddIdentityKind<VisitorIdentity>(commands);
  AddIdentityKind<FacebookIdentity>(commands);
  AddIdentityKind<GoogleIdentity>(commands);
  AddIdentityKind<GameCenterIdentity>(commands);
  AddIdentityKind<AppleIdentity>(commands);
  AddSessionBasics(commands);
  commands.Add<GetCredentialsRequest>(
      [](Session& session, const GetCredentialsRequest& request, GetCredentialsResponse& answer) {
        session.World->Live<MissedProgress>().End(session.Player->Id);
        TellCredentials(session, request, answer);
      });
  commands.Add<GetCredentialsUuidRequest>(
      [](Session& session, const GetCredentialsUuidRequest&, GetCredentialsUuidResponse& answer) {
        session.World->Live<MissedProgress>().End(session.Player->Id);
        answer.Uuid = session.CredentialsTicket = Orvex::Guid::NewGuid().ToText();
      });
  commands.Add<CredentialInfoAccountsRequest>(&TellInfos);
  commands.Add<DisableAllCredentialsRequest>(&DisableAll);
  commands.Add<UpdateUserInfoRequest>(
      [](Session& session, const UpdateUserInfoRequest& request, UpdateUserInfoResponse&) {
        if (request.AccountBirthDate) session.Player->Get<Login>().BirthDate = request.AccountBirthDate;
      });
});

const Area LOGIN_SERVICES([](ServiceTable& services) {
  services.Add<AccountCredentialsRequest>(&TellAccount);
  services.Add<AccountCredentialInfosRequest>(&TellAccounts);
});

}  // namespace Backend
