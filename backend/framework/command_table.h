// The commands that the game server answers, by id. To answer one more, add three lines to its area's file in
// backend/commands; the client's own classes tell its id and its fields:
//
//   commands.Add<Ping_Request>([](Session& session, const Ping_Request&, Ping_Response& answer) {
//     answer.AccountId = session.Player->Id;
//   });
//
// The answer says that all went well unless the command changes that, or throws Refused (backend/framework/refused.h).
// What it changes in the state is saved before the answer leaves, and undone when it throws.
#pragma once
#include <functional>
#include <string>
#include <unordered_map>

#include "backend/framework/session.h"
#include "commands/framework/messages.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

// Thrown for a message that can't be what it should: the client gets an answer that isn't "ok", as for any
// other error that nobody expected.
class BadRequest : public Engine::Error {
  using Error::Error;
};

class CommandTable {
 public:
  template <class Request, class Run>
  void Add(Run run) {
    const std::string& id = OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(Request)).Id;
    Add(id, Command{[run, &id](Session& session, const Fields& fields) {
                      Request request;
                      OrvexNet::SfcSerializer::InitializeObject(request, fields);
                      auto answer = Accepted<typename Request::ResponseType>();
                      Zal::ICommand_Response_Results* results = nullptr;
                      if constexpr (std::is_base_of_v<Zal::ICommand_Response_Results, decltype(answer)>) {
                        answer.Result = Zal::CommandResults::OK;
                        results = &answer;
                      }
                      RunAndReport(session, id, fields, results, [&] { run(session, request, answer); });
                      return OrvexNet::SfcSerializer::ToMap(answer);
                    },
                    [] { return OrvexNet::SfcSerializer::ToMap(Accepted<typename Request::ResponseType>()); },
                    Request().RequiresLogin()});
  }
  // With the fields as they travel, for a command whose classes the backend can't use.
  void Add(const std::string& id, std::function<Fields(Session&, const Fields& request)> run) {
    Add(id, Command{[run = std::move(run)](Session& session, const Fields& request) {
                      const auto answer = OrvexNet::SfcSerializer::ToMap(Accepted());
                      for (const auto& [key, value] : run(session, request)) (*answer)[key] = value;
                      return answer;
                    },
                    [] { return OrvexNet::SfcSerializer::ToMap(Accepted()); }});
  }
  // For tests that answer a command in another way. Otherwise two answers to one command are a mistake.
  bool AllowsReplacing = false;

  // Answers a message of this client. A critical command that comes again is answered again, but not applied
  // again.
  Engine::Ptr<Fields> Run(Session& session, const std::string& id, const Fields& request) const;

 private:
  struct Command {
    std::function<Engine::Ptr<Fields>(Session&, const Fields& request)> Run;
    // An answer in which nothing stands yet: the client accepts none that lacks a field.
    std::function<Engine::Ptr<Fields>()> MakeEmptyAnswer;
    bool RequiresLogin = true;
  };

  void Add(const std::string& id, Command command);
  static Engine::Ptr<Fields> RunFor(Session& session, const Command& command, const std::string& id,
                                    const Fields& request);
  // The answer has the client tell analytics what has become of the player's things, unless it is of a kind that can't.
  static void RunAndReport(Session& session, const std::string& id, const Fields& request,
                           Zal::ICommand_Response_Results* answer, const std::function<void()>& run);
  template <class Response = OrvexNet::SfcResponse>
  static Response Accepted() {
    Response response;
    response.Ok = true;
    return response;
  }

  std::unordered_map<std::string, Command> _commands;
};

// Those of all areas (backend/framework/area.h).
CommandTable AllCommands();

}  // namespace Backend
