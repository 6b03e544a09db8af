// Friends, and the names of players. As long as nobody can make friends, everybody knows all people who are online.
#include "net/services/friends.h"

#include "backend/area.h"
#include "backend/player/gamer_name.h"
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

void TellOwnName(Account& player, const NoBody&, GetGamerIdResponse& answer) {
  const Zal::GamerInfo info = GamerInfoOf(player);
  answer.ValidatedGamerId = info.GamerId;
  answer.IconId = info.IconId;
}

void TellNames(Account& player, const GetGamerIdsBody& body, GetGamerIdsResponse& answer) {
  if (body.AccountIds.size() > MOST) throw Engine::FormatError("Too many names are asked for.");
  for (const int64_t id : body.AccountIds) {
    const auto account = player.World.FindAccount(id);
    if (!account) continue;
    const Zal::GamerInfo info = GamerInfoOf(*account);
    answer.List.push_back({info.GamerId, id, static_cast<int32_t>(info.IconId)});
  }
}

}  // namespace

const Area FRIENDS([](ServiceTable& services) {
  services.Add<GetFriendsRequest>(&TellFriends);
  services.Add<GetGamerId>(&TellOwnName);
  services.Add<GetGamerIds>(&TellNames);
});

}  // namespace Backend
