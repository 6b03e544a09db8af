// The raid lobbies of a server: who gathers where, until the raid begins or fifteen minutes are over. What the commands do
// with them is in backend/commands/raids/lobbies.cpp; company.h keeps people company.
//
//   if (Lobby* lobby = Lobbies(world).Find(id)) lobby->Say("IDS_…", player);
//
// As all state, they are there until the command ends: ask anew in the next one.
#pragma once
#include "backend/framework/account.h"
#include "commands/raids/lobby_messages.h"

namespace Backend {

struct Lobby {
  struct Place {
    void Describe(Engine::Fields& fields);
    std::string Lat, Lng;
  };
  struct Absence {
    void Describe(Engine::Fields& fields);
    int64_t Since = 0;
    Engine::Ptr<Zal::Creature> Creature;
  };
  static constexpr const char* KIND = "lobby";
  void Describe(Engine::Fields& fields);

  Engine::Ptr<Zal::LobbyData> Data = Engine::New<Zal::LobbyData>();  // as clients see it
  std::vector<int64_t> Removed;                                      // who may not come back uninvited
  std::vector<int64_t> Invited;
  // Where the players are, by account: nobody else's business.
  std::map<std::string, Place> Places;
  // Who was taken for gone: he finds back for three minutes, if there is a place, and brings the same creature.
  std::map<std::string, Absence> Lost;

  const std::string& Id() const { return Data->LobbyLoopUUID; }
  // Without those whom the computer plays.
  int64_t CountPeople() const;
  bool HasPeople() const { return CountPeople() > 0; }
  // The computer's players would make it.
  bool HasRoomForPeopleOf(const Lobby& other) const;
  bool HasRemoved(int64_t account) const;

  // One more line of what has happened, about one of the players.
  void Say(const char* locId, const Zal::LobbyPlayer& about) const;
  void Add(const std::string& locId, Zal::LobbyData::MessageDestination destination,
           std::vector<int64_t> numbers, std::vector<std::string> texts) const;
};

// Who comes into a lobby.
struct Newcomer {
  Account& Player;
  std::string Lat = {}, Lng = {};
};

class Lobbies {
 public:
  explicit Lobbies(World& world) : _world(world) {}

  // None when there is no such lobby any more.
  Lobby* Find(const std::string& id) const;
  Lobby* FindOf(int64_t account) const;
  // One of the same raid that looks for players and has room, or none.
  Lobby* FindOpen(const std::string& raidGuid) const;

  // Players are in one lobby at a time: whoever comes into one leaves the one before.
  Lobby& Open(const Newcomer& owner, const std::string& raidGuid) const;
  void Join(Lobby& lobby, const Newcomer& newcomer) const;
  // One of the computer's players goes when the lobby is full and a person wants to come.
  void MakeRoom(Lobby& lobby) const;
  // The next person leads the raid when its owner goes. A lobby without people ends.
  void Leave(Lobby& lobby, const Account& player, const char* reason = "IDS_LOBBY_MSG2_PLAYER_LEFT") const;
  void Close(const Lobby& lobby) const;
  // His lobby, also when he has just been lost from it. None when he is in none, or when it has no place for him any more.
  Lobby* TakeBack(Account& player) const;

  // He has a connection, and was heard lately.
  bool IsThere(int64_t account) const;
  // Whoever has been gone for longer than the data allow leaves, so that nobody waits for him. The last person has
  // longer, and the lobby ends with him.
  void LookWhoIsThere(Lobby& lobby) const;

 private:
  World& _world;
};

// Pushes what has happened, as a LobbyActionResult.
void Tell(World& world, const Zal::LobbyData& lobby, int64_t account, const char* result);
void TellAll(World& world, const Zal::LobbyData& lobby, const char* result);

}  // namespace Backend
