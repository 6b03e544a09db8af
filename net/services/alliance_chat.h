// The key that opens the chat of the player's alliance to him. Each is his own, and lasts an hour.
#pragma once
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

struct ChatRoomInfo {
  void Describe(Engine::Fields& fields);
  std::string Room, Key;
  bool CanWrite = false;
  int64_t Expiry = 0;  // milliseconds since 1970
};

struct GetGuildChatChannelResponse : Engine::Object {
  enum class FailureReason : int32_t { NotInAGuild, InvalidPermission };
  void Describe(Engine::Fields& fields) override;
  std::optional<ChatRoomInfo> Info;
  std::optional<FailureReason> Failure;
};
std::span<const Engine::EnumerationName> NamesOf(GetGuildChatChannelResponse::FailureReason);

class GetGuildChatChannelRequest : public WebServiceCall<NoBody, GetGuildChatChannelResponse> {
 public:
  GetGuildChatChannelRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "guildChatRoom") {}
};

// None when nobody answers.
Engine::Task<Engine::Ptr<GetGuildChatChannelResponse>> GetGuildChatChannel();

}  // namespace OrvexNet
