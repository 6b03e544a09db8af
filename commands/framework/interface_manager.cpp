#include "commands/framework/interface_manager.h"

#include "engine/core/log.h"
#include "events/command_events.h"
#include "events/execute_command_async.h"

namespace Zal {

namespace {

std::vector<AbstractInterfaceManager*>& AllManagers() {
  static std::vector<AbstractInterfaceManager*> managers;
  return managers;
}

Engine::Task<Ptr<Engine::Object>> ExecuteWhereItBelongs(std::string commandId, Ptr<Parameters> parameters) {
  AbstractInterfaceManager* manager = AbstractInterfaceManager::FindInterfaceForCommand(commandId);
  if (!manager) throw Engine::InvalidOperation("Nobody owns the command " + commandId + ".");
  co_return co_await manager->ExecuteCommandAsync(commandId, parameters);
}

}  // namespace

AbstractInterfaceManager::AbstractInterfaceManager(const CommandServices& services) : _services(services) {
  AllManagers().push_back(this);
  _listeners.Add(EventDelegate::ExecuteDefaultCommand, this,
                 &AbstractInterfaceManager::ExecuteDefaultCommand);
  _listeners.Add(EventDelegate::ExecuteCommand, this, &AbstractInterfaceManager::ExecuteCommand);
  EventDelegate::ExecuteCommandAsync = &ExecuteWhereItBelongs;
}

AbstractInterfaceManager::~AbstractInterfaceManager() {
  std::erase(AllManagers(), this);
  if (AllManagers().empty()) EventDelegate::ExecuteCommandAsync = nullptr;
}

NetworkBaseCommand* AbstractInterfaceManager::Find(const std::string& commandId) const {
  for (const auto& command : _commands) {
    if (command->CommandId == commandId) return command.get();
  }
  return nullptr;
}

bool AbstractInterfaceManager::AreThere() { return !AllManagers().empty(); }

AbstractInterfaceManager* AbstractInterfaceManager::FindInterfaceForCommand(const std::string& commandId) {
  for (AbstractInterfaceManager* manager : AllManagers()) {
    if (manager->Find(commandId)) return manager;
  }
  return nullptr;
}

void AbstractInterfaceManager::ExecuteCommand(const std::string& commandId,
                                              const Ptr<Parameters>& parameters) {
  BuildCommandParameters(*parameters);
  if (NetworkBaseCommand* command = Find(commandId)) return Send(*command, parameters);
  // Every manager hears of the command: one speaks for all.
  if (AllManagers().front() == this && !FindInterfaceForCommand(commandId)) {
    Engine::LogMistake("ZAL.Commands", "Nobody owns the command " + commandId + ".");
  }
}

Engine::Task<Ptr<SfcResponse>> AbstractInterfaceManager::ExecuteCommandAsync(std::string commandId,
                                                                             Ptr<Parameters> parameters) {
  BuildCommandParameters(*parameters);
  NetworkBaseCommand* command = Find(commandId);
  if (!command) co_return nullptr;
  co_return co_await SendAsync(*command, parameters);
}

}  // namespace Zal
