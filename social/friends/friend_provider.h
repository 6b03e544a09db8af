// The player's friends, and those who have asked or were asked, as the server last told them: EventDelegate::GetFriends
// says when it has, also after each of the things that the player does here. Main thread only.
//
//   _listeners.Add(EventDelegate::GetFriends, this, &MyList::Show);
//   FriendProvider::Instance().GetFriends();
#pragma once
#include "core/singleton/singleton.h"
#include "engine/tasks/task.h"
#include "net/services/friends.h"

namespace Zal {

class FriendProvider : public Singleton<FriendProvider> {
 public:
  using FriendEntry = OrvexNet::FriendEntry;
  using FriendshipStatus = FriendEntry::FriendshipStatus;

  void GetFriends();
  // The same when somebody else has changed something.
  void ForceRefresh();
  std::vector<int64_t> GetAccountIds(FriendshipStatus status) const;
  // Others who play.
  const std::vector<int64_t>& Suggested() const { return _suggested; }

  // Each answers whether the server did it.
  static Engine::Task<bool> SendFriendRequest(int64_t account);
  static Engine::Task<bool> SendFriendRequest(std::string gamerId);
  static Engine::Task<bool> AcceptFriendRequest(int64_t account);
  static Engine::Task<bool> DeclineFriendRequest(int64_t account);
  static Engine::Task<bool> RemoveFriend(int64_t account);

 private:
  static Engine::Task<> Fetch();

  std::vector<FriendEntry> _friends;
  std::vector<int64_t> _suggested;
  bool _isAsking = false, _asksAgain = false;
};

}  // namespace Zal
