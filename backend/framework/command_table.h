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
    Add(id, Command{[run, &id](const CommandTable& table, Session& session, const GameServerMap& map) {
                      Request request;
                      OrvexNet::SfcSerializer::InitializeObject(request, map);
                      auto answer = Accepted<typename Request::ResponseType>();
                      Zal::ICommand_Response_Results* results = nullptr;
                      if constexpr (std::is_base_of_v<Zal::ICommand_Response_Results, decltype(answer)>) {
                        answer.Result = Zal::CommandResults::OK;
                        results = &answer;
                      }
                      table.Answer({session, id, map, results}, [&] { run(session, request, answer); });
                      return OrvexNet::SfcSerializer::ToMap(answer);
                    },
                    [] { return OrvexNet::SfcSerializer::ToMap(Accepted<typename Request::ResponseType>()); },
                    Request().RequiresLogin()});
  }
  // With the fields as they travel, for a command whose classes the backend can't use.
  void Add(const std::string& id, std::function<GameServerMap(Session&, const GameServerMap& request)> run) {
    Add(id,
        Command{[run = std::move(run)](const CommandTable&, Session& session, const GameServerMap& request) {
                  const auto answer = OrvexNet::SfcSerializer::ToMap(Accepted());
                  for (const auto& [key, value] : run(session, request)) (*answer)[key] = value;
                  return answer;
                },
                [] { return OrvexNet::SfcSerializer::ToMap(Accepted()); }});
  }

  // A command that a player has sent, with the answer that is being made.
  struct Asked {
    Session& From;
    const std::string& Id;
    const GameServerMap& Request;
    Zal::ICommand_Response_Results* Answer;  // none for those whose answers are of another kind
  };
  // Runs what answers a command of somebody who is logged in, and may add to the answer what has come of it. One feature can
  // have this.
  void (*Around)(const Asked& command, const std::function<void()>& run) = nullptr;

  // For tests that answer a command in another way. Otherwise two answers to one command are a mistake.
  bool AllowsReplacing = false;

  // Answers a message of this client. A critical command that comes again is answered again, but not applied
  // again.
  Engine::Ptr<GameServerMap> Run(Session& session, const std::string& id, const GameServerMap& request) const;

 private:
  struct Command {
    std::function<Engine::Ptr<GameServerMap>(const CommandTable&, Session&, const GameServerMap& request)>
        Run;
    // An answer in which nothing stands yet: the client accepts none that lacks a field.
    std::function<Engine::Ptr<GameServerMap>()> MakeEmptyAnswer;
    bool RequiresLogin = true;
  };

  void Add(const std::string& id, Command command);
  Engine::Ptr<GameServerMap> RunFor(Session& session, const Command& command, const std::string& id,
                                    const GameServerMap& request) const;
  void Answer(const Asked& command, const std::function<void()>& run) const;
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
