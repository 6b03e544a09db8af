// Makes a command known that screens send with Ask (ask.h), in the setup of its folder:
//
//   DefineCommand<GetGifts_Request>(world, &TakeOver);   // void TakeOver(const GetGifts_Response&)
//   DefinePush<GiftsChanged>(world, &TakeOver);          // what the server sends of its own accord
//
// TakeOver changes what the client knows of the player, and tells others. It runs before whoever asked goes on, and
// only when the server did what it was asked. For a critical request it also runs when the answer comes after a
// reconnection, unless the game starts up anew: then the saves have it that are fetched afterwards.
//
// A refusal stands in the log, and the player reads a general error when he has asked for something that counts. A
// command whose screen explains it, or that no tap has caused, says so in its options.
//
// When others than who asked must hear of each end, also of a refusal and of a broken line, the function takes the answer
// by its pointer, which may be none: void TellAll(const Ptr<GetGifts_Response>&).
//
// An event of the hub that goes with each answer, also with a refusal, is named beside the command. It is raised when the
// client knows what has changed, with the answer or with nothing:
//
//   RaiseWithAnswers<GetGifts_Request>(world, &EventDelegate::FireGiftsRetrieved);
//
// One that tells of refusals alone is named with RaiseWithRefusals.
//
// Who has only the id sends the command with EventDelegate::OnExecuteCommand, as developers' menus do. The request then
// takes its fields from the arguments, by their names on the line.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

// What the player reads when the server refuses.
enum class Refusal {
  Usual,      // the general error for operations and critical requests, nothing for others
  Shown,      // the general error, whatever the request
  Explained,  // what whoever asked has to say about it
  Unasked     // nothing, since no tap has caused the request
};

struct CommandOptions {
  // While the command waits for its answer, further ones are not sent.
  bool WaitsForAnswer = false;
  // First, the server is asked whether the client's data still is the present one (commands/session/version_check.h).
  bool NeedsPresentData = false;
  Refusal Refused = Refusal::Usual;
};

// What the setups have defined.
struct DefinedCommands {
  using Maker = std::function<std::unique_ptr<NetworkBaseCommand>(const CommandServices&)>;
  std::vector<Maker> Make;
};
struct CheckedCommands : DefinedCommands {};

class DefinedCommandManager : public AbstractInterfaceManager {
 public:
  DefinedCommandManager(const CommandServices& services, const DefinedCommands& commands);
};

void AddDefinedCommand(Engine::World& world, DefinedCommands::Maker make, const CommandOptions& options = {});
// The command id that a message class has declared.
const std::string& IdOf(const std::type_info& message);
// Sets the fields that the arguments have.
void FillFrom(const Parameters& arguments, Engine::Object& request);
// Logs it, and shows it where nobody else does.
void TellRefusal(const OrvexNet::SfcRequest& request, const SfcResponse& answer, Refusal refused);

// What is raised with each answer to a command.
template <class Request>
struct AnswerEvents {
  std::vector<std::function<void(const Ptr<typename Request::ResponseType>&)>> All;
};

template <class Request>
class DefinedCommand final : public NetworkCommand<Request> {
 public:
  using Response = typename Request::ResponseType;
  using Ended = std::function<void(const Request&, const Ptr<Response>&)>;

  DefinedCommand(const CommandServices& services, Ended ended, const CommandOptions& options)
      : NetworkCommand<Request>(
            services, IdOf(typeid(Request)),
            {.WaitsForAnswer = options.WaitsForAnswer, .Repeated = RepeatedAnswers::HandleWhilePlaying}),
        _ended(std::move(ended)),
        _refused(options.Refused) {}

 private:
  void Fill(Request& request) override { FillFrom(this->Arguments(), request); }
  void CommandCallBack(const Ptr<Response>& answer) override {
    if (answer && !HasSucceeded(answer)) TellRefusal(this->AnsweredRequest(), *answer, _refused);
    if (_ended) _ended(static_cast<const Request&>(this->AnsweredRequest()), answer);
    if (!answer) return;
    for (const auto& raise : Engine::World::Current().Get<AnswerEvents<Request>>().All) raise(answer);
  }

  const Ended _ended;
  const Refusal _refused;
};

template <class Request>
void DefineCommand(Engine::World& world, typename DefinedCommand<Request>::Ended ended,
                   const CommandOptions& options) {
  AddDefinedCommand(
      world,
      [ended, options](const CommandServices& services) {
        return std::make_unique<DefinedCommand<Request>>(services, ended, options);
      },
      options);
}
// For what an answer doesn't say, TakeOver gets the request, too.
template <class Request>
void DefineCommand(Engine::World& world,
                   void (*takeOver)(const Request&, const typename Request::ResponseType&),
                   const CommandOptions& options = {}) {
  const auto onSuccess = [takeOver](const Request& request, const auto& answer) {
    if (HasSucceeded(answer)) takeOver(request, *answer);
  };
  DefineCommand<Request>(world, typename DefinedCommand<Request>::Ended(onSuccess), options);
}
template <class Request>
void DefineCommand(Engine::World& world, void (*takeOver)(const typename Request::ResponseType&),
                   const CommandOptions& options = {}) {
  const auto onSuccess = [takeOver](const Request&, const auto& answer) {
    if (HasSucceeded(answer)) takeOver(*answer);
  };
  DefineCommand<Request>(world, typename DefinedCommand<Request>::Ended(onSuccess), options);
}
// A function that may be a template is taken for one of the above.
template <class Response>
struct HearsOfEachEnd {
  HearsOfEachEnd(void (*tellAll)(const Ptr<Response>&)) : TellAll(tellAll) {}
  void (*TellAll)(const Ptr<Response>&);
};
template <class Request>
void DefineCommand(Engine::World& world, HearsOfEachEnd<typename Request::ResponseType> whoever,
                   const CommandOptions& options = {}) {
  const auto always = [whoever](const Request&, const auto& answer) { whoever.TellAll(answer); };
  DefineCommand<Request>(world, typename DefinedCommand<Request>::Ended(always), options);
}
// Its answer changes nothing, or only whoever asked looks at it.
template <class Request>
void DefineCommand(Engine::World& world, const CommandOptions& options = {}) {
  DefineCommand<Request>(world, typename DefinedCommand<Request>::Ended(nullptr), options);
}

template <class Request>
void RaiseWithAnswers(Engine::World& world, void (*raise)(const Ptr<typename Request::ResponseType>&)) {
  world.Get<AnswerEvents<Request>>().All.push_back(raise);
}
template <class Request>
void RaiseWithAnswers(Engine::World& world, void (*raise)()) {
  world.Get<AnswerEvents<Request>>().All.push_back([raise](const auto&) { raise(); });
}
// Only when the server refuses.
template <class Request>
void RaiseWithRefusals(Engine::World& world, void (*raise)()) {
  world.Get<AnswerEvents<Request>>().All.push_back([raise](const auto& answer) {
    if (!HasSucceeded(answer)) raise();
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
