#include "social/friends/friend_provider.h"

#include <algorithm>

#include "events/friend_events.h"

namespace Zal {

using Engine::New;
using Engine::Task;

// --- The list

void FriendProvider::GetFriends() {
  if (std::exchange(_isAsking, true)) {
    _asksAgain = true;
  } else {
    Fetch().Forget();
  }
}

void FriendProvider::ForceRefresh() {
  OrvexNet::ForgetCachedFriends();
  GetFriends();
}

Task<> FriendProvider::Fetch() {
  const auto request = New<OrvexNet::GetFriendsRequest>();
  const auto suggestions = New<OrvexNet::GetSuggestedFriendsRequest>();
  const Task<> sent = request->Send(), alsoSent = suggestions->Send();
  co_await sent;
  co_await alsoSent;
  if (!IsValid()) co_return;
  FriendProvider& self = Instance();
  self._isAsking = false;
  if (request->HasPayloadData()) self._friends = request->Response()->List;
  if (suggestions->HasPayloadData()) {
    self._suggested.clear();
    for (const auto& entry : suggestions->Response()->List) self._suggested.push_back(entry.AccountId);
  }
  EventDelegate::FireGetFriends();
  if (IsValid() && std::exchange(self._asksAgain, false)) self.GetFriends();
}

std::vector<int64_t> FriendProvider::GetAccountIds(FriendshipStatus status) const {
  std::vector<int64_t> accounts;
  for (const FriendEntry& entry : _friends) {
    if (entry.Status == status) accounts.push_back(entry.FriendAccountId);
  }
  return accounts;
}

// --- What the player does

namespace {

template <class Request>
Task<bool> Send(Engine::Ptr<Request> request) {
  const Task<> sent = request->Send();
  co_await sent;
  if (FriendProvider::IsValid()) FriendProvider::Instance().GetFriends();
  co_return request->Continue();
}

template <class Request>
Task<bool> SendAbout(int64_t account) {
  const auto request = New<Request>();
  request->Body->AccountId = account;
  return Send(request);
}

}  // namespace

Task<bool> FriendProvider::SendFriendRequest(int64_t account) {
  const auto request = New<OrvexNet::SendFriendRequestByAccountId>();
  request->Body->AccountIds = {account};
  const Task<bool> sent = Send(request);
  if (!co_await sent || !request->HasPayloadData()) co_return false;
  const auto& results = request->Response()->FriendRequests;
  co_return results.size() == 1 && !results[0].Failure;
}

Task<bool> FriendProvider::SendFriendRequest(std::string gamerId) {
  const auto request = New<OrvexNet::SendFriendRequestByGamerId>();
  request->Body->GamerId = std::move(gamerId);
  return Send(request);
}

Task<bool> FriendProvider::AcceptFriendRequest(int64_t account) {
  return SendAbout<OrvexNet::AcceptFriendRequest>(account);
}
Task<bool> FriendProvider::DeclineFriendRequest(int64_t account) {
  return SendAbout<OrvexNet::DeclineFriendRequest>(account);
}
Task<bool> FriendProvider::RemoveFriend(int64_t account) {
  return SendAbout<OrvexNet::RemoveFriendRequest>(account);
}

}  // namespace Zal
