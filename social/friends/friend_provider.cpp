#include "social/friends/friend_provider.h"

#include "events/friend_events.h"

namespace Zal {

void FriendProvider::GetFriends() {
  if (!std::exchange(_isAsking, true)) Fetch().Forget();
}

Engine::Task<> FriendProvider::Fetch() {
  const auto request = Engine::New<OrvexNet::GetFriendsRequest>();
  const Engine::Task<> sent = request->Send();
  co_await sent;
  if (!IsValid()) co_return;
  FriendProvider& self = Instance();
  self._isAsking = false;
  if (request->HasPayloadData()) self._friends = request->Response()->List;
  EventDelegate::FireGetFriends();
}

std::vector<int64_t> FriendProvider::GetAccountIds(FriendshipStatus status) const {
  std::vector<int64_t> accounts;
  for (const FriendEntry& entry : _friends) {
    if (entry.Status == status) accounts.push_back(entry.FriendAccountId);
  }
  return accounts;
}

}  // namespace Zal
