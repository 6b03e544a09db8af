#include "commands/session/version_check.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "events/start_up_events.h"

namespace Zal {

namespace {
const SfcCommand<VersionCheck_Request> VERSION_CHECK(CommandIds::VERSION_CHECK);
}

void VersionCheck_Request::Describe(Fields& fields) {
  fields("oov", OnlineOptionVersion);
  SfcRequestFor::Describe(fields);
}

void VersionCheck_Dispatcher::CommandCallBack(const Ptr<VersionCheck_Response>& response) {
  const std::string result = response ? response->Result : "";
  if (result == CommandResults::FAILED) {
    EventDelegate::FireVersionCheckResult(false);
    return Services().ReloadGame();
  }
  // Whoever waits can't wait for ever.
  if (result != CommandResults::OK) {
    LogWrapper::LogError("The server didn't say whether this version is the present one: \"" + result + "\"");
  }
  EventDelegate::FireVersionCheckResult(true);
}

VersionCheckInterfaceManager::VersionCheckInterfaceManager(const CommandServices& services,
                                                           const CheckedCommands& commands)
    : AbstractInterfaceManager(services), _versionCheckCommand(AddCommand<VersionCheck_Dispatcher>()) {
  for (const auto& add : commands.Add) add(*this);
  _results.Add(EventDelegate::VersionCheckResult, this, &VersionCheckInterfaceManager::OnVersionCheckResult);
}

bool VersionCheckInterfaceManager::IsVersionCheckActive() {
  return !RunningGame::Current().IsSwitchedOff("version_check");
}

void VersionCheckInterfaceManager::Send(NetworkBaseCommand& command, const Ptr<Parameters>& parameters) {
  const bool isActive = IsVersionCheckActive();
  const bool isCheck = &command == &_versionCheckCommand;
  if (isCheck && !isActive) return EventDelegate::FireVersionCheckResult(true);
  if (isCheck || !isActive) return command.SendCommand(parameters);
  _pendingCommands.push_back({&command, parameters});
  // While one is under way, it sends no other.
  _versionCheckCommand.SendCommand(New<Parameters>());
}

void VersionCheckInterfaceManager::OnVersionCheckResult(bool success) {
  const auto pending = std::exchange(_pendingCommands, {});
  if (!success) return;
  for (const PendingCommand& command : pending) command.Command->SendCommand(command.Parameters);
}

Engine::Task<Ptr<SfcResponse>> VersionCheckInterfaceManager::SendAsync(NetworkBaseCommand& command,
                                                                       Ptr<Parameters> parameters) {
  if (IsVersionCheckActive() && &command != &_versionCheckCommand) {
    const auto check = _versionCheckCommand.SendCommandAsync(New<Parameters>());
    const auto response = (co_await check).As<VersionCheck_Response>();
    if (response && response->Result == CommandResults::FAILED) co_return nullptr;
  }
  const auto response = command.SendCommandAsync(parameters);
  co_return co_await response;
}

}  // namespace Zal
