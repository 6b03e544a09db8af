// Friends challenge one another. The server only tells the other one: both then look for each other, as for any opponent.
#include "backend/battle/matches.h"
#include "backend/battle/searches.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/service_table.h"
#include "backend/messages/notify.h"
#include "backend/player/friendships.h"
#include "commands/social/friend_messages.h"

namespace Backend {

using namespace OrvexNet;

namespace {

using Failure = FriendBattleResponse::FailureReason;

// As long as somebody needs to read the challenge.
const auto TIME_OF_COMPANIONS = Orvex::TimeSpan::FromSeconds(3);

// What one of them has said last counts: a challenge, or that nothing comes of it.
Delivery From(int64_t account) {
  return {Orvex::TimeSpan::FromMinutes(2), "challenge of " + std::to_string(account)};
}

void Refuse(const Account& challenger, int64_t friendId) {
  Zal::FriendlyBattleRequestRefusal news;
  news.InvitedAccountId = std::to_string(friendId);
  news.Timestamp = std::to_string(challenger.World.Clock.Time());
  Notify(challenger, news, From(friendId));
}

void Challenge(Account& player, const FriendBody& body, NotifyFriendBattleResponse& answer) {
  World& world = player.World;
  const int64_t friendId = body.AccountId;
  if (!AreFriends(player, friendId)) {
    answer.Failure = Failure::PlayersNotFriends;
    return;
  }
  if (IsCompanion(friendId)) {
    world.Clock.After(TIME_OF_COMPANIONS,
                      [&world, id = player.Id, friendId] { AnswerSearch(world, id, friendId); });
    return;
  }
  // Nobody waits for a friend who can't hear him.
  const auto other = world.FindAccount(friendId);
  if (!other || !world.FindSession(friendId) || MatchesOf(world).Find(*other))
    return Refuse(player, friendId);
  Zal::FriendlyBattleRequest news;
  news.AccountIdSender = std::to_string(player.Id);
  news.Timestamp = std::to_string(world.Clock.Time());
  Notify(*other, news, From(player.Id));
}

void Decline(Account& player, const FriendBody& body, NotifyRefusalFriendBattleResponse& answer) {
  if (!AreFriends(player, body.AccountId)) {
    answer.Failure = Failure::PlayersNotFriends;
    return;
  }
  if (const auto other = player.World.FindAccount(body.AccountId)) Refuse(*other, player.Id);
}

}  // namespace

const Area FRIENDLY_BATTLES([](ServiceTable& services) {
  services.Add<NotifyFriendBattleRequest>(&Challenge);
  services.Add<NotifyRefusalFriendBattleRequest>(&Decline);
});

}  // namespace Backend
