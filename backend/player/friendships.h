// Who is whose friend, and who would like to be. Both know the same of it: whoever changes one side changes the
// other, as backend/services/friends.cpp does. Requests that are too old may still stand on one side.
#pragma once
#include <vector>

#include "backend/framework/account.h"
#include "net/services/friends.h"

namespace Backend {

struct Friendship {
  void Describe(Engine::Fields& fields);
  int64_t Account = 0;
  int32_t Kind = 0;  // a FriendshipStatus
  int64_t Since = 0;
  int32_t Source = static_cast<int32_t>(OrvexNet::FriendEntry::FriendshipSource::InGame);
};

// Whose requests the player has declined.
struct DeclinedAsker {
  void Describe(Engine::Fields& fields);
  int64_t Account = 0;
  int32_t Times = 0;
};

struct Friendships {
  using Status = OrvexNet::FriendEntry::FriendshipStatus;
  using Source = OrvexNet::FriendEntry::FriendshipSource;

  static constexpr const char* KIND = "friendships";
  void Describe(Engine::Fields& fields);

  bool Has(int64_t account, Status status) const;
  bool Knows(int64_t account) const;
  void Remove(int64_t account);
  // Those that nobody has answered in time.
  void ForgetOldRequests(int64_t now);
  void Set(int64_t account, Status status, int64_t since, Source source);
  // Whoever is declined once more than by mistake asks no further, until the player wants to be his friend himself.
  void Decline(int64_t account);
  bool MayBeAskedBy(int64_t account) const;

  std::vector<Friendship> All;
  std::vector<DeclinedAsker> Declined;  // the latest last
};

inline bool AreFriends(Account& player, int64_t other) {
  return player.Get<Friendships>().Has(other, Friendships::Status::Confirmed);
}

}  // namespace Backend
