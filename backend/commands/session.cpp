// What the running session tells and asks.
#include "backend/session.h"

namespace Backend {

void AddSessionCommands(CommandTable& commands) {
  commands.Add("j.cpg", [](Session& session, const Fields&) -> Fields {
    return {{"id", session.Player->Id}};
  });
  commands.Add("j.cstsp", [](Session& session, const Fields& request) -> Fields {
    session.Player->State["spent"] = request.Get<int64_t>("tspent");
    return {{"r", "o"}};
  });
}

CommandTable AllCommands() {
  CommandTable commands;
  AddLoginCommands(commands);
  AddSessionCommands(commands);
  return commands;
}

}  // namespace Backend
