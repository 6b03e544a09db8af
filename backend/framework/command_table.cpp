#include "backend/framework/command_table.h"

#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/bounds.h"
#include "backend/framework/failed_answer.h"
#include "backend/framework/last_heard.h"
#include "backend/framework/missed_progress.h"
#include "base/values/units_of_time.h"
#include "commands/framework/command_ids.h"
#include "engine/core/log.h"
#include "net/protocol/request_hash.h"
#include "net/services/account_services.h"
#include "net/services/composite_command.h"

namespace Backend {

using Engine::Ptr;
using OrvexNet::SessionValue;

namespace {

// Of one player: more than a client can have sent without having got an answer.
constexpr int64_t REMEMBERED_ANSWERS = 1000, REMEMBERED_BYTES = 1 << 20;

// What such a command was answered, so that one that comes twice is applied once. Its owner is the
// command's identity.
struct RememberedAnswer {
  static constexpr const char* KIND = "answer";
  void Describe(Engine::Fields& fields) { fields("fields", Answer); }
  GameServerMap Answer;
};
// The latest commands of a player lie in a ring, each place by itself: saving one is no more work than that.
struct AnsweredCommands {
  static constexpr const char* KIND = "answered commands";
  void Describe(Engine::Fields& fields) {
    fields("count", Count);
    fields("first", First, Engine::Optional{});
    fields("bytes", Bytes, Engine::Optional{});
  }
  int64_t Count = 0, First = 0;  // from the first one to the last, which isn't among them
  int64_t Bytes = 0;
};
struct AnsweredCommand {
  static constexpr const char* KIND = "answered command";
  void Describe(Engine::Fields& fields) {
    fields("identity", Identity);
    fields("bytes", Bytes, Engine::Optional{});
  }
  std::string Identity;
  int64_t Bytes = 0;
};

// What makes a command the same one when it comes again: all that it says.
std::string IdentityOf(const std::string& id, GameServerMap request, const Account& player) {
  for (const char* const changing : {"s", "re", "co"}) request.Remove(changing);
  return std::to_string(player.Id) + " " + OrvexNet::GenerateHash(request, id, "", "");
}
// Whether its class is one that costs or changes something, whatever else a client writes into it.
bool IsOperation(const std::string& id) {
  // They only look, though they carry a number.
  static const std::set<std::string> QUESTIONS = {Zal::CommandIds::LOBBY_LOOP_UPDATE,
                                                  Zal::CommandIds::GET_TOURNAMENT, Zal::CommandIds::GET_RAID};
  // The only one of the framework's own.
  static std::map<std::string, bool> known = {
      {OrvexNet::MessageRegistry::Instance()
           .DeclarationOf(typeid(OrvexNet::RegisterResourceDonationRequest))
           .Id,
       true}};
  const auto place = known.find(id);
  if (place != known.end()) return place->second;
  const auto* const declaration = OrvexNet::MessageRegistry::Instance().FindRequest(id);
  const Ptr<Engine::Object> request = declaration ? declaration->New() : nullptr;
  return known[id] = !QUESTIONS.contains(id) && (dynamic_cast<Zal::ICriticalRequest*>(request.Get()) ||
                                                 dynamic_cast<Zal::IOperationRequest*>(request.Get()));
}
// Whether it includes the time at which it was given, or the number of the operation. Others may be meant anew.
bool CountsOnce(const std::string& id, const GameServerMap& request) {
  return IsOperation(id) && (request.Contains("kts") || request.Get<int64_t>("o") != 0);
}

Ptr<GameServerMap> FindAnswer(const Account& player, const std::string& identity) {
  const RememberedAnswer* const known = player.World.States.Find<RememberedAnswer>(identity);
  return known ? Engine::New<GameServerMap>(known->Answer) : nullptr;
}

void Remember(Account& player, const std::string& identity, const GameServerMap& answer) {
  States& states = player.World.States;
  AnsweredCommands& all = player.Get<AnsweredCommands>();
  const auto at = [&](int64_t number) -> AnsweredCommand& {
    return states.Get<AnsweredCommand>(std::to_string(player.Id) + " " +
                                       std::to_string(number % REMEMBERED_ANSWERS));
  };
  const auto size = static_cast<int64_t>(SizeOf(answer));
  all.First = std::max(all.First, all.Count - REMEMBERED_ANSWERS);
  while (all.First < all.Count &&
         (all.Count - all.First == REMEMBERED_ANSWERS || all.Bytes + size > REMEMBERED_BYTES)) {
    AnsweredCommand& oldest = at(all.First++);
    all.Bytes -= oldest.Bytes;
    states.Remove<RememberedAnswer>(oldest.Identity);
    oldest = {};
  }
  at(all.Count++) = {identity, size};
  all.Bytes += size;
  states.Get<RememberedAnswer>(identity).Answer = answer;
}

// --- Several commands in one

constexpr size_t MOST_CARRIED = 50;

// Each counts by itself, as if it had come alone.
GameServerMap RunCarried(const CommandTable& commands, Session& session, const SessionValue& carried) {
  const Ptr<GameServerMap> request = carried.ToMap();
  const std::string id = request ? request->Get<std::string>("co") : "";
  GameServerMap answer;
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

Ptr<GameServerMap> RunAll(const CommandTable& commands, Session& session, const GameServerMap& request) {
  const auto carried = request.Get<Ptr<OrvexNet::SessionList>>("c");
  if (!carried || carried->size() > MOST_CARRIED) throw BadRequest("It carries nothing, or too much.");
  OrvexNet::CompositeCommandResponse answer;
  answer.Ok = true;
  for (const SessionValue& each : *carried)
    answer.Received.emplace_back(Engine::New<GameServerMap>(RunCarried(commands, session, each)));
  return OrvexNet::SfcSerializer::ToMap(answer);
}

}  // namespace

void CommandTable::Add(const std::string& id, Command command) {
  if (!AllowsReplacing && _commands.contains(id)) throw Engine::InvalidOperation(id + " is answered twice.");
  _commands[id] = std::move(command);
}

Ptr<GameServerMap> CommandTable::Run(Session& session, const std::string& id,
                                     const GameServerMap& request) const {
  CheckBounds(request);
  if (id == OrvexNet::CompositeCommand::ID) return RunAll(*this, session, request);
  const auto command = _commands.find(id);
  if (command == _commands.end()) throw BadRequest("There is no such command.");
  if (session.Player) return RunFor(session, command->second, id, request);
  if (command->second.RequiresLogin) throw BadRequest("Nobody is logged in.");
  Ptr<GameServerMap> answer;
  session.World->Act([&] { answer = command->second.Run(*this, session, request); });
  return answer;
}

// What a critical command was refused is remembered, too: the client may not have heard it.
Ptr<GameServerMap> CommandTable::RunFor(Session& session, const Command& command, const std::string& id,
                                        const GameServerMap& request) const {
  const Ptr<Account> player = session.Player;
  session.World->Live<LastHeard>().ByAccount[player->Id] = session.World->Clock.Time();
  const std::string identity = IdentityOf(id, request, *player);
  const bool countsOnce = CountsOnce(id, request);
  session.World->Live<MissedProgress>().TellBefore(session, id, request);
  Ptr<GameServerMap> answer;
  try {
    player->Act([&] {
      if (countsOnce) answer = FindAnswer(*player, identity);
      if (answer) return;
      answer = command.Run(*this, session, request);
      if (countsOnce) Remember(*player, identity, *answer);
    });
  } catch (const Refused& refusal) {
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
