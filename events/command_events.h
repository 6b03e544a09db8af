// Starts commands to the game server by their ids. Whoever has the request sends it with Ask (commands/framework/ask.h).
#pragma once
#include "core/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- By the command's id
// Whichever interface manager owns the id sends the command.
using ExecuteCommandHandler = Handler<const std::string&, const Ptr<Parameters>&>;
inline constinit Event<ExecuteCommandHandler> ExecuteCommand;
inline void OnExecuteCommand(const std::string& commandId, const Ptr<Parameters>& parameters) {
  ExecuteCommand.Raise(commandId, parameters);
}

using ExecuteDefaultCommandHandler = Handler<const std::string&>;
inline constinit Event<ExecuteDefaultCommandHandler> ExecuteDefaultCommand;
inline void OnExecuteDefaultCommand(const std::string& commandId) { ExecuteDefaultCommand.Raise(commandId); }

}  // namespace Zal::EventDelegate
