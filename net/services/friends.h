// The player's friends, and under which names players are known, as the web services tell it. FriendProvider and
// GamerIdProvider (social/) ask them for the game.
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

// --- Names, which end in "#" and four digits

struct GetGamerIdResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string ValidatedGamerId;
  int64_t IconId = 0;
};
// The player's own.
class GetGamerId : public WebServiceCall<NoBody, GetGamerIdResponse> {
 public:
  GetGamerId() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "accountGamerId") {}
};

struct GetGamerIdsBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;  // a hundred at most
};
struct GamerIdEntry {
  void Describe(Engine::Fields& fields);
  std::string ValidatedGamerId;
  int64_t AccountId = 0;
  int32_t IconId = 0;
};
struct GetGamerIdsResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<GamerIdEntry> List;
};
// Those of others.
class GetGamerIds : public WebServiceCall<GetGamerIdsBody, GetGamerIdsResponse> {
 public:
  GetGamerIds() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "cachedAccountGamerIds") {}
};

}  // namespace OrvexNet
