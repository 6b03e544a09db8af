/*
 * Lets companions take part in raid lobbies through the same kind of requests for each step: one
 * to join, one to bring a creature. KeepCompany starts a chain of turns in which ActLater sets the
 * next one each time, until the lobby is gone. In a turn, one companion chooses a creature, and
 * only when none does may another come in. FillLobby does both at once for a given list of
 * creatures.
 */
#include "backend/lobbies/company.h"

#include <algorithm>
#include <set>

#include "backend/companions/companions.h"
#include "backend/lobbies/lobbies.h"
#include "backend/player/creatures.h"
#include "commands/creatures/clamped_creature.h"
#include "data/records/battles/raid_data.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr auto PAUSE = 2.5;  // seconds between two things that they do

// Those who don't know yet whom they bring choose the strongest of their creatures that nobody else has.
bool ChooseCreature(World& world, const LobbyData& lobby) {
  // Only the first undecided one acts in a call, so choices are spread over the turns.
  const auto undecided = std::ranges::find_if(lobby.LobbyPlayers, [](const auto& player) {
    return IsCompanion(player->AccountId) && !player->HasSelectedCreature();
  });
  if (undecided == lobby.LobbyPlayers.end()) return false;
  Companion companion(world, (*undecided)->AccountId - FIRST_COMPANION);
  std::vector<Ptr<Creature>> creatures;
  companion.Player().Act([&] {
    creatures = ClampCreatures(companion.Player().Get<Creatures>().Owned, lobby.GetRaidData()->RulesData);
  });
  // Whatever anybody in the lobby has chosen is out, whether he is a person or a companion.
  std::erase_if(creatures, [&lobby](const Ptr<Creature>& creature) {
    return std::ranges::any_of(lobby.LobbyPlayers, [&creature](const auto& player) {
      return player->HasSelectedCreature() && player->Creature()->CreatureDataId == creature->CreatureDataId;
    });
  });
  // With nothing left to choose, false gives the turn to ComeIn.
  if (creatures.empty()) return false;
  LobbyAddCreature_Request request;
  request.LobbyLoopUuid = lobby.LobbyLoopUUID;
  // Strongest after ClampCreatures has applied the rules of the raid, not as he owns them.
  request.LobbyCreatureID =
      (*std::ranges::max_element(creatures, {}, &Creature::GetPowerScore))->CreatureDataId;
  companion.Ask(request);
  return true;
}

// The next one who is free. Answers his number; none when nobody is.
std::optional<int64_t> Join(World& world, const Lobby& lobby) {
  // The lowest number that is free wins. Those in any lobby are passed over, and so are those
  // removed from this one.
  for (int64_t number = 0; number < COMPANION_COUNT; number++) {
    const int64_t account = FIRST_COMPANION + number;
    if (Lobbies(world).FindOf(account) || lobby.HasRemoved(account)) continue;
    Companion companion(world, number);
    LobbyCreateOrJoin_Request request;
    request.Action = LobbyInputCommandParameters::LOBBY_ACTION_JOIN_WITH_UUID;
    request.LobbyLoopUuid = lobby.Id();
    companion.Ask(request);
    return number;
  }
  return std::nullopt;
}

// For a raid of 4 people, companions come in while there are fewer than 3 players, or fewer than 4
// in matchmaking.
void ComeIn(World& world, const Lobby& lobby) {
  const int32_t places = lobby.Data->GetRaidData()->HumanPlayerCount;
  const int32_t kept = lobby.Data->IsMatchmaking ? 0 : 1;
  if (std::ssize(lobby.Data->LobbyPlayers) < places - kept) Join(world, lobby);
}

// Which lobbies are looked after. After a restart of the server that begins anew, when somebody asks for his lobby.
struct Company {
  std::set<std::string> Lobbies;
};

void ActLater(World& world, const std::string& id) {
  world.Clock.After(Orvex::TimeSpan::FromSeconds(PAUSE), [&world, id] {
    // LookWhoIsThere may close the lobby, so the pointer is dead afterwards and the lobby is
    // looked up again.
    if (Lobby* const before = Lobbies(world).Find(id)) Lobbies(world).LookWhoIsThere(*before);
    const Lobby* const lobby = Lobbies(world).Find(id);
    // Ends the chain; with the id gone, KeepCompany could start a new one.
    if (!lobby) return void(world.Live<Company>().Lobbies.erase(id));
    // Set before the work of this turn, so the chain doesn't hang on how the requests below turn
    // out.
    ActLater(world, id);
    if (!ChooseCreature(world, *lobby->Data)) ComeIn(world, *lobby);
  });
}

}  // namespace

void KeepCompany(World& world, const std::string& lobby) {
  // An id that is in the set already has its chain; a second one would double the pace.
  if (!world.Live<Company>().Lobbies.insert(lobby).second) return;
  // After a restart of the server, the others come back as well.
  if (const Lobby* const known = Lobbies(world).Find(lobby))
    for (const auto& player : known->Data->LobbyPlayers) player->LastInteractionTime = world.Clock.Time();
  // The times above are renewed first, or the first look could put out members for the silence
  // while the server was down.
  ActLater(world, lobby);
}

void FillLobby(World& world, const std::string& id, const std::vector<Ptr<Creature>>& creatures) {
  for (const Ptr<Creature>& creature : creatures) {
    // Looked up anew for each creature, since the join before has changed who is in it. When it is
    // full or nobody is free, the remaining creatures are left out.
    const Lobby* const lobby = Lobbies(world).Find(id);
    const auto number = lobby && !lobby->Data->IsLobbyFull() ? Join(world, *lobby) : std::nullopt;
    if (!number) return;
    Companion companion(world, *number);
    companion.Player().Act([&] {
      auto& own = companion.Player().Get<Creatures>();
      // One who has this creature already brings his own, at the level that it has there.
      if (!own.Find(creature->CreatureDataId)) own.Add(creature->CreatureDataId, creature->Level);
    });
    LobbyAddCreature_Request request;
    request.LobbyLoopUuid = id;
    request.LobbyCreatureID = creature->CreatureDataId;
    companion.Ask(request);
  }
}

}  // namespace Backend
