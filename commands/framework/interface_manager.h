// An interface manager owns the commands of one area of the game and connects them to the event hub. It lives
// from the login manager's start to the end of the world. Commands that a setup defines need none
// (define_command.h). Main thread.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "commands/framework/network_command.h"
#include "engine/scene/world.h"

namespace Zal {

class AbstractInterfaceManager;

// What a folder's setup defines, so that its commands have their manager when the session begins.
struct InterfaceManagers {
  std::vector<std::function<std::unique_ptr<AbstractInterfaceManager>(const CommandServices&)>> Make;
};
template <class Manager>
void DefineCommands(Engine::World& world) {
  world.Get<InterfaceManagers>().Make.push_back(
      [](const CommandServices& services) { return std::make_unique<Manager>(services); });
}

class AbstractInterfaceManager {
 public:
  explicit AbstractInterfaceManager(const CommandServices& services);
  virtual ~AbstractInterfaceManager();

  void ExecuteDefaultCommand(const std::string& commandId) { ExecuteCommand(commandId, New<Parameters>()); }
  // Adds this manager's common arguments, also for a command that another manager owns, and sends the command
  // if it is one of this manager's.
  void ExecuteCommand(const std::string& commandId, const Ptr<Parameters>& parameters);
  Engine::Task<Ptr<SfcResponse>> ExecuteCommandAsync(std::string commandId, Ptr<Parameters> parameters);

  // Sends a filled request of one of this manager's commands, as NetworkBaseCommand::Ask does.
  Engine::Task<Ptr<SfcResponse>> Ask(const Ptr<OrvexNet::SfcRequest>& request) {
    return Ask(*Find(request->Id()), request);
  }
  // The same as NetworkBaseCommand::AskPatiently does.
  Engine::Task<Ptr<SfcResponse>> AskPatiently(const Ptr<OrvexNet::SfcRequest>& request) {
    return Find(request->Id())->AskPatiently(request);
  }

  // False without a session, as in most tests: then nobody sends anything.
  static bool AreThere();
  // The manager that owns a command, or none.
  static AbstractInterfaceManager* FindInterfaceForCommand(const std::string& commandId);

 protected:
  void AddCommand(std::unique_ptr<NetworkBaseCommand> command) { _commands.push_back(std::move(command)); }
  template <class Command>
  Command& AddCommand() {
    _commands.push_back(std::make_unique<Command>(_services));
    return static_cast<Command&>(*_commands.back());
  }
  // What this manager knows and every command may need. Keys that are there already keep their values.
  virtual void BuildCommandParameters(Parameters&) {}
  // Sends one of this manager's commands: at once, unless it has to wait for something.
  virtual void Send(NetworkBaseCommand& command, const Ptr<Parameters>& parameters) {
    command.SendCommand(parameters);
  }
  virtual Engine::Task<Ptr<SfcResponse>> SendAsync(NetworkBaseCommand& command, Ptr<Parameters> parameters) {
    return command.SendCommandAsync(std::move(parameters));
  }
  virtual Engine::Task<Ptr<SfcResponse>> Ask(NetworkBaseCommand& command, Ptr<OrvexNet::SfcRequest> request) {
    return command.Ask(request);
  }

 private:
  NetworkBaseCommand* Find(const std::string& commandId) const;

  const CommandServices _services;
  std::vector<std::unique_ptr<NetworkBaseCommand>> _commands;
  Engine::Listeners _listeners;
};

}  // namespace Zal
