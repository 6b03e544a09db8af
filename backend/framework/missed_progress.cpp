#include "backend/framework/missed_progress.h"

#include "commands/framework/command_ids.h"
#include "commands/session/force_reload.h"
#include "engine/core/log.h"

namespace Backend {

namespace {

using Zal::CommandIds;

// What belongs to the session, and what the client had left to say, come before a login is over, too.
bool SaysNothing(const std::string& command, const GameServerMap& request) {
  return !command.starts_with("j.") || request.Get<std::string>("re") == "C";
}

}  // namespace

void MissedProgress::TellBefore(Session& session, const std::string& command,
                                const GameServerMap& request) const {
  const int64_t account = session.Player->Id;
  if (!_devices.contains(account) || SaysNothing(command, request)) return;
  Engine::LogInfo("Backend", "The game of " + std::to_string(account) +
                                 " has missed what another device has done: it loads itself anew.");
  session.World->Act([&session] { session.Push(Zal::ForceReload_Response()); });
}

}  // namespace Backend
