// From the handshake to a session: time, login, rate limits, what the account is reached with.
#include "backend/player/login.h"

#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/player/status.h"
#include "backend/side_server.h"
#include "net/auth/legislation.h"
#include "net/auth/login_requests.h"
#include "net/protocol/network_time_manager.h"

namespace Backend {

using namespace OrvexNet;

namespace {

constexpr int32_t LEGAL_AGE = 13;

LegislationState AgeStatusOf(const Login& login, int64_t now) {
  if (!login.BirthDate) return LegislationState::Unknown;
  const double age = (double(now) - double(*login.BirthDate)) / 86'400'000;  // in days
  return age < LEGAL_AGE * 365.25 ? LegislationState::Underage : LegislationState::Overage;
}

void Fill(BaseLoginResponse& answer, Account& player) {
  const Login& login = player.Get<Login>();
  answer.NewAccount = login.SessionCount == 0;
  answer.Time = player.World.Clock.Time();
  answer.LastLoginDate = login.LastLogin;
  answer.AccountId = player.Id;
  answer.CustomerId = "F" + std::to_string(player.Id);
  answer.OnlineOptionsVersion = player.World.Data.Version();
  answer.AgeStatus = AgeStatusOf(login, *answer.Time);
  answer.ProgressionLevel = player.Get<Status>().Level;
  answer.TotalSpent = player.Get<Status>().TotalSpent;
  answer.LastDeviceUid = login.LastDevice;
}

void LogIn(Session& session, const LoginVisitorRequest& request, LoginResponse<VisitorIdentity>& answer) {
  if (session.Player) throw BadRequest("Somebody is logged in already.");
  const auto [name, secret] = request.Credential;
  const auto player =
      request.Credential.IsComplete() ? LogInVisitor(*session.World, name, secret) : Engine::Ptr<Account>();
  if (!player) {
    answer.Result = LoginResult::CredentialError;
    return;
  }
  Login& login = player->Get<Login>();
  if (login.SessionCount == 0) login.LastDevice = request.DeviceUid;
  Fill(answer, *player);
  login.SessionCount++;
  login.LastLogin = *answer.Time;
  login.LastDevice = request.DeviceUid;
  answer.SessionCount = answer.SessionId = login.SessionCount;
  session.VisitorSecret = secret;
  session.LogIn(player);
  answer.Salt = session.Salt();
}

}  // namespace

const Area LOGIN([](CommandTable& commands) {
  commands.Add<TimeRequest>([](Session& session, const TimeRequest&, TimeResponse& answer) {
    answer.Time = session.World->Clock.Time();
  });
  commands.Add<LoginVisitorRequest>(&LogIn);
  AddSessionBasics(commands);
  commands.Add<GetCredentialsRequest>(
      [](Session& session, const GetCredentialsRequest&, GetCredentialsResponse& answer) {
        answer.Visitor = VisitorIdentity{session.Player->Get<Login>().VisitorName, session.VisitorSecret};
      });
  commands.Add<UpdateUserInfoRequest>(
      [](Session& session, const UpdateUserInfoRequest& request, UpdateUserInfoResponse&) {
        if (request.AccountBirthDate) session.Player->Get<Login>().BirthDate = request.AccountBirthDate;
      });
});

}  // namespace Backend
