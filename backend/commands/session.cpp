// The commands that belong to no single feature.
#include "backend/command_table.h"
#include "commands/session/ping.h"
#include "commands/session/total_spent.h"

namespace Backend {

using namespace Zal;

void AddSessionCommands(CommandTable& commands) {
  commands.Add<Ping_Request>([](Session& session, const Ping_Request&, Ping_Response& answer) {
    answer.AccountId = session.Player->Id;
  });
  commands.Add<SetTotalSpent_Request>(
      [](Session& session, const SetTotalSpent_Request& request, SetTotalSpent_Response&) {
        session.Player->State["spent"] = request.TotalSpent;
      });
}

}  // namespace Backend
