// The answer to each command has the client tell analytics what has become of the player's things.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/tracking/resource_report.h"
#include "backend/tracking/tracking.h"

namespace Backend {

namespace {

void RunAndReport(const CommandTable::Asked& command, const std::function<void()>& run) {
  if (!command.Answer) return run();
  const ResourceReport report(*command.From.Player);
  run();
  const ChangeReason reason = ReasonOf(command.Id, command.Request);
  report.Tell(reason, command.Answer->Log);
  if (command.Answer->Log) SayCause(*command.Answer->Log, reason);
}

}  // namespace

const Area COMMAND_REPORTS([](CommandTable& commands) { commands.Around = &RunAndReport; });
const Area UNREPORTED_CHEATS([](Deeds& deeds) {
  deeds.On<CheatGranted>([](const Account& player, const CheatGranted&) { ResourceReport::Omit(player); });
});

}  // namespace Backend
