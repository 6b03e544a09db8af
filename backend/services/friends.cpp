// Friends: players who have asked one another, or who were asked and agreed. Both know the same of it at any time.
#include "net/services/friends.h"

#include <algorithm>

#include "backend/area.h"
#include "backend/companions.h"
#include "backend/player/gamer_name.h"
#include "backend/reliable_messages.h"
#include "backend/service_table.h"
#include "backend/session.h"
#include "commands/social/friend_messages.h"
#include "commands/social/notification_provider.h"

namespace Backend {

using namespace OrvexNet;
using Status = FriendEntry::FriendshipStatus;

namespace {

constexpr size_t MOST = 100, MOST_ASKED = 25, MOST_SUGGESTED = 30;

struct Friendship {
  void Describe(Engine::Fields& fields) {
    fields("account", Account);
    fields("status", Kind);
    fields("since", Since);
  }
  int64_t Account = 0;
  int32_t Kind = 0;  // a FriendshipStatus
  int64_t Since = 0;
};

struct Friendships {
  static constexpr const char* KIND = "friendships";
  void Describe(Engine::Fields& fields) { fields("all", All); }

  bool Has(int64_t account, Status status) const {
    return std::ranges::any_of(All, [&](const Friendship& known) {
      return known.Account == account && known.Kind == static_cast<int32_t>(status);
    });
  }
  bool Knows(int64_t account) const { return std::ranges::count(All, account, &Friendship::Account) > 0; }
  void Remove(int64_t account) {
    std::erase_if(All, [account](const Friendship& known) { return known.Account == account; });
  }
  void Set(int64_t account, Status status, int64_t since) {
    Remove(account);
    All.push_back({account, static_cast<int32_t>(status), since});
  }

  std::vector<Friendship> All;
};

// Two of the neighbours are glad of everybody who asks.
constexpr bool IsSociable(int64_t account) {
  return account == FIRST_COMPANION || account == FIRST_COMPANION + 1;
}

// None for nobody.
Engine::Ptr<Account> FindOther(const Account& player, int64_t id) {
  if (id == player.Id) return nullptr;
  if (IsCompanion(id)) Companion(player.World, id - FIRST_COMPANION);  // who may begin to play only now
  return player.World.FindAccount(id);
}

// --- Making friends

// Who was asked agrees, and who has asked hears of it.
void Befriend(Account& asked, Account& asker) {
  const int64_t now = asked.World.Clock.Time();
  asked.Get<Friendships>().Set(asker.Id, Status::Confirmed, now);
  asker.Get<Friendships>().Set(asked.Id, Status::Confirmed, now);
  Zal::FriendRequestAccepted news;
  news.AccountIdInvited = std::to_string(asked.Id), news.Timestamp = std::to_string(now);
  PushReliably(asker, Zal::SocialNotification::ID, Zal::SocialNotification::Of(news));
}

std::optional<FriendRequestFailure> Ask(Account& player, int64_t id) {
  const auto other = FindOther(player, id);
  if (!other) return FriendRequestFailure::Failed;
  Friendships& own = player.Get<Friendships>();
  Friendships& his = other->Get<Friendships>();
  if (own.Has(id, Status::ReceivedPending)) return Befriend(player, *other), std::nullopt;
  if (own.Knows(id)) return std::nullopt;
  const auto asked =
      std::ranges::count(own.All, static_cast<int32_t>(Status::SentPending), &Friendship::Kind);
  if (own.All.size() >= MOST || size_t(asked) >= MOST_ASKED) return FriendRequestFailure::CallerLimit;
  if (his.All.size() >= MOST && !IsCompanion(id)) return FriendRequestFailure::OtherPlayerLimit;
  const int64_t now = player.World.Clock.Time();
  own.Set(id, Status::SentPending, now);
  his.Set(player.Id, Status::ReceivedPending, now);
  if (IsSociable(id)) return Befriend(*other, player), std::nullopt;
  if (IsCompanion(id)) return std::nullopt;
  Zal::FriendRequestReceived news;
  news.AccountIdSender = std::to_string(player.Id), news.Timestamp = std::to_string(now);
  PushReliably(*other, Zal::SocialNotification::ID, Zal::SocialNotification::Of(news));
  return std::nullopt;
}

void AskByAccount(Account& player, const SendFriendRequestByAccountIdBody& body,
                  SendFriendRequestByAccountIdResponse& answer) {
  if (body.AccountIds.size() > SendFriendRequestByAccountIdBody::MOST)
    throw Engine::FormatError("Too many are asked at once.");
  for (const int64_t id : body.AccountIds) answer.FriendRequests.push_back({id, Ask(player, id)});
}

void AskByName(Account& player, const SendFriendRequestByGamerIdBody& body,
               SendFriendRequestByGamerIdResponse& answer) {
  const auto account = FindByGamerId(player.World, body.GamerId);
  if (!account || *account == player.Id) {
    answer.Failure = FriendRequestFailure::BadGamerId;
    return;
  }
  answer.AccountId = *account;
  answer.Failure = Ask(player, *account);
}

void Accept(Account& player, const FriendBody& body, AcceptFriendRequestResponse& answer) {
  const auto other = FindOther(player, body.AccountId);
  if (other && player.Get<Friendships>().Has(body.AccountId, Status::ReceivedPending))
    return Befriend(player, *other);
  answer.Failure = AcceptFriendRequestResponse::FailureReason::NoRequestExist;
}

// --- And parting from them

void Part(Account& player, int64_t id) {
  player.Get<Friendships>().Remove(id);
  if (const auto other = FindOther(player, id)) other->Get<Friendships>().Remove(player.Id);
}

void Decline(Account& player, const FriendBody& body, DeclineFriendRequestResponse&) {
  if (player.Get<Friendships>().Has(body.AccountId, Status::ReceivedPending)) Part(player, body.AccountId);
}

void RemoveFriend(Account& player, const FriendBody& body, RemoveFriendResponse& answer) {
  if (player.Get<Friendships>().Has(body.AccountId, Status::Confirmed)) return Part(player, body.AccountId);
  answer.Failure = RemoveFriendResponse::FailureReason::PlayersNotFriends;
}

// --- What the player sees

void TellFriends(Account& player, const NoBody&, GetFriendsResponse& answer) {
  for (const Friendship& known : player.Get<Friendships>().All)
    answer.List.push_back({known.Account, static_cast<Status>(known.Kind), known.Since});
}

// Who is there and isn't his friend yet. The sociable neighbours always are.
void Suggest(Account& player, const NoBody&, GetSuggestedFriendsResponse& answer) {
  const Friendships& own = player.Get<Friendships>();
  const auto add = [&](int64_t id) {
    if (id != player.Id && !own.Knows(id) && answer.List.size() < MOST_SUGGESTED) answer.List.push_back({id});
  };
  for (int64_t id = FIRST_COMPANION; id < FIRST_COMPANION + COMPANION_COUNT; id++)
    if (IsSociable(id)) add(id);
  for (const auto& [id, _] : player.World.Players)
    if (player.World.FindSession(id)) add(id);
}

}  // namespace

const Area FRIENDS([](ServiceTable& services) {
  services.Add<GetFriendsRequest>(&TellFriends);
  services.Add<GetSuggestedFriendsRequest>(&Suggest);
  services.Add<SendFriendRequestByAccountId>(&AskByAccount);
  services.Add<SendFriendRequestByGamerId>(&AskByName);
  services.Add<AcceptFriendRequest>(&Accept);
  services.Add<DeclineFriendRequest>(&Decline);
  services.Add<RemoveFriendRequest>(&RemoveFriend);
});

}  // namespace Backend
