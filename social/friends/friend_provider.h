// The player's friends, as the server last told them: EventDelegate::GetFriends says when it has. Main thread only.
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
  std::vector<int64_t> GetAccountIds(FriendshipStatus status) const;

 private:
  static Engine::Task<> Fetch();

  std::vector<FriendEntry> _friends;
  bool _isAsking = false;
};

}  // namespace Zal
