// One client's connection, and who is logged in on it. Belongs to the server's thread.
#pragma once
#include <functional>
#include <string>

#include "backend/account_store.h"
#include "engine/core/ptr.h"
#include "net/transport/connection.h"

namespace Zal {
class DataFiles;
}

namespace Backend {

// What all commands may use.
struct World {
  AccountStore& Accounts;
  // Milliseconds since 1970.
  int64_t Now() const;
};

class Session : public Engine::Object {
 public:
  Session(Backend::World& world, Engine::Ptr<OrvexNet::IConnection> connection)
      : World(world), _connection(std::move(connection)) {}

  Backend::World& World;
  // None before the login.
  Account* Player = nullptr;
  // Enters the hash of every request after the login.
  std::string Salt;
  // As the player told it at this login: the client asks for it again, and nobody keeps it.
  std::string VisitorSecret;

  // Sends a message of the server's own accord, after the answer to the command that is being handled.
  void Push(std::string name, Fields fields) { _pushes.emplace_back(std::move(name), std::move(fields)); }

 private:
  friend class GameServer;
  const Engine::Ptr<OrvexNet::IConnection> _connection;
  std::vector<std::pair<std::string, Fields>> _pushes;
};

// A command that isn't done: the client sees a response that isn't "ok".
class Refused : public Engine::Error {
  using Error::Error;
};

// The backend's commands by id. Each answers the fields of its response; the usual ones are added. To add
// one:
//
//   commands.Add("j.cpg", [](Session& session, const Fields&) -> Fields { return {{"id",
//   session.Player->Id}}; });
//
// What a command changes in the player's account is saved before its answer leaves. A request that carries a
// time stamp
// ("kts") is applied once: when it comes again, it gets the same answer.
class CommandTable {
 public:
  using Answer = std::function<Fields(Session&, const Fields& request)>;
  enum class Needs { Login, Nothing };

  struct Command {
    Answer Run;
    Needs Requirement;
  };

  void Add(const std::string& id, Answer answer, Needs needs = Needs::Login) {
    _commands[id] = {std::move(answer), needs};
  }
  const Command* Find(const std::string& id) const {
    const auto place = _commands.find(id);
    return place == _commands.end() ? nullptr : &place->second;
  }

 private:
  std::unordered_map<std::string, Command> _commands;
};

// Each area of commands has its file in backend/commands and its line in AllCommands.
void AddLoginCommands(CommandTable& commands);
void AddSessionCommands(CommandTable& commands);
CommandTable AllCommands();

}  // namespace Backend
