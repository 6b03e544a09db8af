// What the game asks when it starts.
#include "backend/area.h"
#include "backend/command_table.h"
#include "backend/player/login.h"
#include "commands/session/authored_data.h"
#include "commands/session/server_version.h"
#include "commands/session/start_bootstrap.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr const char* SERVER_VERSION = "1.0.0";
// Of the game's commands: clients that speak another one are turned away.
constexpr int64_t SERVER_PROTOCOL = 1;

// Units that the client has come without their data, and only those that it asks for come at all.
void SendData(Session& session, const AuthoredData_Request& request, AuthoredData_Response& answer) {
  const auto isKept = [&request](const AuthoredDataUnit& unit) {
    return std::ranges::any_of(request.AuthoredDataUnits, [&unit](const AuthoredDataUnitChecksum& kept) {
      return kept.Name == unit.Name && kept.Checksum == unit.Checksum;
    });
  };
  const std::vector<std::string>& wanted = request.RequestAuthoredDataUnitNames;
  for (const AuthoredDataUnit& unit : session.World->Data.Units()) {
    if (!wanted.empty() && std::ranges::find(wanted, unit.Name) == wanted.end()) continue;
    answer.AuthoredDataUnits.push_back(unit);
    if (isKept(unit)) answer.AuthoredDataUnits.back().Data = nullptr;
  }
  answer.OnlineOptionVersion = session.World->Data.Version();
  answer.CdnUrl = session.World->ContentUrl;
}

}  // namespace

const Area START([](CommandTable& commands) {
  commands.Add<GetServerVersion_Request>(
      [](Session&, const GetServerVersion_Request&, GetServerVersion_Response& answer) {
        answer.ServerVersion = SERVER_VERSION;
        answer.ServerProtocol = SERVER_PROTOCOL;
      });
  commands.Add<AuthoredData_Request>(&SendData);
  commands.Add<StartBootstrap_Request>(
      [](Session& session, const StartBootstrap_Request&, StartBootstrap_Response& answer) {
        answer.SessionCount = session.Player->Get<Login>().SessionCount;
        answer.IsNewUser = session.Player->Get<Login>().SessionCount == 1;
      });
});

}  // namespace Backend
