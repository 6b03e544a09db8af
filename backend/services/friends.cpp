// Friends: players who have asked one another, or who were asked and agreed. Both know the same of it.
#include "net/services/friends.h"

#include <algorithm>

#include "backend/accounts/deletion.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/deeds.h"
#include "backend/framework/login.h"
#include "backend/framework/service_table.h"
#include "backend/framework/session.h"
#include "backend/messages/notify.h"
#include "backend/messages/reliable_messages.h"
#include "backend/names/gamer_name.h"
#include "backend/player/friendships.h"
#include "base/support/guid.h"
#include "base/values/units_of_time.h"
#include "commands/social/friend_messages.h"
#include "commands/social/notification_provider.h"
#include "engine/core/contains.h"
#include "net/services/alliance_membership.h"

namespace Backend {

using namespace OrvexNet;
using Status = FriendEntry::FriendshipStatus;
using Source = FriendEntry::FriendshipSource;

namespace {

constexpr size_t MOST = FriendEntry::MOST, MOST_SUGGESTED = 30;

// Whom the player has fought against, the latest first.
struct RecentOpponents {
  static constexpr const char* KIND = "recent_opponents";
  void Describe(Engine::Fields& fields) { fields("accounts", Accounts); }
  std::vector<int64_t> Accounts;
};

// What stands at the end of the link that a player gives away. It stays the same, so that older links go on working.
struct FriendToken {
  static constexpr const char* KIND = "friend_token";
  void Describe(Engine::Fields& fields) { fields("token", Token); }
  std::string Token;
};
struct FriendTokenOwner {
  static constexpr const char* KIND = "friend_token_owner";
  void Describe(Engine::Fields& fields) { fields("account", Account); }
  int64_t Account = 0;
};

// Two of the companions are glad of everybody who asks.
constexpr bool IsSociable(int64_t account) {
  return account == FIRST_COMPANION || account == FIRST_COMPANION + 1;
}

// None for nobody.
Engine::Ptr<Account> FindOther(const Account& player, int64_t id) {
  return id == player.Id ? nullptr : FindPerson(player.World, id);
}

// --- Making friends

// Who was asked agrees, and who has asked hears of it.
void Befriend(Account& asked, Account& asker, Source source = Source::InGame) {
  const int64_t now = asked.World.Clock.Time();
  asked.Get<Friendships>().Set(asker.Id, Status::Confirmed, now, source);
  asker.Get<Friendships>().Set(asked.Id, Status::Confirmed, now, source);
  Zal::FriendRequestAccepted news;
  news.AccountIdInvited = std::to_string(asked.Id);
  news.Timestamp = std::to_string(now);
  Ring(asker, Zal::SocialNotification::Of(news),
       {"", "IDS_FRIENDS_NEWS_ACCEPTED", {GamerInfoOf(asked).GamerId}});
}

// The other companions think about it for so long. What the server's end has kept them from, they do when the player
// looks at his friends.
constexpr int64_t THINKING = 2 * Orvex::MS_PER_MINUTE;
void AnswerAsCompanions(Account& player) {
  const int64_t now = player.World.Clock.Time();
  for (const Friendship& asked : std::vector(player.Get<Friendships>().All)) {
    const bool isDue =
        asked.Kind == static_cast<int32_t>(Status::SentPending) && now >= asked.Since + THINKING;
    if (!isDue || !IsCompanion(asked.Account)) continue;
    if (const auto companion = FindOther(player, asked.Account)) Befriend(*companion, player);
  }
}
void LetThemThink(World& world, int64_t account) {
  world.Clock.After(Orvex::TimeSpan::FromMilliseconds(THINKING), [&world, account] {
    if (const auto player = world.FindAccount(account)) AnswerAsCompanions(*player);
  });
}

std::optional<FriendRequestFailure> Ask(Account& player, int64_t id) {
  const auto other = FindOther(player, id);
  if (!other) return FriendRequestFailure::Failed;
  Friendships& own = player.Get<Friendships>();
  Friendships& his = other->Get<Friendships>();
  for (Friendships* const known : {&own, &his}) known->ForgetOldRequests(player.World.Clock.Time());
  if (own.Has(id, Status::ReceivedPending)) return Befriend(player, *other), std::nullopt;
  if (own.Knows(id)) return std::nullopt;
  if (!his.MayBeAskedBy(player.Id)) return FriendRequestFailure::OtherPlayerDecline;
  const auto asked =
      std::ranges::count(own.All, static_cast<int32_t>(Status::SentPending), &Friendship::Kind);
  if (own.All.size() >= MOST || size_t(asked) >= FriendEntry::MOST_ASKED)
    return FriendRequestFailure::CallerLimit;
  if (his.All.size() >= MOST && !IsCompanion(id)) return FriendRequestFailure::OtherPlayerLimit;
  const int64_t now = player.World.Clock.Time();
  own.Set(id, Status::SentPending, now, Source::InGame);
  his.Set(player.Id, Status::ReceivedPending, now, Source::InGame);
  if (IsSociable(id)) return Befriend(*other, player), std::nullopt;
  if (IsCompanion(id)) return LetThemThink(player.World, player.Id), std::nullopt;
  Zal::FriendRequestReceived news;
  news.AccountIdSender = std::to_string(player.Id);
  news.Timestamp = std::to_string(now);
  Ring(*other, Zal::SocialNotification::Of(news),
       {"", "IDS_FRIENDS_NEWS_ASKS", {GamerInfoOf(player).GamerId}});
  return std::nullopt;
}

// Children ask whom they know by name; those whom they only meet ask them.
void AskByAccount(Account& player, const SendFriendRequestByAccountIdBody& body,
                  SendFriendRequestByAccountIdResponse& answer) {
  if (body.AccountIds.size() > SendFriendRequestByAccountIdBody::MOST)
    throw Engine::FormatError("Too many are asked at once.");
  for (const int64_t id : body.AccountIds) {
    const bool mayAsk = !IsChild(player) || player.Get<Friendships>().Has(id, Status::ReceivedPending);
    answer.FriendRequests.push_back({id, mayAsk ? Ask(player, id) : FriendRequestFailure::Failed});
  }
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
  player.Get<Friendships>().ForgetOldRequests(player.World.Clock.Time());
  if (other && player.Get<Friendships>().Has(body.AccountId, Status::ReceivedPending))
    return Befriend(player, *other);
  if (player.Get<Friendships>().Has(body.AccountId, Status::Confirmed)) return;  // he asks again
  answer.Failure = AcceptFriendRequestResponse::FailureReason::NoRequestExist;
}

// --- By a link, or because they know each other elsewhere

void TellLink(Account& player, const NoBody&, FriendLinkResponse& answer) {
  std::string& token = player.Get<FriendToken>().Token;
  if (token.empty()) {
    token = Orvex::Guid::NewGuid().ToText();
    player.World.States.Get<FriendTokenOwner>(token).Account = player.Id;
  }
  answer.Link = Orvex::Format("ourgame://friends/{0}/{1}", DynamicLink::BECOME_FRIENDS, token);
}

// Who gives his link away has agreed already.
std::optional<FriendRequestFailure> BefriendBy(Account& player, Account& other, Source source) {
  Friendships& own = player.Get<Friendships>();
  if (own.Has(other.Id, Status::Confirmed)) return std::nullopt;
  if (!own.Knows(other.Id) && own.All.size() >= MOST) return FriendRequestFailure::CallerLimit;
  const Friendships& his = other.Get<Friendships>();
  if (!his.Knows(player.Id) && his.All.size() >= MOST && !IsCompanion(other.Id))
    return FriendRequestFailure::OtherPlayerLimit;
  return Befriend(player, other, source), std::nullopt;
}

void AskByToken(Account& player, const SendFriendRequestByTokenBody& body,
                SendFriendRequestByTokenResponse& answer) {
  if (body.Tokens.size() > SendFriendRequestByAccountIdBody::MOST)
    throw Engine::FormatError("Too many links are opened at once.");
  for (const std::string& token : body.Tokens) {
    const auto* const owner = player.World.States.Find<FriendTokenOwner>(token);
    const int64_t id = owner ? owner->Account : 0;
    const auto other = FindOther(player, id);
    answer.FriendRequests.push_back(
        {id, other ? BefriendBy(player, *other, Source::InGame) : FriendRequestFailure::Failed});
  }
}

// Two of the companions are in the outside network, as the device says, too.
void Import(Account& player, const ImportFriendsFromFacebookBody& body,
            ImportFriendsFromFacebookResponse& answer) {
  if (body.FacebookIds.size() > ImportFriendsFromFacebookBody::MOST)
    throw Engine::FormatError("Too many friends are brought at once.");
  if (IsChild(player)) {
    answer.Failure = ImportFriendsFromFacebookResponse::FailureReason::ServiceUnavailable;
    return;
  }
  for (const std::string& outsideId : body.FacebookIds) {
    const auto id = FindByOutsideId(outsideId);
    const auto other = id ? FindOther(player, *id) : nullptr;
    if (other && BefriendBy(player, *other, Source::Facebook) == FriendRequestFailure::CallerLimit)
      answer.Failure = ImportFriendsFromFacebookResponse::FailureReason::CallerLimit;
  }
}

// --- And parting from them

void Part(Account& player, int64_t id) {
  player.Get<Friendships>().Remove(id);
  const auto other = FindOther(player, id);
  if (!other) return;
  other->Get<Friendships>().Remove(player.Id);
  Zal::FriendshipEnded news;
  news.AccountId = std::to_string(player.Id);
  Notify(*other, news);
}

void Decline(Account& player, const FriendBody& body, DeclineFriendRequestResponse&) {
  if (!player.Get<Friendships>().Has(body.AccountId, Status::ReceivedPending)) return;
  player.Get<Friendships>().Decline(body.AccountId);
  Part(player, body.AccountId);
}

void RemoveFriend(Account& player, const FriendBody& body, RemoveFriendResponse& answer) {
  if (player.Get<Friendships>().Has(body.AccountId, Status::Confirmed)) return Part(player, body.AccountId);
  answer.Failure = RemoveFriendResponse::FailureReason::PlayersNotFriends;
}

// --- What the player sees

void TellFriends(Account& player, const NoBody&, GetFriendsResponse& answer) {
  AnswerAsCompanions(player);
  player.Get<Friendships>().ForgetOldRequests(player.World.Clock.Time());
  for (const Friendship& known : player.Get<Friendships>().All)
    answer.List.push_back(
        {known.Account, static_cast<Status>(known.Kind), static_cast<Source>(known.Source), known.Since});
}

void KeepOpponent(Account& player, const FriendBody& body, AddSuggestedFriendResponse&) {
  if (!FindOther(player, body.AccountId)) return;
  std::vector<int64_t>& accounts = player.Get<RecentOpponents>().Accounts;
  std::erase(accounts, body.AccountId);
  accounts.insert(accounts.begin(), body.AccountId);
  if (accounts.size() > MOST_SUGGESTED) accounts.pop_back();
}

// Whom he has fought against, then who is there, unless they are his friends already. The sociable companions always are
// there.
void Suggest(Account& player, const NoBody&, GetSuggestedFriendsResponse& answer) {
  const Friendships& own = player.Get<Friendships>();
  const auto add = [&](int64_t id) {
    if (id == player.Id || own.Knows(id) || answer.List.size() >= MOST_SUGGESTED) return;
    if (!Engine::Contains(answer.List, id, &SuggestedFriendEntry::AccountId)) answer.List.push_back({id});
  };
  for (const int64_t id : player.Get<RecentOpponents>().Accounts) add(id);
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
  services.Add<AddSuggestedFriendRequest>(&KeepOpponent);
  services.Add<GetFriendLink>(&TellLink);
  services.Add<SendFriendRequestByToken>(&AskByToken);
  services.Add<ImportFriendsFromFacebookRequest>(&Import);
  services.Add<AcceptFriendRequest>(&Accept);
  services.Add<DeclineFriendRequest>(&Decline);
  services.Add<RemoveFriendRequest>(&RemoveFriend);
});

const Area LOST_FRIENDS([](Deeds& deeds) {
  deeds.On<AccountDeleted>([](Account& player, const AccountDeleted&) {
    for (const Friendship& known : std::vector(player.Get<Friendships>().All)) Part(player, known.Account);
    const FriendToken& own = player.Get<FriendToken>();
    if (!own.Token.empty()) player.World.States.Remove<FriendTokenOwner>(own.Token);
  });
});

}  // namespace Backend
