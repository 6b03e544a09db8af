#include "commands/framework/define_command.h"

#include "core/logging/log_wrapper.h"
#include "engine/core/log.h"
#include "events/shell_events.h"

namespace Zal {

namespace {

// How raid lobbies say that a request was understood. What comes of it is pushed.
constexpr std::string_view LOBBY_IS_AT_IT = "lbva";

class FillFromArguments : public Fields {
 public:
  explicit FillFromArguments(const Parameters& arguments) : _arguments(arguments) {}

 private:
  void Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions&) override {
    if (!_arguments.hasParam(name)) return;
    switch (value.Type.Kind) {
      case Engine::ValueKind::Text:
        value.As<std::string>() = _arguments.getParam<std::string>(name);
        break;
      case Engine::ValueKind::Boolean:
        value.As<bool>() = _arguments.getParam<bool>(name);
        break;
      case Engine::ValueKind::Integer:
        value.TypeAs<Engine::IntegerType>().Set(value.Address, _arguments.isParamType<int32_t>(name)
                                                                   ? _arguments.getParam<int32_t>(name)
                                                                   : _arguments.getParam<int64_t>(name));
        break;
      default:
        Engine::LogMistake("ZAL.Commands", "The field " + std::string(name) +
                                               " can't come from arguments: fill the request, and Ask.");
    }
  }

  const Parameters& _arguments;
};

}  // namespace

DefinedCommandManager::DefinedCommandManager(const CommandServices& services, const DefinedCommands& commands)
    : AbstractInterfaceManager(services) {
  for (const auto& make : commands.Make) AddCommand(make(services));
}

void AddDefinedCommand(Engine::World& world, DefinedCommands::Maker make, const CommandOptions& options) {
  if (options.NeedsPresentData) return world.Get<CheckedCommands>().Make.push_back(std::move(make));
  auto& defined = world.Get<DefinedCommands>();
  // One manager has them all.
  if (defined.Make.empty()) {
    world.Get<InterfaceManagers>().Make.push_back([&defined](const CommandServices& services) {
      return std::make_unique<DefinedCommandManager>(services, defined);
    });
  }
  defined.Make.push_back(std::move(make));
}

const std::string& IdOf(const std::type_info& message) {
  return OrvexNet::MessageRegistry::Instance().DeclarationOf(message).Id;
}

void FillFrom(const Parameters& arguments, Engine::Object& request) {
  if (arguments.IsEmpty()) return;
  FillFromArguments fill(arguments);
  request.Describe(fill);
}

void TellRefusal(const OrvexNet::SfcRequest& request, const SfcResponse& answer, Refusal refused) {
  const auto* const results = dynamic_cast<const ICommand_Response_Results*>(&answer);
  // The rest is still to come.
  if (answer.Ok && results &&
      (results->Result == CommandResults::WAITING_FOR_ASYNC_RESPONSE || results->Result == LOBBY_IS_AT_IT))
    return;
  const std::string reason = !answer.ErrorUuid.empty()
                                 ? "it failed; its log says why under " + answer.ErrorUuid
                             : results ? results->Result
                                       : "it failed";
  LogWrapper::Log("The server answered " + request.Id() + " with: " + reason);
  const bool counts = request.IsCritical() || dynamic_cast<const IOperationRequest*>(&request);
  if (refused == Refusal::Shown || (refused == Refusal::Usual && counts)) EventDelegate::TellFailure();
}

}  // namespace Zal
