// What the chat's server is asked, and what it tells. Rooms are called as the server calls them; a key of the player's own
// opens one (alliance_chat.h).
#pragma once
#include <vector>

#include "base/support/guid.h"
#include "base/values/time.h"
#include "net/protocol/game_server_map.h"
#include "net/protocol/sfc_request.h"

namespace OrvexNet {

enum class ChatResult : int32_t { Success, ExpiredKey, UnknownKey, MissingRights };
std::span<const Engine::EnumerationName> NamesOf(ChatResult);

class ChatResponse : public SfcResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  // Whatever isn't a success fails the request.
  bool IsValid() override;
  ChatResult Result = ChatResult::Success;
};

// The rooms that this connection hears from now on, all of them.
class SubscribeToChannelResponse : public ChatResponse {};
class SubscribeToChannelRequest : public SfcRequestFor<SubscribeToChannelResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::vector<std::string> Keys;
};

class PostMessageResponse : public ChatResponse {
 public:
  void Describe(Engine::Fields& fields) override;
  Orvex::Guid Id;
};
class PostMessageRequest : public SfcRequestFor<PostMessageResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Key, Text;
  std::string Language;  // "de"
};

// A page of earlier messages, which comes by itself after the answer.
class GetMessageHistoryResponse : public ChatResponse {};
class GetMessageHistoryRequest : public SfcRequestFor<GetMessageHistoryResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Key;
  std::string Page;  // empty for the newest one
};

class ReportMessageResponse : public SfcResponse {};
class ReportMessageRequest : public SfcRequestFor<ReportMessageResponse> {
 public:
  void Describe(Engine::Fields& fields) override;
  Orvex::Guid MessageId;
  std::string Key, Category, AdditionalInfo;
};

// --- What is said, and what happens in the room

struct ChatText {
  void Describe(Engine::Fields& fields);
  Orvex::Guid Id;
  std::string Room;
  Orvex::DateTime Posted;
  int64_t Sender = 0;
  std::string Text;
};
struct ChatNotice {
  static constexpr const char *BLOCKED = "core.msg.block", *JOINED = "core.guild.join",
                              *LEFT = "core.guild.leave", *REMOVED = "core.guild.kick",
                              *NEW_LEADER = "core.guild.leadchg", *PROMOTED = "core.guild.promote",
                              *DEMOTED = "core.guild.demote";

  void Describe(Engine::Fields& fields);
  Orvex::Guid Id;
  std::string Room;
  Orvex::DateTime Posted;
  std::string Type;
  // "i" names the message that was blocked, "sa" whom the notice is about, "sia" who did it, unless he did it himself,
  // and "rid" the role that he has now.
  Engine::Ptr<GameServerMap> About;
};

class UserMessageEvent : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override { Message.Describe(fields); }
  ChatText Message;
};
class SystemMessageEvent : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override { Notice.Describe(fields); }
  ChatNotice Notice;
};
class MessageHistoryEvent : public SfcServerEvent {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string NextPage;  // none of the last one
  std::vector<ChatText> Messages;
  std::vector<ChatNotice> Notices;
};

}  // namespace OrvexNet
