// The player's friends, as the web services tell it. FriendProvider (social/friendships) asks them for the game.
#pragma once
#include "base/values/units_of_time.h"
#include "net/runtime/cache_handler.h"
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

struct FriendEntry {
  enum class FriendshipStatus : int32_t { Confirmed, SentPending, ReceivedPending };
  enum class FriendshipSource : int32_t { Facebook, InGame, GooglePlay, GameCenter };
  static constexpr size_t MOST = 100, MOST_ASKED = 25;              // of one player, with all requests
  static constexpr int64_t TIME_TO_ANSWER = 3 * Orvex::MS_PER_DAY;  // before a request is forgotten
  // A request that nobody has answered in time.
  bool IsOver(int64_t now) const {
    return Status != FriendshipStatus::Confirmed && LastModificationDate > 0 &&
           LastModificationDate + TIME_TO_ANSWER <= now;
  }
  void Describe(Engine::Fields& fields);
  int64_t FriendAccountId = 0;
  FriendshipStatus Status = FriendshipStatus::Confirmed;
  FriendshipSource Source = FriendshipSource::InGame;
  int64_t LastModificationDate = 0;  // milliseconds since 1970
};
std::span<const Engine::EnumerationName> NamesOf(FriendEntry::FriendshipStatus);
std::span<const Engine::EnumerationName> NamesOf(FriendEntry::FriendshipSource);

struct GetFriendsResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<FriendEntry> List;
};
class GetFriendsRequest : public WebServiceCall<NoBody, GetFriendsResponse> {
 public:
  GetFriendsRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "friends") {}
};

// Others who play, and whom the player may want to know.
struct SuggestedFriendEntry {
  void Describe(Engine::Fields& fields);
  int64_t AccountId = 0;
};
struct GetSuggestedFriendsResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<SuggestedFriendEntry> List;
};
class GetSuggestedFriendsRequest : public WebServiceCall<NoBody, GetSuggestedFriendsResponse> {
 public:
  GetSuggestedFriendsRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "suggestedFriends") {}
};

// --- Asking somebody to be a friend

enum class FriendRequestFailure : int32_t {
  OtherPlayerLimit,
  CallerLimit,
  OtherPlayerDecline,
  Failed,
  BadGamerId
};
std::span<const Engine::EnumerationName> NamesOf(FriendRequestFailure);

struct FriendRequestByAccountIdEntry {
  void Describe(Engine::Fields& fields);
  int64_t AccountId = 0;
  std::optional<FriendRequestFailure> Failure;
};
struct SendFriendRequestByAccountIdBody : Engine::Object {
  static constexpr size_t MOST = 25;
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds;
};
struct SendFriendRequestByAccountIdResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<FriendRequestByAccountIdEntry> FriendRequests;
};
class SendFriendRequestByAccountId
    : public WebServiceCall<SendFriendRequestByAccountIdBody, SendFriendRequestByAccountIdResponse> {
 public:
  SendFriendRequestByAccountId()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "sendFriendRequestByAccountId") {}
};

struct SendFriendRequestByGamerIdBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string GamerId;
};
struct SendFriendRequestByGamerIdResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t AccountId = 0;
  std::optional<FriendRequestFailure> Failure;
};
class SendFriendRequestByGamerId
    : public WebServiceCall<SendFriendRequestByGamerIdBody, SendFriendRequestByGamerIdResponse> {
 public:
  SendFriendRequestByGamerId()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "sendFriendRequestByGamerId") {}
};

// A link that the player gives to people whom he wants as friends, and what it does for who opens it. It is a DynamicLink.
struct FriendLinkResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string Link;
};
class GetFriendLink : public WebServiceCall<NoBody, FriendLinkResponse> {
 public:
  GetFriendLink() : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "friendRequestShareableLink") {}
};
struct SendFriendRequestByTokenBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<std::string> Tokens;  // what stands at the end of a link
};
struct SendFriendRequestByTokenResponse : SendFriendRequestByAccountIdResponse {};
class SendFriendRequestByToken
    : public WebServiceCall<SendFriendRequestByTokenBody, SendFriendRequestByTokenResponse> {
 public:
  SendFriendRequestByToken()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "sendFriendRequestByToken") {}
};

// Those of the player's friends in an outside network who play, too, become his friends here at once.
struct ImportFriendsFromFacebookBody : Engine::Object {
  static constexpr size_t MOST = 100;
  void Describe(Engine::Fields& fields) override;
  std::vector<std::string> FacebookIds;
};
struct ImportFriendsFromFacebookResponse : Engine::Object {
  enum class FailureReason : int32_t { CallerLimit, ServiceUnavailable };
  void Describe(Engine::Fields& fields) override;
  std::optional<FailureReason> Failure;
  // Whom it is about. Only what the device keeps says it.
  std::optional<std::vector<std::string>> Imported;
};
std::span<const Engine::EnumerationName> NamesOf(ImportFriendsFromFacebookResponse::FailureReason);
class ImportFriendsFromFacebookRequest
    : public WebServiceCall<ImportFriendsFromFacebookBody, ImportFriendsFromFacebookResponse> {
 public:
  ImportFriendsFromFacebookRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "importFriendsFromFacebook") {}
};

// --- Answers to that, and the end of a friendship

struct FriendBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t AccountId = 0;
};

// The player has fought against him, and may want to know him.
struct AddSuggestedFriendResponse : Engine::Object {};
class AddSuggestedFriendRequest : public WebServiceCall<FriendBody, AddSuggestedFriendResponse> {
 public:
  AddSuggestedFriendRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "addSuggestedFriend") {}
};

struct AcceptFriendRequestResponse : Engine::Object {
  enum class FailureReason : int32_t { OtherPlayerLimit, CallerLimit, NoRequestExist };
  void Describe(Engine::Fields& fields) override;
  std::optional<FailureReason> Failure;
};
std::span<const Engine::EnumerationName> NamesOf(AcceptFriendRequestResponse::FailureReason);
class AcceptFriendRequest : public WebServiceCall<FriendBody, AcceptFriendRequestResponse> {
 public:
  AcceptFriendRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "acceptFriendRequest") {}
};

struct DeclineFriendRequestResponse : Engine::Object {};
class DeclineFriendRequest : public WebServiceCall<FriendBody, DeclineFriendRequestResponse> {
 public:
  DeclineFriendRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "declineFriendRequest") {}
};

struct RemoveFriendResponse : Engine::Object {
  enum class FailureReason : int32_t { PlayersNotFriends };
  void Describe(Engine::Fields& fields) override;
  std::optional<FailureReason> Failure;
};
std::span<const Engine::EnumerationName> NamesOf(RemoveFriendResponse::FailureReason);
class RemoveFriendRequest : public WebServiceCall<FriendBody, RemoveFriendResponse> {
 public:
  RemoveFriendRequest() : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "removeFriend") {}
};

// --- Battles among friends: one challenges the other, who may refuse. Either of them may also say so later.

struct FriendBattleResponse : Engine::Object {
  enum class FailureReason : int32_t { PlayersNotFriends };
  void Describe(Engine::Fields& fields) override;
  std::optional<FailureReason> Failure;
};
std::span<const Engine::EnumerationName> NamesOf(FriendBattleResponse::FailureReason);
struct NotifyFriendBattleResponse : FriendBattleResponse {};
class NotifyFriendBattleRequest : public WebServiceCall<FriendBody, NotifyFriendBattleResponse> {
 public:
  NotifyFriendBattleRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "notifyFriendBattleRequest") {}
};
struct NotifyRefusalFriendBattleResponse : FriendBattleResponse {};
class NotifyRefusalFriendBattleRequest
    : public WebServiceCall<FriendBody, NotifyRefusalFriendBattleResponse> {
 public:
  NotifyRefusalFriendBattleRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Post, "notifyRefusalFriendBattleRequest") {}
};

// --- The list is kept for two minutes, and follows what the player does, but for opened links and imported friends.

CacheModule FriendCaches();
// The next one comes from the server.
void ForgetCachedFriends();

}  // namespace OrvexNet
