/*
 * Asks the server for the chat room of the player's guild and the key to it, and names the fields
 * of the answer. GetGuildChatChannel sends the request and waits, while ROOM wraps the check that
 * turns an answer without a usable room into an exception.
 */
#include "net/services/alliance_chat.h"

#include "engine/core/log.h"
#include "engine/fields/fields.h"
#include "net/webservices/validator_library.h"

namespace OrvexNet {

using Engine::Optional;

namespace {

void ValidateRoom(const GetGuildChatChannelResponse& response) {
  using Reason = GetGuildChatChannelResponse::FailureReason;
  // A room counts only when no failure comes with it. An answer with neither ends in the general
  // text below.
  if (response.Info && !response.Failure) return;
  throw HttpResponseException(response,
                              response.Failure == Reason::NotInAGuild ? "User is not currently in a guild."
                              : response.Failure == Reason::InvalidPermission
                                  ? "User does not have the rights to access this guild's chat channel."
                                  : "An error occured trying to retrieve channel information.");
}

const Validator<GetGuildChatChannelResponse> ROOM(&ValidateRoom);

}  // namespace

std::span<const Engine::EnumerationName> NamesOf(GetGuildChatChannelResponse::FailureReason) {
  // The numbers are the enumerators' values: 0 is NotInAGuild, 1 InvalidPermission.
  static constexpr Engine::EnumerationName NAMES[] = {{0, "g"}, {1, "n"}};
  return NAMES;
}

void ChatRoomInfo::Describe(Engine::Fields& fields) {
  fields("guildChatRoom", Room);
  fields("guildChatRoomToken", Key);
  fields("writeRight", CanWrite);
  fields("expirationDateInMillis", Expiry);
}

void GetGuildChatChannelResponse::Describe(Engine::Fields& fields) {
  fields("guildChatRoomInfo", Info, Optional{});
  fields("failureReasonCode", Failure, Optional{});
}

Engine::Task<Engine::Ptr<GetGuildChatChannelResponse>> GetGuildChatChannel() {
  const auto request = Engine::New<GetGuildChatChannelRequest>();
  co_await request->Send();
  // A failure is only logged. The caller gets whatever Response() holds and has to test it.
  if (!request->Continue())
    Engine::LogWarning("OrvexNet.Social", "No key to the chat: " + request->ErrorString());
  co_return request->Response();
}

}  // namespace OrvexNet
