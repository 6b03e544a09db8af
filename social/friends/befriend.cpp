#include "social/friends/befriend.h"

#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::Task;

namespace {

using Outcome = FriendProvider::Outcome;

void Say(const char* key) {
  if (ToasterNotificationCenter::IsValid()) ToasterNotificationCenter::Instance().Post(key);
}

constexpr const char* FAILED = "IDS_FRIEND_INVITE_SERVER_ERROR";

// Since when the other one waits for an answer; 0 when he doesn't.
int64_t AskedSince(int64_t account) {
  const auto* const request = FriendProvider::Instance().Find(account);
  const bool isAsking = request && request->Status == FriendProvider::FriendshipStatus::ReceivedPending;
  return isAsking ? request->LastModificationDate : 0;
}

bool IsFriend(int64_t account) {
  const auto* const entry = FriendProvider::IsValid() ? FriendProvider::Instance().Find(account) : nullptr;
  return entry && entry->Status == FriendProvider::FriendshipStatus::Confirmed;
}

// Who says yes at once, or has asked as well, is a friend already. The list says it that follows the answer.
Task<bool> AreFriendsAlready(int64_t account) {
  constexpr int32_t MOST_LOOKS = 20;
  for (int32_t look = 0; look < MOST_LOOKS; look++) {
    if (!FriendProvider::IsValid() || FriendProvider::Instance().IsUpToDate()) break;
    co_await Engine::Delay(0.1);
  }
  co_return IsFriend(account);
}

Task<> Accept(int64_t account) {
  TrackFriendAction(FriendAction::AcceptFriendInvitation, account, {.Since = AskedSince(account)});
  const bool isFriend = co_await FriendProvider::AcceptFriendRequest(account) == Outcome::Done;
  Say(isFriend ? "IDS_FRIENDS_LINK_OPENED" : FAILED);
}

// The failure is the same for all three.
const char* TextOfOwnLimit() {
  const FriendProvider& friends = FriendProvider::Instance();
  if (friends.HasRoom()) return "IDS_FRIENDS_ASKED_TOO_QUICKLY";
  const size_t asked = friends.GetAccountIds(FriendProvider::FriendshipStatus::SentPending).size();
  return asked >= FriendProvider::FriendEntry::MOST_ASKED ? "IDS_FRIEND_INVITE_LIMIT_REACH"
                                                          : "IDS_FRIENDS_LIST_FULL";
}

}  // namespace

Task<const char*> TextOfAnswer(int64_t account, FriendProvider::Failure failure) {
  if (failure == OrvexNet::FriendRequestFailure::CallerLimit) co_return TextOfOwnLimit();
  constexpr const char* ERRORS[] = {"IDS_FRIEND_INVITE_OTHER_PLAYER_LIMIT_REACH",
                                    "IDS_FRIEND_INVITE_LIMIT_REACH", "IDS_FRIEND_INVITE_OTHER_PLAYER_DECLINE",
                                    FAILED, "IDS_BAD_GAMER_ID"};
  if (failure) co_return ERRORS[static_cast<size_t>(*failure)];
  co_return co_await AreFriendsAlready(account) ? "IDS_FRIENDS_LINK_OPENED" : "IDS_FRIENDS_ASKED";
}

Task<> AskToBeFriends(int64_t account, FriendSource source) {
  const auto* const known = FriendProvider::Instance().Find(account);
  if (known && known->Status == FriendProvider::FriendshipStatus::ReceivedPending) {
    co_await Accept(account);
    co_return;
  }
  TrackFriendAction(FriendAction::InviteFriend, account, {.Source = source});
  const FriendProvider::Failure failure = co_await FriendProvider::SendFriendRequest(account);
  const char* const text = co_await TextOfAnswer(account, failure);
  // Who says yes at once is told of by friend_news.h.
  if (!IsFriend(account) || !FriendProvider::Instance().IsNew(account)) Say(text);
}

Task<> DeclineToBeFriends(int64_t account) {
  TrackFriendAction(FriendAction::RejectFriendInvitation, account, {.Since = AskedSince(account)});
  const bool isDone = co_await FriendProvider::DeclineFriendRequest(account) == Outcome::Done;
  if (!isDone) Say(FAILED);
}

Task<> PartFromFriend(int64_t account) {
  TrackFriendAction(FriendAction::Delete, account);
  const bool isDone = co_await FriendProvider::RemoveFriend(account) == Outcome::Done;
  if (!isDone) Say(FAILED);
}

}  // namespace Zal
