#include "battle/match/match_datas.h"

#include <algorithm>

#include "data/framework/running_game.h"

namespace Zal {

namespace {

template <class T, class Fits>
Ptr<T> Find(const std::vector<Ptr<T>>& all, Fits fits) {
  const auto found = std::ranges::find_if(all, fits);
  return found == all.end() ? nullptr : *found;
}

}  // namespace

void MatchDatas::Reset() {
  auto accounts = std::move(MatchAccounts);
  *this = MatchDatas();
  MatchAccounts = std::move(accounts);
}

Ptr<MatchAccount> MatchDatas::GetAccount(int64_t accountId) const {
  return Find(MatchAccounts, [&](const auto& account) { return account->AccountId == accountId; });
}

Ptr<MatchPlayer> MatchDatas::GetPlayer(int64_t accountId) const {
  for (const auto& team : MatchTeams) {
    if (auto player = team->GetPlayer(accountId)) return player;
  }
  return nullptr;
}

std::vector<std::vector<int64_t>> MatchDatas::GetAllAccountId() const {
  std::vector<std::vector<int64_t>> accounts;
  for (const auto& team : MatchTeams) accounts.push_back(team->GetAccountIdList());
  return accounts;
}

Ptr<MatchTeam> MatchDatas::GetMyTeam() const {
  return Find(MatchTeams, [](const auto& team) { return team->IsMyTeam(); });
}

Ptr<MatchPlayer> MatchDatas::GetMyPlayer() const { return GetPlayer(RunningGame::Current().AccountId()); }

Ptr<MatchTeam> MatchDatas::GetFirstOpponentTeam() const {
  return Find(MatchTeams, [](const auto& team) { return !team->IsMyTeam(); });
}

Ptr<MatchPlayer> MatchDatas::GetFirstOpponent() const {
  const auto team = GetFirstOpponentTeam();
  return team && !team->Players.empty() ? team->Players.front() : nullptr;
}

bool MatchDatas::IsFirstOpponentAIOnly() const {
  const auto team = GetFirstOpponentTeam();
  return team && team->IsAIOnly();
}

}  // namespace Zal
