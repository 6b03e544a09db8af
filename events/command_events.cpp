/*
 * Holds the constant-initialised events that start commands by id.
 */
#include "events/command_events.h"

namespace Zal::EventDelegate {

constinit Event<ExecuteCommandHandler> ExecuteCommand;
constinit Event<ExecuteDefaultCommandHandler> ExecuteDefaultCommand;

}  // namespace Zal::EventDelegate
