#include "net/services/friends.h"

#include <algorithm>

#include "engine/core/contains.h"
#include "engine/fields/fields.h"
#include "net/runtime/account_information.h"
#include "net/runtime/cache_library.h"
#include "net/runtime/framework.h"
#include "net/services/refusals.h"

namespace OrvexNet {

using Engine::Optional;
using Engine::Ptr;

std::span<const Engine::EnumerationName> NamesOf(FriendEntry::FriendshipStatus) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "c"}, {1, "s"}, {2, "r"}};
  return NAMES;
}

std::span<const Engine::EnumerationName> NamesOf(FriendEntry::FriendshipSource) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "f"}, {1, "i"}, {2, "g"}, {3, "a"}};
  return NAMES;
}

void FriendEntry::Describe(Engine::Fields& fields) {
  fields("friendAccountId", FriendAccountId);
  fields("friendshipStatus", Status);
  fields("friendshipSource", Source, Optional{});
  fields("lastModificationDate", LastModificationDate);
}

void GetFriendsResponse::Describe(Engine::Fields& fields) { fields("collectionData", List); }

void SuggestedFriendEntry::Describe(Engine::Fields& fields) { fields("suggestedFriendAccountId", AccountId); }

void GetSuggestedFriendsResponse::Describe(Engine::Fields& fields) { fields("collectionData", List); }

std::span<const Engine::EnumerationName> NamesOf(FriendRequestFailure) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "o"}, {1, "m"}, {2, "d"}, {3, "f"}, {4, "i"}};
  return NAMES;
}

void FriendRequestByAccountIdEntry::Describe(Engine::Fields& fields) {
  fields("accountId", AccountId);
  fields("failureReasonCode", Failure, Optional{});
}

void SendFriendRequestByAccountIdBody::Describe(Engine::Fields& fields) { fields("accountIds", AccountIds); }

void SendFriendRequestByAccountIdResponse::Describe(Engine::Fields& fields) {
  fields("friendRequests", FriendRequests);
}

void SendFriendRequestByGamerIdBody::Describe(Engine::Fields& fields) { fields("gamerId", GamerId); }

void SendFriendRequestByGamerIdResponse::Describe(Engine::Fields& fields) {
  fields("accountId", AccountId, Optional{});
  fields("failureReasonCode", Failure, Optional{});
}

void FriendLinkResponse::Describe(Engine::Fields& fields) { fields("shareableLink", Link); }

void SendFriendRequestByTokenBody::Describe(Engine::Fields& fields) { fields("tokens", Tokens); }

void ImportFriendsFromFacebookBody::Describe(Engine::Fields& fields) { fields("facebookIds", FacebookIds); }

std::span<const Engine::EnumerationName> NamesOf(ImportFriendsFromFacebookResponse::FailureReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "m"}, {1, "u"}};
  return NAMES;
}

void ImportFriendsFromFacebookResponse::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
  fields("imported", Imported, Optional{});
}

void FriendBody::Describe(Engine::Fields& fields) { fields("accountId", AccountId); }

std::span<const Engine::EnumerationName> NamesOf(AcceptFriendRequestResponse::FailureReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "o"}, {1, "m"}, {2, "f"}};
  return NAMES;
}

void AcceptFriendRequestResponse::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
}

std::span<const Engine::EnumerationName> NamesOf(RemoveFriendResponse::FailureReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "f"}};
  return NAMES;
}

void RemoveFriendResponse::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
}

std::span<const Engine::EnumerationName> NamesOf(FriendBattleResponse::FailureReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "n"}};
  return NAMES;
}

void FriendBattleResponse::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Optional{});
}

// --- Checks

namespace {

void ValidateFriend(const FriendBody& body, AccountInformation& own) {
  if (body.AccountId == own.AccountId())
    throw Engine::FormatError("Given account Id cannot be the same as the current user's account Id.");
  if (body.AccountId < 1)
    throw Engine::FormatError(Orvex::Format("Account Id {0} is invalid.", body.AccountId));
}

constexpr std::string_view NOT_ACCEPTED[] = {
    "Could not accept friend request because the other player is at his limit of confirmed friends.",
    "Could not accept friend request because the caller is at his limit of confirmed friends. The caller needs "
    "to remove another friend and try again.",
    "Could not accept friend request because no pending friend requests exists between the players."};
constexpr std::string_view NOT_REMOVED[] = {
    "Could not remove friend because the players aren't confirmed friends."};
constexpr std::string_view NOT_ASKED[] = {
    "Could not send friend request because the other player is at his limit of received pending friend "
    "requests.",
    "Could not send friend request because the caller is at his limit of sent pending friend requests. The "
    "caller needs to wait for at least one of his pending sent requests to expire.",
    "Could not send friend request because the receiving player has declined this player the maximum amount of "
    "allowed times.",
    "Could not send friend request. The friend request failed to complete on the server side.",
    "Badly formatted gamer Id or the gamer Id doesn't exist."};
constexpr std::string_view NOT_IMPORTED[] = {"Caller has hit limit of confirmed friends",
                                             "Service is unavailable"};
constexpr std::string_view NOT_CHALLENGED[] = {
    "Could not send a friend battle to an accountId not in the friend list."};
constexpr std::string_view NOT_REFUSED[] = {
    "Could not refuse a friend battle from an accountId not in the friend list."};

const Validator<FriendBody, AccountInformation> FRIEND(&ValidateFriend);
const Validator<AcceptFriendRequestResponse> ACCEPTED(&Refuse<NOT_ACCEPTED>);
const Validator<RemoveFriendResponse> REMOVED(&Refuse<NOT_REMOVED>);
const Validator<SendFriendRequestByGamerIdResponse> ASKED(&Refuse<NOT_ASKED>);
const Validator<ImportFriendsFromFacebookResponse> IMPORTED(&Refuse<NOT_IMPORTED>);
const Validator<NotifyFriendBattleResponse> CHALLENGED(&Refuse<NOT_CHALLENGED>);
const Validator<NotifyRefusalFriendBattleResponse> REFUSED(&Refuse<NOT_REFUSED>);

// --- The list follows most of what the player does. An answer that refuses changes nothing.

bool Remove(CacheEntry& entry, int64_t account) {
  const auto friends = entry.Object.As<GetFriendsResponse>();
  return friends && std::erase_if(friends->List, [account](const FriendEntry& known) {
                      return known.FriendAccountId == account;
                    }) > 0;
}

// Who has asked the player himself is his friend now. Others who are listed, such as somebody who has accepted at once, stay
// as they are.
bool AddAsked(CacheEntry& entry, int64_t account) {
  using Status = FriendEntry::FriendshipStatus;
  const auto friends = entry.Object.As<GetFriendsResponse>();
  if (!friends) return false;
  const auto known = std::ranges::find(friends->List, account, &FriendEntry::FriendAccountId);
  if (known == friends->List.end()) {
    friends->List.push_back({.FriendAccountId = account, .Status = Status::SentPending});
    return true;
  }
  if (known->Status != Status::ReceivedPending) return false;
  known->Status = Status::Confirmed;
  return true;
}

bool OnAccepted(const Ptr<FriendBody>& body, const Ptr<AcceptFriendRequestResponse>& answer,
                CacheEntry& entry) {
  const auto friends = entry.Object.As<GetFriendsResponse>();
  if (!friends || answer->Failure) return false;
  const auto found = std::ranges::find(friends->List, body->AccountId, &FriendEntry::FriendAccountId);
  if (found == friends->List.end()) return false;
  found->Status = FriendEntry::FriendshipStatus::Confirmed;
  return true;
}

bool OnDeclined(const Ptr<FriendBody>& body, const Ptr<DeclineFriendRequestResponse>&, CacheEntry& entry) {
  return Remove(entry, body->AccountId);
}

bool OnRemoved(const Ptr<FriendBody>& body, const Ptr<RemoveFriendResponse>& answer, CacheEntry& entry) {
  return !answer->Failure && Remove(entry, body->AccountId);
}

// A new opponent comes first.
bool OnSuggested(const Ptr<FriendBody>& body, const Ptr<AddSuggestedFriendResponse>&, CacheEntry& entry) {
  const auto suggested = entry.Object.As<GetSuggestedFriendsResponse>();
  if (!suggested || Engine::Contains(suggested->List, body->AccountId, &SuggestedFriendEntry::AccountId))
    return false;
  suggested->List.insert(suggested->List.begin(), {body->AccountId});
  return true;
}

bool OnAskedByAccount(const Ptr<SendFriendRequestByAccountIdBody>&,
                      const Ptr<SendFriendRequestByAccountIdResponse>& answer, CacheEntry& entry) {
  bool hasChanged = false;
  for (const auto& asked : answer->FriendRequests)
    if (!asked.Failure) hasChanged |= AddAsked(entry, asked.AccountId);
  return hasChanged;
}

bool OnAskedByName(const Ptr<SendFriendRequestByGamerIdBody>&,
                   const Ptr<SendFriendRequestByGamerIdResponse>& answer, CacheEntry& entry) {
  return !answer->Failure && AddAsked(entry, answer->AccountId);
}

// --- Nobody needs to be imported twice. What has failed may be tried again.

using ImportBody = ImportFriendsFromFacebookBody;
using ImportResponse = ImportFriendsFromFacebookResponse;

bool KeepImport(const Ptr<ImportBody>& body, const Ptr<ImportResponse>& answer, CacheEntry& entry) {
  const auto kept = Engine::New<ImportResponse>(*answer);
  kept->Imported = body->FacebookIds;
  entry.Object = kept;
  return true;
}

CachedObject ReadImport(const Ptr<ImportBody>& body, CacheEntry& entry) {
  const auto kept = entry.Object.As<ImportResponse>();
  return kept && !kept->Failure && kept->Imported == body->FacebookIds ? entry.Object : nullptr;
}

}  // namespace

CacheModule FriendCaches() {
  using Declaration = ObserverDeclaration;
  return {{CacheableType::Of<GetFriendsResponse>(
               {Persistence::Disk, Scope::User, LoadCondition::OnSend, Orvex::TimeSpan::FromMinutes(2)}),
           CacheableType::Of<ImportResponse>(
               {Persistence::Disk, Scope::User, LoadCondition::OnSend, Orvex::TimeSpan::FromMinutes(2)}),
           CacheableType::Of<GetSuggestedFriendsResponse>(
               {Persistence::Session, Scope::User, LoadCondition::OnThrottled})},
          {Declaration::Read<ImportResponse>(&ReadImport),
           Declaration::Write<ImportResponse, ImportResponse>(&KeepImport),
           Declaration::Write<AcceptFriendRequestResponse, GetFriendsResponse>(&OnAccepted),
           Declaration::Write<DeclineFriendRequestResponse, GetFriendsResponse>(&OnDeclined),
           Declaration::Write<RemoveFriendResponse, GetFriendsResponse>(&OnRemoved),
           Declaration::Write<AddSuggestedFriendResponse, GetSuggestedFriendsResponse>(&OnSuggested),
           Declaration::Write<SendFriendRequestByAccountIdResponse, GetFriendsResponse>(&OnAskedByAccount),
           Declaration::Write<SendFriendRequestByGamerIdResponse, GetFriendsResponse>(&OnAskedByName)}};
}

void ForgetCachedFriends() {
  Provider::Resolve<CacheLibrary>()->ClearEntry(TypeCacheKey(typeid(GetFriendsResponse)));
}

}  // namespace OrvexNet
