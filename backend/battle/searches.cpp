#include "backend/battle/searches.h"

#include <algorithm>

#include "commands/battle/matchmaking_messages.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;
using OrvexNet::MatchmakingAdditionalMatch;

namespace {

struct Search {
  int64_t Account = 0;
  MatchmakingMakeRequest Wanted;
  Engine::WeakPtr<Session> Aside;
};
struct Searches {
  std::map<int64_t, Search> ByAccount;
};

int64_t SizeOf(const MatchmakingMakeRequest& wanted) {
  constexpr int64_t FEWEST = MatchmakingMakeRequest::FEWEST_PLAYERS;
  return std::clamp(wanted.MatchSize.value_or(FEWEST), FEWEST, MatchmakingMakeRequest::MOST_PLAYERS);
}

bool Accepts(const Search& one, const Search& other) {
  const MatchmakingMakeRequest& wanted = one.Wanted;
  const int64_t points = other.Wanted.MatchPointsSelf;
  return wanted.PoolId == other.Wanted.PoolId && SizeOf(wanted) == SizeOf(other.Wanted) &&
         points >= wanted.MatchPointsLow && points <= wanted.MatchPointsHigh &&
         !Engine::Contains(wanted.ExcludedIds, other.Account);
}

void Tell(World& world, const Search& search, const std::vector<MatchmakingAdditionalMatch>& others) {
  MatchmakingAnswerReceived found;
  found.MatchPointsSelf = search.Wanted.MatchPointsSelf;
  found.AccountIdOther = others.front().AccountId;
  found.MatchPointsOther = others.front().MatchPoints;
  found.AdditionalMatches = {others.begin() + 1, others.end()};
  found.PoolId = search.Wanted.PoolId;
  if (const auto aside = search.Aside.Lock()) return aside->Push(found);
  if (const auto player = world.FindAccount(search.Account)) player->Push(found);
}

// Everybody with whom he could fight now, himself the first; fewer than a match needs when they aren't there yet.
std::vector<Search> FindMatch(World& world, const Search& own) {
  std::vector<Search> match{own};
  for (const auto& [account, search] : world.Live<Searches>().ByAccount) {
    if (std::ssize(match) == SizeOf(own.Wanted)) break;
    const auto fits = [&search](const Search& member) {
      return member.Account != search.Account && Accepts(member, search) && Accepts(search, member);
    };
    if (world.FindSession(account) && std::ranges::all_of(match, fits)) match.push_back(search);
  }
  return match;
}

void TellAll(World& world, const std::vector<Search>& match) {
  for (const Search& member : match) {
    std::vector<MatchmakingAdditionalMatch> others;
    for (const Search& other : match)
      if (other.Account != member.Account) others.push_back({other.Account, other.Wanted.MatchPointsSelf});
    world.Live<Searches>().ByAccount.erase(member.Account);
    Tell(world, member, others);
  }
}

bool IsForBrawl(const Search& search) { return search.Wanted.PoolId.starts_with("brawl"); }

// So that one person can play a brawl, the computer comes when nobody else does, also to who has begun anew meanwhile. In other
// modes players ask for it.
void SendComputerLater(World& world, int64_t account) {
  world.Clock.After(Orvex::TimeSpan::FromSeconds(4), [&world, account] {
    const auto& searches = world.Live<Searches>().ByAccount;
    const auto own = searches.find(account);
    if (own != searches.end() && IsForBrawl(own->second)) AnswerSearch(world, account, COMPUTER_BRAWLER);
  });
}

}  // namespace

void BeginSearch(World& world, const Account& player, const MatchmakingMakeRequest& wanted,
                 const Engine::Ptr<Session>& aside) {
  const Search own{player.Id, wanted, aside};
  const std::vector<Search> match = FindMatch(world, own);
  if (std::ssize(match) == SizeOf(wanted)) return TellAll(world, match);
  const bool isNew = world.Live<Searches>().ByAccount.insert_or_assign(player.Id, own).second;
  if (isNew && IsForBrawl(own)) SendComputerLater(world, player.Id);
}

void EndSearch(World& world, int64_t account, const Session* aside) {
  auto& searches = world.Live<Searches>().ByAccount;
  const auto own = searches.find(account);
  if (own != searches.end() && own->second.Aside.Lock().Get() == aside) searches.erase(own);
}

void AnswerSearch(World& world, int64_t account, int64_t opponent) {
  auto& searches = world.Live<Searches>().ByAccount;
  const auto own = searches.find(account);
  if (own == searches.end()) return;
  const Search search = own->second;
  searches.erase(own);
  Tell(world, search, {{opponent, search.Wanted.MatchPointsSelf}});
}

}  // namespace Backend
