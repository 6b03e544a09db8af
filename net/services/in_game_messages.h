// The messages that the game server keeps for a player, as a mailbox: what they are, and what becomes of them.
// The game has commands of its own that list them.
#pragma once
#include "net/protocol/game_server_map.h"
#include "net/protocol/sfc_request.h"

namespace OrvexNet {

class InGameMessage : public Engine::Object {
 public:
  void Describe(Engine::Fields& fields) override;

  int64_t MsgId = 0;
  int64_t FromId = 0;  // the account that sent it; 0 for the server itself
  std::string Status;  // "ur" until it is read, "r" then, "c" once it has been consumed
  int64_t Priority = 0;
  GameServerMap Content;
  int64_t DatePosted = 0;  // milliseconds since 1970
  int64_t DateExpires = 0;
  std::string Folder;
};

// The player is done with a message.
class InGameMessagesConsumeResponse : public SfcResponse {};
class InGameMessagesConsumeRequest : public SfcRequestFor<InGameMessagesConsumeResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t MsgId = 0;
};

class InGameMessagesReadResponse : public SfcResponse {};
class InGameMessagesReadRequest : public SfcRequestFor<InGameMessagesReadResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t MsgId = 0;
};

}  // namespace OrvexNet
