// The messages that the game server keeps for a player, as a mailbox: what they are, and what becomes of them.
// The game lists them with a command of its own, without what players write.
#pragma once
#include <vector>

#include "net/protocol/game_server_map.h"
#include "net/protocol/sfc_request.h"
#include "net/runtime/account_information.h"
#include "net/runtime/network_time.h"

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

// The latest ones, all or those of one folder.
class InGameMessagesGetResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  int32_t NumMessages = 0;
  std::vector<Engine::Ptr<InGameMessage>> Messages;
};
class InGameMessagesGetRequest : public SfcRequestFor<InGameMessagesGetResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t NumMax = 0;
  std::optional<std::string> Folder;
};

// --- Players write to one another. Times are milliseconds since 1970.

template <class Answer>
class InGameMessagesBaseSendRequest : public SfcRequestFor<Answer> {
 public:
  InGameMessagesBaseSendRequest() = default;  // for whoever receives one
  InGameMessagesBaseSendRequest(const AccountInformation& sender, const NetworkTime& time)
      : _refId(sender.IdentifierToString() + "-" + std::to_string(time.CurrentUnixTimestamp()) + "-" +
               std::to_string(_count++)) {}
  void Describe(Engine::Fields& fields) override;
  // By which the server knows a message that reaches it twice.
  const std::string& RefId() const { return _refId; }

  int64_t Priority = 0;
  int64_t DateExpires = 0;  // when it can no longer be read; 0 leaves it to the server
  int64_t DateDies = 0;     // when nobody remembers it any more; the same
  GameServerMap Content;
  std::optional<std::string> Folder;

 private:
  static inline int64_t _count = 0;
  std::string _refId;
};

class InGameMessagesSendResponse : public SfcResponse {};
class InGameMessagesSendRequest : public InGameMessagesBaseSendRequest<InGameMessagesSendResponse> {
 public:
  using InGameMessagesBaseSendRequest::InGameMessagesBaseSendRequest;
  void Describe(Engine::Fields& fields) override;
  int64_t TargetId = 0;
};
class InGameMessagesSendSelfResponse : public SfcResponse {};
class InGameMessagesSendSelfRequest : public InGameMessagesBaseSendRequest<InGameMessagesSendSelfResponse> {
  using InGameMessagesBaseSendRequest::InGameMessagesBaseSendRequest;
};
// To all friends.
class InGameMessagesSendFriendsResponse : public SfcResponse {};
class InGameMessagesSendFriendsRequest
    : public InGameMessagesBaseSendRequest<InGameMessagesSendFriendsResponse> {
  using InGameMessagesBaseSendRequest::InGameMessagesBaseSendRequest;
};

}  // namespace OrvexNet
