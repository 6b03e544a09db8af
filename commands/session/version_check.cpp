#include "commands/session/version_check.h"

#include "commands/framework/command_ids.h"
#include "core/logging/log_handler.h"
#include "data/framework/running_game.h"
#include "events/start_up_events.h"

namespace Zal {

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.Network.Dispatcher.Version");
const SfcCommand<VersionCheck_Request> VERSION_CHECK(CommandIds::VERSION_CHECK);
}  // namespace

void VersionCheck_Request::Describe(Fields& fields) {
  fields("oov", OnlineOptionVersion);
  SfcRequestFor::Describe(fields);
}

void VersionCheck_Dispatcher::CommandCallBack(const Ptr<VersionCheck_Response>& response) {
  const std::string result = response ? response->Result : "";
  if (result == CommandResults::FAILED) return EventDelegate::FireVersionCheckResult(false);
  // Whoever waits can't wait for ever.
  if (result != CommandResults::OK) {
    Logger.LogError("The server didn't say whether this version is the present one: \"" + result + "\"");
  }
  EventDelegate::FireVersionCheckResult(true);
}

VersionCheckInterfaceManager::VersionCheckInterfaceManager(const CommandServices& services,
                                                           const CheckedCommands& commands)
    : AbstractInterfaceManager(services), _versionCheckCommand(AddCommand<VersionCheck_Dispatcher>()) {
  for (const auto& make : commands.Make) AddCommand(make(services));
  _results.Add(EventDelegate::VersionCheckResult, this, &VersionCheckInterfaceManager::OnVersionCheckResult);
}

Engine::Task<bool> VersionCheckInterfaceManager::IsDataPresent() {
  if (RunningGame::Current().IsSwitchedOff("version_check")) return Engine::Task<bool>::Done(true);
  const auto answer = _waiting.emplace_back().GetTask();
  // While one is under way, it sends no other.
  _versionCheckCommand.SendCommand(New<Parameters>());
  return answer;
}

void VersionCheckInterfaceManager::OnVersionCheckResult(bool success) {
  for (const auto& waiting : std::exchange(_waiting, {})) waiting.SetResult(success);
}

void VersionCheckInterfaceManager::Send(NetworkBaseCommand& command, const Ptr<Parameters>& parameters) {
  if (&command == &_versionCheckCommand) return command.SendCommand(parameters);
  const auto check = IsDataPresent();
  check.WhenDone([check, &command, parameters] {
    if (check.Result()) command.SendCommand(parameters);
  });
}

auto VersionCheckInterfaceManager::SendAsync(NetworkBaseCommand& command, Ptr<Parameters> parameters)
    -> Answer {
  const bool isPresent = co_await IsDataPresent();
  if (!isPresent) co_return nullptr;
  co_return co_await command.SendCommandAsync(parameters);
}

auto VersionCheckInterfaceManager::Ask(NetworkBaseCommand& command, Ptr<OrvexNet::SfcRequest> request)
    -> Answer {
  const bool isPresent = co_await IsDataPresent();
  if (!isPresent) co_return nullptr;
  co_return co_await command.Ask(request);
}

}  // namespace Zal
