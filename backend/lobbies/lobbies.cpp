/*
 * Runs the raid lobbies: who is in one, who owns it, what was said there, and when it ends. Each
 * lobby is a state of the world under its own id, and Find closes it once its time is over, so
 * there is no timer for that. Join and Leave keep the rules: an account is in one lobby at a time,
 * people own before companions do, and a lobby without people closes. Leave and LookWhoIsThere can
 * therefore destroy the lobby that they were given, and callers have to look it up again.
 */
#include "backend/lobbies/lobbies.h"

#include <algorithm>

#include "backend/companions/companions.h"
#include "backend/framework/last_heard.h"
#include "backend/framework/outbox.h"
#include "backend/framework/session.h"
#include "backend/lobbies/company.h"
#include "backend/lobbies/invitations.h"
#include "backend/messages/reliable_messages.h"
#include "backend/names/gamer_name.h"
#include "base/support/guid.h"
#include "base/values/units_of_time.h"
#include "commands/raids/lobby_lines.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/map/radar_setting.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// Only what was said last about his lobby counts for who was away.
constexpr const char* LOBBY = "lobby";
// Serves twice: for how long TakeBack lets somebody return, and how long LookWhoIsThere waits for
// the only person in a lobby.
constexpr int64_t TIME_TO_COME_BACK = 3 * Orvex::MS_PER_MINUTE;

}  // namespace

// --- One lobby

void Lobby::Place::Describe(Engine::Fields& fields) {
  fields("lat", Lat);
  fields("lng", Lng);
}

void Lobby::Absence::Describe(Engine::Fields& fields) {
  fields("since", Since);
  fields("creature", Creature, Engine::Optional{});
}

// Lost is stored under the name "absent".
void Lobby::Describe(Engine::Fields& fields) {
  fields("data", Data);
  fields("removed", Removed);
  fields("invited", Invited, Engine::Optional{});
  fields("places", Places, Engine::Optional{});
  fields("absent", Lost, Engine::Optional{});
}

bool Lobby::HasRemoved(int64_t account) const { return Engine::Contains(Removed, account); }

int64_t Lobby::CountPeople() const {
  return std::ranges::count_if(Data->LobbyPlayers,
                               [](const auto& player) { return !IsCompanion(player->AccountId); });
}

// Companions aren't counted, so their places pass for free: in a raid for 4, 3 people and 1 fit,
// while 3 and 2 don't.
bool Lobby::HasRoomForPeopleOf(const Lobby& other) const {
  const auto raid = Data->GetRaidData();
  return raid && CountPeople() + other.CountPeople() <= raid->HumanPlayerCount;
}

void Lobby::Say(const char* locId, const LobbyPlayer& about) const {
  Add(locId, LobbyData::MessageDestination::System, {about.AccountId, about.PlayerGamerIcon},
      {about.ProfileName});
}

// Chat and system messages have separate lists and counters. It can be const because what changes
// is the data that the lobby points to.
void Lobby::Add(const std::string& locId, LobbyData::MessageDestination destination,
                std::vector<int64_t> numbers, std::vector<std::string> texts) const {
  constexpr size_t REMEMBERED = 100;
  const bool isChat = destination == LobbyData::MessageDestination::Chat;
  auto& messages = isChat ? Data->LobbyChatMessages : Data->LobbyMessages;
  const auto message = New<LobbyMessage>();
  message->MessageId = ++(isChat ? Data->LobbyChatMessagesCount : Data->LobbyMessagesCount);
  message->LocId = locId;
  message->Parameters = std::move(numbers);
  message->StringParameters = std::move(texts);
  messages.push_back(message);
  // The ids go on counting when the oldest is dropped: after 101 messages from a counter at 0, the
  // list holds 2 to 101.
  if (messages.size() > REMEMBERED) messages.erase(messages.begin());
}

// --- All of them

Lobby* Lobbies::Find(const std::string& id) const {
  Lobby* const lobby = _world.States.Find<Lobby>(id);
  if (!lobby) return nullptr;
  const int64_t length = DataManager::Instance().Data.RadarSettings->LobbyDurationInMS;
  if (_world.Clock.Time() < lobby->Data->LobbyCreationTime + length) return lobby;
  // A mere question may thus remove the lobby, and pointers to it from before are dead then.
  Close(*lobby);
  return nullptr;
}

// Looks through the lobbies one by one, and closes overdue ones on the way.
Lobby* Lobbies::FindOf(int64_t account) const {
  for (const std::string& id : _world.States.Owners<Lobby>()) {
    Lobby* const lobby = Find(id);
    if (lobby && lobby->Data->ContainsPlayer(account)) return lobby;
  }
  return nullptr;
}

Lobby* Lobbies::FindOpen(const std::string& raidGuid) const {
  for (const std::string& id : _world.States.Owners<Lobby>()) {
    Lobby* const lobby = Find(id);
    if (lobby && lobby->Data->LobbyRaidDataId == raidGuid && lobby->Data->IsMatchmaking &&
        !lobby->Data->IsLobbyFull())
      return lobby;
  }
  return nullptr;
}

Lobby& Lobbies::Open(const Newcomer& owner, const std::string& raidGuid) const {
  const std::string id = Orvex::Guid::NewGuid().ToText();
  Lobby& lobby = _world.States.Get<Lobby>(id);
  lobby.Data->LobbyLoopUUID = id;
  lobby.Data->LobbyLoopAccessToken = Orvex::Guid::NewGuid().ToText();
  lobby.Data->LobbyCreationTime = _world.Clock.Time();
  lobby.Data->LobbyRaidDataId = raidGuid;
  // The owner has to come first, as Join gives the lobby to whoever finds it empty. Only then does
  // KeepCompany send companions.
  Join(lobby, owner);
  KeepCompany(_world, id);
  return lobby;
}

void Lobbies::Close(const Lobby& lobby) const {
  WithdrawInvitations(_world, lobby);
  // The id is copied, since the lobby that it comes from is destroyed by this call.
  _world.States.Remove<Lobby>(std::string(lobby.Id()));
}

void Lobbies::Join(Lobby& lobby, const Newcomer& newcomer) const {
  // Leaves his former lobby first, which closes it if he was the last person there. To join the
  // one that he is in already changes nothing.
  if (Lobby* const former = FindOf(newcomer.Player.Id)) {
    if (former->Id() == lobby.Id()) return;
    Leave(*former, newcomer.Player);
  }
  const std::string name = std::to_string(newcomer.Player.Id);
  const auto absence = lobby.Lost.find(name);
  // Taken out before the loop below erases the absence, so that he gets back the creature that he
  // had chosen.
  const Ptr<Creature> chosen = absence == lobby.Lost.end() ? nullptr : absence->second.Creature;
  // Whoever joins any lobby gives up his return to all others. This asks the states and not Find,
  // which might close a lobby, even the one being joined.
  for (const std::string& id : _world.States.Owners<Lobby>())
    if (Lobby* const known = _world.States.Find<Lobby>(id)) known->Lost.erase(name);
  // The name is the one that the server knows, whatever the client says.
  const GamerInfo info = GamerInfoOf(newcomer.Player);
  const auto player = New<LobbyPlayer>();
  player->AccountId = newcomer.Player.Id;
  player->ProfileName = info.GamerId;
  player->PlayerGamerIcon = info.IconId;
  player->SetCreature(chosen);
  lobby.Places[name] = {newcomer.Lat, newcomer.Lng};
  // Asked before he is added to the list; afterwards it would never be empty.
  player->IsOwner = lobby.Data->LobbyPlayers.empty();
  player->LastInteractionTime = _world.Clock.Time();
  lobby.Data->LobbyPlayers.push_back(player);
  // Isn't switched on again here when somebody leaves later.
  if (lobby.Data->IsLobbyFull()) lobby.Data->IsMatchmaking = false;
  lobby.Say(player->IsOwner ? "IDS_LOBBY_MSG2_LOBBY_OPENED" : "IDS_LOBBY_MSG2_PLAYER_JOINED", *player);
  // Companions leave it to people when the raid begins.
  const Ptr<LobbyPlayer> owner = lobby.Data->GetPlayer(lobby.Data->GetOwnerId());
  // When a person joins a lobby that a companion owns, he takes it over at once.
  if (!owner || !IsCompanion(owner->AccountId) || IsCompanion(player->AccountId)) return;
  owner->IsOwner = false;
  player->IsOwner = true;
  lobby.Say("IDS_LOBBY_MSG2_NEW_OWNER", *player);
}

// Brings back one who was lost by a broken connection, if that was at most 3 minutes ago. One who
// is in a lobby by now stays there.
Lobby* Lobbies::TakeBack(Account& player) const {
  if (Lobby* const own = FindOf(player.Id)) return own;
  const std::string name = std::to_string(player.Id);
  for (const std::string& id : _world.States.Owners<Lobby>()) {
    Lobby* const lobby = Find(id);
    const bool isLost = lobby && lobby->Lost.contains(name) &&
                        _world.Clock.Time() - lobby->Lost.at(name).Since <= TIME_TO_COME_BACK;
    if (!isLost) continue;
    // A companion gives way if the lobby is full. If it is still full after that, it holds people
    // only, and the search goes on.
    MakeRoom(*lobby);
    if (lobby->Data->IsLobbyFull()) continue;
    Join(*lobby, {player});
    return lobby;
  }
  return nullptr;
}

void Lobbies::MakeRoom(Lobby& lobby) const {
  if (!lobby.Data->IsLobbyFull()) return;
  const std::vector<int64_t> accounts = lobby.Data->GetAccountIds();
  // Searched from the back, so the companion who stands last in the list goes.
  const auto last = std::find_if(accounts.rbegin(), accounts.rend(), &IsCompanion);
  if (last != accounts.rend()) Leave(lobby, *_world.FindAccount(*last));
}

void Lobbies::Leave(Lobby& lobby, const Account& player, const char* reason) const {
  // This pointer keeps his entry alive after it is erased from the list, for his creature, the
  // message and the question whether he owned it.
  const Ptr<LobbyPlayer> left = lobby.Data->GetPlayer(player.Id);
  if (!left) return;
  std::erase(lobby.Data->LobbyPlayers, left);
  lobby.Places.erase(std::to_string(player.Id));
  // Only a lost connection leaves a way back; who goes for another reason loses his choice of
  // creature.
  if (reason == std::string_view(LobbyLines::DISCONNECTED))
    lobby.Lost[std::to_string(player.Id)] = {_world.Clock.Time(), left->Creature()};
  // He may not have heard yet how he came into it.
  ForgetMessagesAbout(player, LOBBY);
  lobby.Say(reason, *left);
  // The lobby is gone after this, so nothing below may touch it.
  if (!lobby.HasPeople()) return Close(lobby);
  if (!left->IsOwner) return;
  // Is sure to find somebody, since a lobby without people was closed above. Companions never
  // inherit from him.
  const auto next = std::ranges::find_if(lobby.Data->LobbyPlayers,
                                         [](const auto& other) { return !IsCompanion(other->AccountId); });
  (*next)->IsOwner = true;
  lobby.Say("IDS_LOBBY_MSG2_NEW_OWNER", **next);
}

// --- Who is there

bool Lobbies::IsThere(int64_t account) const {
  // While his lobby is open, a game asks for it every two seconds.
  constexpr int64_t LONGEST_SILENCE = 20'000;
  if (IsCompanion(account)) return true;
  if (!_world.FindSession(account)) return false;
  const auto& heard = _world.Live<LastHeard>().ByAccount;
  const auto known = heard.find(account);
  // One who has a session but hasn't been heard yet counts as there. At a question every two
  // seconds, the limit is about ten missed ones.
  return known == heard.end() || _world.Clock.Time() - known->second <= LONGEST_SILENCE;
}

void Lobbies::LookWhoIsThere(Lobby& lobby) const {
  const int64_t now = _world.Clock.Time();
  const int64_t allowed = DataManager::Instance().Data.RaidMatchmakingConfigData->AllowedOfflineTime;
  // Goes through a copy, because Leave erases from the list itself.
  for (const Ptr<LobbyPlayer>& player : std::vector(lobby.Data->LobbyPlayers)) {
    if (IsThere(player->AccountId)) {
      // Silence is measured from this moment, the last look at which he was there.
      player->LastInteractionTime = now;
      continue;
    }
    // Nobody waits for who is alone with the computer's players.
    const bool isLast = lobby.CountPeople() == 1;
    if (now - player->LastInteractionTime > (isLast ? TIME_TO_COME_BACK : allowed)) {
      Leave(lobby, *_world.FindAccount(player->AccountId), LobbyLines::DISCONNECTED);
      // Without its last person the lobby has been closed by Leave, so the reference must not be
      // used for another round.
      if (isLast) return;
    }
  }
}

// --- What members hear

void Tell(World& world, const LobbyData& lobby, int64_t account, const char* result) {
  const auto player = world.FindAccount(account);
  if (!player) return;
  LobbyStorageReceived_Response message;
  message.Result = result;
  // A copy, so that the message has its own LobbyData while it waits and the lobby goes on.
  message.LobbyData = New<LobbyData>(lobby);
  // The label is the one by which Leave makes the player forget such messages.
  Push(*player, message, {Orvex::TimeSpan::FromMinutes(15), LOBBY});  // as long as a lobby lasts
}

void TellAll(World& world, const LobbyData& lobby, const char* result) {
  for (const int64_t account : lobby.GetAccountIds()) Tell(world, lobby, account, result);
}

}  // namespace Backend
