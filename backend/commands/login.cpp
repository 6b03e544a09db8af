// From the handshake to a session: time, login, rate limits, what the account is reached with.
#include "backend/command_table.h"
#include "base/values/time.h"
#include "net/auth/legislation.h"
#include "net/auth/login_requests.h"
#include "net/protocol/messages.h"
#include "net/protocol/network_time_manager.h"
#include "net/protocol/sfc_limiter_manager.h"

namespace Backend {

using namespace OrvexNet;

namespace {

constexpr int32_t LEGAL_AGE = 13;

int64_t Now() { return Orvex::DateTime::UtcNow().ToUnixMilliseconds(); }

LegislationState AgeStatusOf(const Account& account) {
  if (!account.BirthDate) return LegislationState::Unknown;
  const auto age = Orvex::TimeSpan::FromMilliseconds(Now() - *account.BirthDate);
  return age.TotalDays() < LEGAL_AGE * 365.25 ? LegislationState::Underage : LegislationState::Overage;
}

void Fill(BaseLoginResponse& answer, const Session& session, const Account& player) {
  answer.NewAccount = player.SessionCount == 0;
  answer.Time = Now();
  answer.LastLoginDate = player.LastLogin;
  answer.AccountId = player.Id;
  answer.Salt = session.Salt();
  answer.CustomerId = "F" + std::to_string(player.Id);
  answer.OnlineOptionsVersion = session.World->Data.Version();
  answer.AgeStatus = AgeStatusOf(player);
  answer.ProgressionLevel = player.State.Get<int64_t>("level", 1);
  answer.TotalSpent = player.State.Get<int64_t>("spent");
  answer.LastDeviceUid = player.LastDevice;
}

void LogIn(Session& session, const LoginVisitorRequest& request, LoginResponse<VisitorIdentity>& answer) {
  if (session.Player) throw Refused("Somebody is logged in already.");
  const auto [name, secret] = request.Credential;
  const auto player = request.Credential.IsComplete() ? session.World->Accounts.LogInVisitor(name, secret)
                                                      : Engine::Ptr<Account>();
  if (!player) {
    answer.Result = LoginResult::CredentialError;
    return;
  }
  session.World->Accounts.Change(*player, [&] {
    if (player->SessionCount == 0) player->LastDevice = request.DeviceUid;
    Fill(answer, session, *player);
    player->SessionCount++;
    player->LastLogin = *answer.Time;
    player->LastDevice = request.DeviceUid;
  });
  answer.SessionCount = answer.SessionId = player->SessionCount;
  session.VisitorSecret = secret;
  session.LogIn(player);
  answer.Salt = session.Salt();
}

}  // namespace

void AddLoginCommands(CommandTable& commands) {
  commands.Add<TimeRequest>([](Session&, const TimeRequest&, TimeResponse& answer) { answer.Time = Now(); });
  commands.Add<KeepAliveRequest>([](Session&, const KeepAliveRequest&, KeepAliveResponse&) {});
  commands.Add<LoginVisitorRequest>(&LogIn);
  // No command is limited, so that there is nothing to list.
  commands.Add<RateLimiterRequest>([](Session&, const RateLimiterRequest&, RateLimiterResponse&) {});
  commands.Add<GetCredentialsRequest>(
      [](Session& session, const GetCredentialsRequest&, GetCredentialsResponse& answer) {
        answer.Visitor = VisitorIdentity{session.Player->VisitorName, session.VisitorSecret};
      });
  commands.Add<UpdateUserInfoRequest>(
      [](Session& session, const UpdateUserInfoRequest& request, UpdateUserInfoResponse&) {
        if (request.AccountBirthDate) session.Player->BirthDate = request.AccountBirthDate;
        if (request.AccountProgressionLevel)
          session.Player->State["level"] = *request.AccountProgressionLevel;
      });
}

}  // namespace Backend
