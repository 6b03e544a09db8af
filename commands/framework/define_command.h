// Makes a command known that screens send with Ask (ask.h), in the setup of its folder:
//
//   DefineCommand<GetGifts_Request>(world, &TakeOver);   // void TakeOver(const GetGifts_Response&)
//   DefinePush<GiftsChanged>(world, &TakeOver);          // what the server sends of its own accord
//
// TakeOver changes what the client knows of the player, and tells others. It runs before whoever asked goes on, and
// only when the server did what it was asked; a refusal stands in the log. For a critical request it also runs when the
// answer comes after a reconnection, as soon as the start-up is complete.
//
// Who has only the id sends the command with EventDelegate::OnExecuteCommand, as developers' menus do. The request then
// takes its fields from the arguments, by their names on the line.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

struct CommandOptions {
  // While the command waits for its answer, further ones are not sent.
  bool WaitsForAnswer = false;
};

// What the setups have defined.
struct DefinedCommands {
  using Maker = std::function<std::unique_ptr<NetworkBaseCommand>(const CommandServices&)>;
  std::vector<Maker> Make;
};

class DefinedCommandManager : public AbstractInterfaceManager {
 public:
  DefinedCommandManager(const CommandServices& services, const DefinedCommands& commands);
};

void AddDefinedCommand(Engine::World& world, DefinedCommands::Maker make);
// The command id that a message class has declared.
const std::string& IdOf(const std::type_info& message);
// Sets the fields that the arguments have.
void FillFrom(const Parameters& arguments, Engine::Object& request);
void LogRefusal(const std::string& commandId, const SfcResponse& answer);

template <class Request>
class DefinedCommand final : public NetworkCommand<Request> {
 public:
  using Response = typename Request::ResponseType;
  using TakeOver = std::function<void(const Request&, const Response&)>;

  DefinedCommand(const CommandServices& services, TakeOver takeOver, const CommandOptions& options)
      : NetworkCommand<Request>(
            services, IdOf(typeid(Request)),
            {.WaitsForAnswer = options.WaitsForAnswer, .Repeated = RepeatedAnswers::HandleAfterStartUp}),
        _takeOver(std::move(takeOver)) {}

 private:
  void Fill(Request& request) override { FillFrom(this->Arguments(), request); }
  void CommandCallBack(const Ptr<Response>& answer) override {
    if (!answer) return;
    if (!HasSucceeded(answer)) return LogRefusal(this->CommandId, *answer);
    if (_takeOver) _takeOver(static_cast<const Request&>(this->AnsweredRequest()), *answer);
  }

  const TakeOver _takeOver;
};

// For what an answer doesn't say, TakeOver gets the request, too.
template <class Request>
void DefineCommand(Engine::World& world,
                   void (*takeOver)(const Request&, const typename Request::ResponseType&),
                   const CommandOptions& options = {}) {
  AddDefinedCommand(world, [takeOver, options](const CommandServices& services) {
    return std::make_unique<DefinedCommand<Request>>(services, takeOver, options);
  });
}
template <class Request>
void DefineCommand(Engine::World& world, void (*takeOver)(const typename Request::ResponseType&),
                   const CommandOptions& options = {}) {
  AddDefinedCommand(world, [takeOver, options](const CommandServices& services) {
    const auto withRequest = [takeOver](const Request&, const typename Request::ResponseType& answer) {
      takeOver(answer);
    };
    return std::make_unique<DefinedCommand<Request>>(services, withRequest, options);
  });
}
// Its answer changes nothing, or only whoever asked looks at it.
template <class Request>
void DefineCommand(Engine::World& world, const CommandOptions& options = {}) {
  AddDefinedCommand(world, [options](const CommandServices& services) {
    return std::make_unique<DefinedCommand<Request>>(services, nullptr, options);
  });
}

template <class Event>
class DefinedPush final : public PushedCommand<Event> {
 public:
  DefinedPush(const CommandServices& services, void (*takeOver)(const Event&))
      : PushedCommand<Event>(services, IdOf(typeid(Event))), _takeOver(takeOver) {}

 private:
  void CommandCallBack(const Ptr<Event>& event) override { _takeOver(*event); }
  void (*const _takeOver)(const Event&);
};

template <class Event>
void DefinePush(Engine::World& world, void (*takeOver)(const Event&)) {
  AddDefinedCommand(world, [takeOver](const CommandServices& services) {
    return std::make_unique<DefinedPush<Event>>(services, takeOver);
  });
}

}  // namespace Zal
