// Friends. As long as nobody can make friends, everybody knows all people who are online.
#include "net/services/friends.h"

#include "backend/area.h"
#include "backend/service_table.h"
#include "backend/session.h"

namespace Backend {

using namespace OrvexNet;

namespace {

constexpr size_t MOST = 100;

void TellFriends(Account& player, const NoBody&, GetFriendsResponse& answer) {
  for (const auto& [account, _] : player.World.Players) {
    if (answer.List.size() == MOST) return;
    if (account != player.Id && player.World.FindSession(account))
      answer.List.push_back({account, FriendEntry::FriendshipStatus::Confirmed, 0});
  }
}

}  // namespace

const Area FRIENDS([](ServiceTable& services) { services.Add<GetFriendsRequest>(&TellFriends); });

}  // namespace Backend
