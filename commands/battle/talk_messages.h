// What players say to one another in a battle: emotes, and messages about the state of their connections. Each is a
// request of the one who speaks, and a push to all others of the match. The server sets who it was, and speaks for
// whoever has gone.
#pragma once
#include "commands/framework/messages.h"
#include "data/records/social/emote_data.h"

namespace Zal {

// --- Emotes

class BattleEmote_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t OwnerAccountID = 0;  // who sent it
  std::string EmoteUID;        // the record's GUID
};
class BattleEmote_Request : public SfcRequestFor<BattleEmote_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string EmoteUID;
  int64_t OwnerAccountID = 0;
  std::vector<std::vector<int64_t>> TargetAccountID;  // the accounts of each side
  Zal::TypeEmote TypeEmote = Zal::TypeEmote::Image;
  std::string GameMode;
};

class OpponentBattleEmote_Response : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  int64_t OwnerAccountID = 0;
  std::string EmoteUID;
};

// --- Messages of the game itself

// Those from 100 to 199 are alerts.
enum class BattleSystemMessageContent : int64_t {
  INVALID = -1,
  PLAYER_CONNECTION_UNSTABLE = 0,
  PLAYER_DISCONNECTED = 1,
  PLAYER_RECONNECTED = 2,
  PLAYER_NOT_RESPONDING = 100
};

class Broadcast_BattleSystemMessage_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t OwnerAccountID = 0;
  int64_t BattleSystemMessageId = 0;
};
class Broadcast_BattleSystemMessage_Request : public SfcRequestFor<Broadcast_BattleSystemMessage_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OwnerAccountID = 0;
  int64_t BattleSystemMessageId = 0;
  std::vector<std::vector<int64_t>> PlayerAccountIDs;
};

class ReceiveBattleSystemMessage_Response : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  int64_t OwnerAccountID = 0;
  int64_t BattleSystemMessageId = 0;
};

}  // namespace Zal
