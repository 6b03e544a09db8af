// The player's friends, as the web services tell it. FriendProvider (social/friends) asks them for the game.
#pragma once
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

struct FriendEntry {
  enum class FriendshipStatus : int32_t { Confirmed, SentPending, ReceivedPending };
  void Describe(Engine::Fields& fields);
  int64_t FriendAccountId = 0;
  FriendshipStatus Status = FriendshipStatus::Confirmed;
  int64_t LastModificationDate = 0;  // milliseconds since 1970
};
std::span<const Engine::EnumerationName> NamesOf(FriendEntry::FriendshipStatus);

struct GetFriendsResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<FriendEntry> List;
};
class GetFriendsRequest : public WebServiceCall<NoBody, GetFriendsResponse> {
 public:
  GetFriendsRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "friends") {}
};

}  // namespace OrvexNet
