#include "backend/framework/command_table.h"

#include "backend/framework/area.h"
#include "backend/tracking/resource_report.h"
#include "backend/tracking/tracking.h"
#include "net/protocol/request_hash.h"

namespace Backend {

using Engine::Ptr;

namespace {

// More than a client can have sent without having got an answer.
constexpr int64_t REMEMBERED_ANSWERS = 1000;

// What such a command was answered, so that one that comes twice is applied once. Its owner is the
// command's identity.
struct RememberedAnswer {
  static constexpr const char* KIND = "answer";
  void Describe(Engine::Fields& fields) { fields("fields", Answer); }
  Fields Answer;
};
// The latest commands of a player lie in a ring, each place by itself: saving one is no more work than that.
struct AnsweredCommands {
  static constexpr const char* KIND = "answered commands";
  void Describe(Engine::Fields& fields) { fields("count", Count); }
  int64_t Count = 0;
};
struct AnsweredCommand {
  static constexpr const char* KIND = "answered command";
  void Describe(Engine::Fields& fields) { fields("identity", Identity); }
  std::string Identity;
};

// What makes a command the same one when it comes again: all that it says, with the time at which it was given or the number
// of the operation. None for commands that may be repeated.
std::optional<std::string> IdentityOf(const std::string& id, Fields request, const Account& player) {
  if (!request.Contains("kts") && request.Get<int64_t>("o") == 0) return std::nullopt;
  for (const char* const changing : {"s", "re", "co"}) request.Remove(changing);
  return std::to_string(player.Id) + " " + OrvexNet::GenerateHash(request, id, "", "");
}

Ptr<Fields> FindAnswer(const Account& player, const std::string& identity) {
  const RememberedAnswer* const known = player.World.States.Find<RememberedAnswer>(identity);
  return known ? Engine::New<Fields>(known->Answer) : nullptr;
}

void Remember(Account& player, const std::string& identity, const Fields& answer) {
  States& states = player.World.States;
  const int64_t place = player.Get<AnsweredCommands>().Count++ % REMEMBERED_ANSWERS;
  AnsweredCommand& command =
      states.Get<AnsweredCommand>(std::to_string(player.Id) + " " + std::to_string(place));
  if (!command.Identity.empty()) states.Remove<RememberedAnswer>(command.Identity);
  command.Identity = identity;
  states.Get<RememberedAnswer>(identity).Answer = answer;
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
    answer = command.MakeEmptyAnswer();
    (*answer)["r"] = refusal.Code;
    if (identity) player->Act([&] { Remember(*player, *identity, *answer); });
  }
  return answer;
}

void CommandTable::RunAndReport(Session& session, const std::string& id, const Fields& request,
                                Zal::ICommand_Response_Results* answer, const std::function<void()>& run) {
  if (!session.Player || !answer) return run();
  const ResourceReport report(*session.Player);
  run();
  const ChangeReason reason = ReasonOf(id, request);
  report.Tell(reason, answer->Log);
  if (answer->Log) SayCause(*answer->Log, reason);
}

CommandTable AllCommands() {
  CommandTable commands;
  Area::AddAll(commands);
  return commands;
}

}  // namespace Backend
