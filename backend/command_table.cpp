#include "backend/command_table.h"

#include "net/protocol/request_hash.h"

namespace Backend {

using Engine::Ptr;

namespace {

// More than a client can have sent without having got an answer.
constexpr size_t REMEMBERED_ANSWERS = 100;

// What critical commands were answered, so that one that comes twice is applied once.
struct Answers {
  static constexpr const char* KIND = "answers";
  void Describe(Engine::Fields& fields) { fields("commands", Commands); }
  std::vector<std::string> Commands;  // the oldest first
};
struct RememberedAnswer {
  static constexpr const char* KIND = "answer";
  void Describe(Engine::Fields& fields) { fields("fields", Answer); }
  Fields Answer;
};

// What makes a critical command the same one when it comes again: all that it says, with the time at which it
// was given. None for commands that may be repeated.
std::optional<std::string> IdentityOf(const std::string& id, Fields request, const Account& player) {
  if (!request.Contains("kts")) return std::nullopt;
  for (const char* const changing : {"s", "re", "co"}) request.Remove(changing);
  return std::to_string(player.Id) + " " + OrvexNet::GenerateHash(request, id, "", "");
}

Ptr<Fields> FindAnswer(const Account& player, const std::string& identity) {
  const RememberedAnswer* const known = player.World.States.Find<RememberedAnswer>(identity);
  return known ? Engine::New<Fields>(known->Answer) : nullptr;
}

void Remember(Account& player, const std::string& identity, const Fields& answer) {
  std::vector<std::string>& commands = player.Get<Answers>().Commands;
  if (commands.size() >= REMEMBERED_ANSWERS) {
    player.World.States.Remove<RememberedAnswer>(commands.front());
    commands.erase(commands.begin());
  }
  commands.push_back(identity);
  player.World.States.Get<RememberedAnswer>(identity).Answer = answer;
}

}  // namespace

void CommandTable::Add(const std::string& id, Command command) {
  if (!AllowsReplacing && _commands.contains(id)) throw Engine::InvalidOperation(id + " is answered twice.");
  _commands[id] = std::move(command);
}

Ptr<Fields> CommandTable::Run(Session& session, const std::string& id, const Fields& request) const {
  const auto command = _commands.find(id);
  if (command == _commands.end()) throw BadRequest("There is no such command.");
  if (session.Player) return RunFor(session, command->second, id, request);
  if (command->second.RequiresLogin) throw BadRequest("Nobody is logged in.");
  Ptr<Fields> answer;
  session.World->Act([&] { answer = command->second.Run(session, request); });
  return answer;
}

// What a critical command was refused is remembered, too: the client may not have heard it.
Ptr<Fields> CommandTable::RunFor(Session& session, const Command& command, const std::string& id,
                                 const Fields& request) {
  const Ptr<Account> player = session.Player;
  const std::optional<std::string> identity = IdentityOf(id, request, *player);
  Ptr<Fields> answer;
  try {
    player->Act([&] {
      if (identity) answer = FindAnswer(*player, *identity);
      if (answer) return;
      answer = command.Run(session, request);
      if (identity) Remember(*player, *identity, *answer);
    });
  } catch (const Refused& refusal) {
    answer = Engine::New<Fields>(Fields{{"ok", true}, {"r", refusal.Code}});
    if (identity) player->Act([&] { Remember(*player, *identity, *answer); });
  }
  return answer;
}

CommandTable AllCommands() {
  CommandTable commands;
  AddLoginCommands(commands);
  AddPlayerCommands(commands);
  AddSessionCommands(commands);
  AddStartCommands(commands);
  return commands;
}

}  // namespace Backend
