// A raid's lobby, as the server tells it: a group of players around one boss of the map, for as long as they gather. The
// server keeps it; clients ask for a new copy every few seconds.
#pragma once
#include <string>
#include <vector>

#include "commands/creatures/creature.h"
#include "commands/social/gamer_info.h"
#include "data/forward.h"

namespace Zal {

class LobbyPlayer : public Engine::Object {
 public:
  void Describe(Fields& fields) override;

  int64_t AccountId = 0;
  std::string ProfileName;
  std::string PictureUrl;
  int64_t PlayerGamerIcon = 0;
  std::string Lat, Lng;
  bool IsOwner = false;
  int64_t LastInteractionTime = 0;

  // The one that he brings, ready to be shown; none until he has chosen.
  Ptr<Zal::Creature> Creature() const;
  void SetCreature(const Ptr<Zal::Creature>& creature) { _creature = creature; }
  bool HasSelectedCreature() const { return _creature && !_creature->CreatureDataId.empty(); }

 private:
  Ptr<Zal::Creature> _creature;
};

// What happens in the lobby, or what a member says: a localisation key, or "emote_" and its place; and who is meant.
class LobbyMessage : public Engine::Object {
 public:
  static constexpr int64_t INVALID_VALUE = -1;  // nobody

  void Describe(Fields& fields) override;

  int64_t MessageId = 0;
  std::string LocId;
  std::vector<int64_t> Parameters;            // sender, his badge, whom he tagged
  std::vector<std::string> StringParameters;  // the names of both

  // Whether it has a sender: ask before the rest.
  bool ContainsPseudoInformation() const { return !Parameters.empty() && !StringParameters.empty(); }
  int64_t GetSenderAccountId() const { return Parameters.at(0); }
  int64_t GetSenderIconId() const { return Parameters.size() > 1 ? Parameters[1] : 0; }
  std::string GetSenderGamerId() const { return StringParameters.empty() ? "" : StringParameters[0]; }
  GamerInfo ExtractSenderGamerInfo() const;
  bool WasSentByCurrentPlayer() const;

  bool HasTaggedPlayer() const { return Parameters.size() > 2 && StringParameters.size() > 1; }
  int64_t GetTaggedPlayerAccountId() const { return Parameters.size() > 2 ? Parameters[2] : INVALID_VALUE; }
  std::string GetTaggedPlayerGamerId() const {
    return StringParameters.size() > 1 ? StringParameters[1] : "";
  }
};

class LobbyData : public Engine::Object {
 public:
  using Players = std::vector<Ptr<LobbyPlayer>>;
  using Messages = std::vector<Ptr<LobbyMessage>>;
  enum class MessageDestination : int32_t { Unknown, System, Chat };
  static constexpr const char* STATE_RAID_STARTING = "lssr";  // nobody can choose a creature any more

  void Describe(Fields& fields) override;

  std::string LobbyLoopUUID;
  std::string LobbyLoopAccessToken;
  int64_t LobbyCreationTime = 0;  // milliseconds since 1970
  std::string LobbyRaidDataId;
  Players LobbyPlayers;
  int64_t LobbyMessagesCount = 0, LobbyChatMessagesCount = 0;
  Messages LobbyMessages, LobbyChatMessages;  // oldest first
  bool IsMatchmaking = false;
  std::string LobbyLat, LobbyLng;
  std::string LobbyState;

  // --- Its players
  int64_t GetOwnerId() const;  // 0 for none
  bool IsLobbyOwner(int64_t accountId) const { return accountId == GetOwnerId(); }
  Ptr<LobbyPlayer> GetPlayer(int64_t accountId) const;
  bool ContainsPlayer(int64_t accountId) const { return bool(GetPlayer(accountId)); }
  std::vector<int64_t> GetAccountIds() const;
  // Everybody has chosen his creature.
  bool IsLobbyReady() const;
  bool IsLobbyFull() const;

  // --- Its raid and its time
  // None for a raid that the game no longer has.
  Ptr<RaidData> GetRaidData() const;
  bool IsActive() const;
  int64_t GetEndTime() const;
  // Of an invitation that is sent now: no later than the lobby's own end.
  int64_t GetLobbyInviteExpirationDate() const;

  // How lobbies that look for further players name one another.
  std::string ToMatchmakingLobby() const;
  // None for a text that no lobby has written.
  static Ptr<LobbyData> FromMatchmakingLobby(const std::string& text);
};
std::span<const Engine::EnumerationName> NamesOf(LobbyData::MessageDestination);

}  // namespace Zal
