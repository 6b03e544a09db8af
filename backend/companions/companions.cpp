/*
 * Gives the computer's players their accounts and runs commands in their names. FindPerson
 * constructs a Companion, which finds the account or makes and equips it, and then looks it up in
 * the world. Ask in the header turns a request into a map for Run, which hands it to the command
 * table with a session whose pushes go nowhere. Names, trophies and outside ids all hang on an
 * account's distance from FIRST_COMPANION.
 */
#include "backend/companions/companions.h"

#include "backend/accounts/beginning.h"
#include "backend/framework/login.h"
#include "backend/player/status.h"

namespace Backend {

namespace {

constexpr std::array<const char*, COMPANION_COUNT> NAMES = {"Rowan#0417", "Mirelle#2290", "Tobin#7351",
                                                            "Sefa#1184",  "Odan#5062",    "Ilka#8836",
                                                            "Bram#3904",  "Yuna#6628"};
// The offsets count places in NAMES: 3 is the fourth name, 5 the sixth. Whoever reorders the names
// must change these too.
constexpr std::pair<const char*, int64_t> OUTSIDE[] = {{"sefa.1184", FIRST_COMPANION + 3},
                                                       {"ilka.8836", FIRST_COMPANION + 5}};
// High enough for each raid and each sanctuary.
constexpr int32_t LEVEL = 15;

}  // namespace

std::string NameOfCompanion(int64_t account) {
  // Throws std::out_of_range for anybody else; an account below the first wraps round to a huge
  // index and throws as well.
  return NAMES.at(static_cast<size_t>(account - FIRST_COMPANION));
}

int32_t TrophiesOfCompanion(int64_t account) {
  constexpr int32_t FIRST = 940, STEP = 130;
  // From 940 for number 0 down to 940 - 7 * 130 = 30 for number 7. A ninth would fall below zero.
  return FIRST - STEP * int32_t(account - FIRST_COMPANION);
}

Engine::Ptr<Account> FindPerson(World& world, int64_t account) {
  // Made only for what its constructor does: afterwards the account exists.
  if (IsCompanion(account)) Companion(world, account - FIRST_COMPANION);
  return world.FindAccount(account);
}

std::vector<std::string> OutsideIds() {
  std::vector<std::string> ids;
  for (const auto& [id, _] : OUTSIDE) ids.emplace_back(id);
  return ids;
}

std::optional<int64_t> FindByOutsideId(const std::string& id) {
  for (const auto& [known, account] : OUTSIDE)
    if (id == known) return account;
  return std::nullopt;
}

Companion::Companion(World& world, int64_t number)
    : _session(Engine::New<Session>(Engine::Ptr<World>(world.shared_from_this()),
                                    [](const std::string&, const Engine::Ptr<GameServerMap>&) {})) {
  const int64_t id = FIRST_COMPANION + number;
  _session->Player = world.FindAccount(id);
  // Whoever has begun already keeps what he has.
  if (_session->Player) return;
  _session->Player = Engine::New<Account>(world, id);
  // Nobody can log in as him: there is no visitor of this name.
  Player().Act([&] {
    Player().Get<Login>().VisitorName = NameOfCompanion(id);
    Begin(Player(), {.Level = LEVEL});
    // Comes after Begin, so that his own trophies are what remains.
    Status& status = Player().Get<Status>();
    status.Trophies = status.HighestTrophies = TrophiesOfCompanion(id);
  });
}

GameServerMap Companion::Run(const std::string& id, const GameServerMap& request) const {
  static const CommandTable COMMANDS = AllCommands();
  // A copy, so the additions below don't touch the map that the command returned.
  GameServerMap answer = *COMMANDS.Run(*_session, id, request);
  // What the connection adds to each answer.
  answer["s"] = int64_t(0);
  answer["re"] = "O";
  return answer;
}

}  // namespace Backend
