#include "backend/framework/command_table.h"

#include <algorithm>
#include <deque>

#include "backend/framework/area.h"
#include "backend/framework/failed_answer.h"
#include "backend/framework/missed_progress.h"
#include "engine/core/log.h"
#include "net/protocol/request_hash.h"
#include "net/services/composite_command.h"

namespace Backend {

using Engine::Ptr;
using OrvexNet::SessionValue;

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

// What makes a command the same one when it comes again: all that it says.
std::string IdentityOf(const std::string& id, Fields request, const Account& player) {
  for (const char* const changing : {"s", "re", "co"}) request.Remove(changing);
  return std::to_string(player.Id) + " " + OrvexNet::GenerateHash(request, id, "", "");
}
// Whether that includes the time at which it was given, or the number of the operation. Others may be meant anew.
// Records that accounts share name their owner under the same key (net/services/stored_records.h).
bool CountsOnce(const std::string& id, const Fields& request) {
  return request.Contains("kts") || (!id.starts_with("c.z") && request.Get<int64_t>("o") != 0);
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

// The other commands that succeeded within the last minute. One whose answer was lost with the line comes again in the
// player's next session, where it may be refused just because it has succeeded. Then it is answered as before, once.
class LatestAnswers {
 public:
  void Keep(const Session& session, const std::string& identity, const Ptr<Fields>& answer) {
    const int64_t now = session.World->Clock.Time();
    while (!_answers.empty() && _answers.front().Time <= now - LASTS) _answers.pop_front();
    _answers.push_back({now, session.Token(), identity, answer});
  }
  // None when the player's former session had none.
  Ptr<Fields> Take(const Session& session, const std::string& identity) {
    const int64_t now = session.World->Clock.Time();
    const auto answer = std::ranges::find_if(_answers, [&](const Answer& each) {
      return each.Identity == identity && each.Session != session.Token() && each.Time > now - LASTS;
    });
    if (answer == _answers.end()) return nullptr;
    const Ptr<Fields> fields = answer->Fields;
    _answers.erase(answer);
    return fields;
  }

 private:
  static constexpr int64_t LASTS = 60'000;
  struct Answer {
    int64_t Time;
    std::string Session, Identity;
    Ptr<Backend::Fields> Fields;
  };
  std::deque<Answer> _answers;
};

// --- Several commands in one

constexpr size_t MOST_CARRIED = 50;

// Each counts by itself, as if it had come alone.
Fields RunCarried(const CommandTable& commands, Session& session, const SessionValue& carried) {
  const Ptr<Fields> request = carried.ToMap();
  const std::string id = request ? request->Get<std::string>("co") : "";
  Fields answer;
  try {
    if (id.empty() || id == OrvexNet::CompositeCommand::ID) throw BadRequest("Nobody can carry that.");
    answer = *commands.Run(session, id, *request);
  } catch (const Engine::Error& error) {
    answer = AnswerToFailure(id, error);
  }
  answer["co"] = id;
  answer["s"] = request ? request->Get<int64_t>("s") : 0;
  answer["re"] = "O";
  return answer;
}

Ptr<Fields> RunAll(const CommandTable& commands, Session& session, const Fields& request) {
  const auto carried = request.Get<Ptr<OrvexNet::SessionList>>("c");
  if (!carried || carried->size() > MOST_CARRIED) throw BadRequest("It carries nothing, or too much.");
  OrvexNet::CompositeCommandResponse answer;
  answer.Ok = true;
  for (const SessionValue& each : *carried)
    answer.Received.emplace_back(Engine::New<Fields>(RunCarried(commands, session, each)));
  return OrvexNet::SfcSerializer::ToMap(answer);
}

}  // namespace

void CommandTable::Add(const std::string& id, Command command) {
  if (!AllowsReplacing && _commands.contains(id)) throw Engine::InvalidOperation(id + " is answered twice.");
  _commands[id] = std::move(command);
}

Ptr<Fields> CommandTable::Run(Session& session, const std::string& id, const Fields& request) const {
  if (id == OrvexNet::CompositeCommand::ID) return RunAll(*this, session, request);
  const auto command = _commands.find(id);
  if (command == _commands.end()) throw BadRequest("There is no such command.");
  if (session.Player) return RunFor(session, command->second, id, request);
  if (command->second.RequiresLogin) throw BadRequest("Nobody is logged in.");
  Ptr<Fields> answer;
  session.World->Act([&] { answer = command->second.Run(*this, session, request); });
  return answer;
}

// What a critical command was refused is remembered, too: the client may not have heard it.
Ptr<Fields> CommandTable::RunFor(Session& session, const Command& command, const std::string& id,
                                 const Fields& request) const {
  const Ptr<Account> player = session.Player;
  const std::string identity = IdentityOf(id, request, *player);
  const bool countsOnce = CountsOnce(id, request);
  auto& latest = session.World->Live<LatestAnswers>();
  session.World->Live<MissedProgress>().TellBefore(session, id, request);
  Ptr<Fields> answer;
  try {
    player->Act([&] {
      if (countsOnce) answer = FindAnswer(*player, identity);
      if (answer) return;
      answer = command.Run(*this, session, request);
      if (countsOnce) Remember(*player, identity, *answer);
    });
    if (!countsOnce) latest.Keep(session, identity, answer);
  } catch (const Refused& refusal) {
    if (!countsOnce) {
      if (const Ptr<Fields> earlier = latest.Take(session, identity)) return earlier;
    }
    Engine::LogInfo("Backend", id + " of " + std::to_string(player->Id) + " is " + refusal.what());
    answer = command.MakeEmptyAnswer();
    (*answer)["r"] = refusal.Code;
    if (countsOnce) player->Act([&] { Remember(*player, identity, *answer); });
  }
  return answer;
}

void CommandTable::Answer(const Asked& command, const std::function<void()>& run) const {
  if (!Around || !command.From.Player) return run();
  Around(command, run);
}

CommandTable AllCommands() {
  CommandTable commands;
  Area::AddAll(commands);
  return commands;
}

}  // namespace Backend
