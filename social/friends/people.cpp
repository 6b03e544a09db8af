#include "social/friends/people.h"

#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "social/alliance/guild_name.h"
#include "social/friendships/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "social/presence/presence_controller.h"
#include "social/profiles/public_profiles.h"

namespace Zal {

namespace {

std::vector<int64_t> AccountsOf(const std::vector<Person>& people) {
  std::vector<int64_t> accounts;
  for (const Person& person : people) accounts.push_back(person.Account);
  return accounts;
}

int CompareNames(const std::string& one, const std::string& other) {
  return Orvex::ToLower(one).compare(Orvex::ToLower(other));
}

// Below 0 when the first one comes first.
int64_t Compare(const Person& one, const Person& other, UserSortingType type) {
  if (type == UserSortingType::Trophies && one.Trophies != other.Trophies)
    return other.Trophies - one.Trophies;
  if (type == UserSortingType::AllianceName && one.Alliance != other.Alliance) {
    if (one.Alliance.empty() || other.Alliance.empty()) return one.Alliance.empty() ? 1 : -1;
    return CompareNames(one.Alliance, other.Alliance);
  }
  return CompareNames(one.Gamer.GamerId, other.Gamer.GamerId);
}

bool IsThere(const Person& person) {
  return person.IsOwn() ||
         PresenceController::Instance().GetStatus(person.Account) != PresenceStatus::Offline;
}

}  // namespace

bool Person::IsOwn() const { return Account == RunningGame::Current().AccountId(); }

Engine::Task<People> People::Fetch() {
  using Status = FriendProvider::FriendshipStatus;
  using Kind = enum Person::Kind;
  const FriendProvider& friends = FriendProvider::Instance();
  People people;
  // The lists come one after the other: who has just moved may stand in two.
  const auto add = [&people](Kind kind, const std::vector<int64_t>& accounts) {
    for (const int64_t account : accounts)
      if (!Engine::Contains(people._all, account, &Person::Account))
        people._all.push_back({.Kind = kind, .Account = account});
  };
  add(Kind::Asks, friends.GetAccountIds(Status::ReceivedPending));
  add(Kind::Friend, friends.GetAccountIds(Status::Confirmed));
  if (!people._all.empty() && people._all.back().Kind == Kind::Friend)
    add(Kind::Friend, {RunningGame::Current().AccountId()});
  add(Kind::Asked, friends.GetAccountIds(Status::SentPending));
  add(Kind::Near, friends.Suggested());
  GamerInfos infos = co_await GamerIdProvider::Instance().GetGamerIds(AccountsOf(people._all));
  for (size_t i = 0; i < people._all.size(); i++) {
    Person& person = people._all[i];
    person.Gamer = infos[person.Account];
    people._names.Add(person.Gamer.GamerId, i);
  }
  co_return people;
}

Engine::Task<People> People::FetchDetails(People people) {
  const std::vector<int64_t> accounts = AccountsOf(people._all);
  const auto profilesAsked = PublicProfiles::GetPlayers(accounts);
  const auto scoresAsked = LeaderboardProvider::GetScores(accounts);
  const PublicProfiles::ById profiles = co_await profilesAsked;
  const auto scores = co_await scoresAsked;
  for (Person& person : people._all) {
    const auto profile = profiles.find(person.Account);
    if (profile != profiles.end() && profile->second.GuildId != 0)
      person.Alliance = GuildName(profile->second.GuildAlias);
    const auto score = scores.find(person.Account);
    if (score != scores.end()) person.Trophies = score->second;
  }
  co_return people;
}

std::vector<People::Section> People::Arrange(const PeopleOrder& order, const std::string& search) const {
  std::vector<Section> sections;
  const std::vector<size_t> found = _names.Find(search);
  for (size_t i = 0; i < _all.size(); i++) {
    const Person& person = _all[i];
    if (sections.empty() || sections.back().Kind != person.Kind) sections.push_back({.Kind = person.Kind});
    if (!person.IsOwn()) {
      sections.back().Count++;
      sections.back().Online += IsThere(person);
    }
    if (search.empty() || std::ranges::binary_search(found, i)) sections.back().Shown.push_back(&person);
  }
  for (Section& section : sections) {
    std::ranges::stable_sort(section.Shown, [&order](const Person* one, const Person* other) {
      if (IsThere(*one) != IsThere(*other)) return IsThere(*one);
      return Compare(*one, *other, order.Type) * static_cast<int64_t>(order.Direction) < 0;
    });
  }
  return sections;
}

}  // namespace Zal
