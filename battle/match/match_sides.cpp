#include "battle/match/match_sides.h"

#include <algorithm>

#include "engine/core/contains.h"

namespace Zal {

namespace {

constexpr int32_t NOBODY = -1;

template <class T, class Fits>
int32_t IndexOf(const std::vector<T>& all, Fits fits) {
  const auto found = std::ranges::find_if(all, fits);
  return found == all.end() ? NOBODY : static_cast<int32_t>(found - all.begin());
}

template <class T, class Fits>
Ptr<T> Find(const std::vector<Ptr<T>>& all, Fits fits) {
  const int32_t index = IndexOf(all, fits);
  return index == NOBODY ? nullptr : all[index];
}

template <class Index>
bool HaveOneIndex(const std::vector<int64_t>& ids, Index indexOf) {
  return std::ranges::all_of(ids, [&](int64_t id) { return indexOf(id) == indexOf(ids.front()); });
}

// The first of the players, or none.
template <class Fits>
Ptr<BattlePlayer> FindPlayer(const std::vector<Ptr<BattleTeam>>& teams, Fits fits) {
  for (const auto& team : teams) {
    if (auto player = Find(team->Players, fits)) return player;
  }
  return nullptr;
}

template <class Fits>
Ptr<BattleTeam> FindTeam(const std::vector<Ptr<BattleTeam>>& teams, Fits fits) {
  return Find(teams, [&](const auto& team) { return std::ranges::any_of(team->Players, fits); });
}

auto IsOfAccount(int64_t accountId) {
  return [accountId](const auto& player) { return player->AccountId == accountId; };
}
auto HasSeat(int64_t playerSeatId) {
  return [playerSeatId](const auto& player) { return player->PlayerSeatId == playerSeatId; };
}
auto HasUnit(int32_t unitId) {
  return [unitId](const auto& player) { return player->SpawnedUnitId == unitId; };
}

}  // namespace

// --- Accounts and sides

int32_t MatchSides::GetAccountTeamIndex(int64_t accountId) const {
  return IndexOf(AccountsIdInTheMatch(), [&](const auto& side) { return Engine::Contains(side, accountId); });
}

int32_t MatchSides::GetOpponentTeamIndex() const {
  return IndexOf(AccountsIdInTheMatch(),
                 [&](const auto& side) { return !Engine::Contains(side, MyAccountId); });
}

std::vector<int64_t> MatchSides::GetTeam(int32_t teamIndex) const {
  const bool exists = teamIndex >= 0 && teamIndex < static_cast<int32_t>(AccountsIdInTheMatch().size());
  return exists ? AccountsIdInTheMatch()[teamIndex] : std::vector<int64_t>();
}

std::vector<int64_t> MatchSides::GetTeamSeats(int32_t teamIndex) const {
  int64_t seat = 0;
  for (int32_t earlier = 0; earlier < teamIndex; ++earlier) seat += std::ssize(GetTeam(earlier));
  std::vector<int64_t> seats;
  for (size_t count = GetTeam(teamIndex).size(); count > 0; --count) seats.push_back(seat++);
  return seats;
}

int64_t MatchSides::GetFirstOpponentAccountId() const {
  const auto opponents = GetTeam(GetOpponentTeamIndex());
  return opponents.empty() ? 0 : opponents.front();
}

bool MatchSides::AreInSameTeam(const std::vector<int64_t>& accountIds) const {
  return HaveOneIndex(accountIds, [this](int64_t id) { return GetAccountTeamIndex(id); });
}

bool MatchSides::HasManySeats(int64_t accountId) const {
  return std::ranges::any_of(AccountsIdInTheMatch(),
                             [&](const auto& side) { return std::ranges::count(side, accountId) >= 2; });
}

// --- The players as the server describes them

Ptr<MatchPlayer> MatchSides::GetMatchPlayerFromSeat(int64_t playerSeatId) const {
  for (const auto& team : _data.MatchTeams) {
    const auto isOnSeat = [&](const auto& player) { return player->SeatId == playerSeatId; };
    if (auto player = Find(team->Players, isOnSeat)) return player;
  }
  return nullptr;
}

Ptr<MatchPlayer> MatchSides::GetMyPlayer() const {
  if (!_data.MatchTeams.empty()) _myPlayer = _data.GetMyPlayer();
  return _myPlayer;
}

std::vector<Ptr<Creature>> MatchSides::GetPlayerDeck(int64_t accountId) const {
  const auto player = GetMatchPlayer(accountId);
  return player ? player->Deck : std::vector<Ptr<Creature>>();
}

bool MatchSides::IsMySeat(int64_t playerSeatId) const {
  const auto player = GetMatchPlayerFromSeat(playerSeatId);
  return player && player->AccountId == MyAccountId;
}

int32_t MatchSides::GetPlayerSeatTeamIndex(int64_t playerSeatId) const {
  return IndexOf(_data.MatchTeams, [&](const auto& team) {
    return std::ranges::any_of(team->Players,
                               [&](const auto& player) { return player->SeatId == playerSeatId; });
  });
}

bool MatchSides::AreSeatsInSameTeam(const std::vector<int64_t>& playerSeatIds) const {
  return HaveOneIndex(playerSeatIds, [this](int64_t id) { return GetPlayerSeatTeamIndex(id); });
}

int32_t MatchSides::GetMatchPlayerTeamFieldPos(int64_t playerSeatId) const {
  const int32_t team = GetPlayerSeatTeamIndex(playerSeatId);
  if (team == NOBODY) return NOBODY;
  return IndexOf(_data.MatchTeams[team]->Players,
                 [&](const auto& player) { return player->SeatId == playerSeatId; });
}

int32_t MatchSides::GetMatchPlayerLineIndex(int64_t playerSeatId, Line line) const {
  const int32_t position = GetMatchPlayerTeamFieldPos(playerSeatId);
  if (position == NOBODY) return NOBODY;
  return line == Line::Column ? position % 2 : position / 2;
}

// --- The board

Ptr<BattleTeam> MatchSides::GetBattleTeamIncludingAccount(int64_t accountId) const {
  return FindTeam(_teams, IsOfAccount(accountId));
}

Ptr<BattleTeam> MatchSides::GetBattleTeamIncludingUnit(int32_t unitId) const {
  return FindTeam(_teams, HasUnit(unitId));
}

Ptr<BattleTeam> MatchSides::GetBattleTeamIncludingSeat(int64_t playerSeatId) const {
  return FindTeam(_teams, HasSeat(playerSeatId));
}

Ptr<BattleTeam> MatchSides::GetBattleTeamExcluding(int64_t accountId) const {
  return Find(_teams,
              [&](const auto& team) { return std::ranges::none_of(team->Players, IsOfAccount(accountId)); });
}

int32_t MatchSides::GetBattleTeamIndex(int64_t accountId) const {
  return IndexOf(
      _teams, [&](const auto& team) { return std::ranges::any_of(team->Players, IsOfAccount(accountId)); });
}

Ptr<BattlePlayer> MatchSides::GetBattlePlayer(int64_t accountId) const {
  return FindPlayer(_teams, IsOfAccount(accountId));
}

Ptr<BattlePlayer> MatchSides::GetBattlePlayerSeat(int64_t playerSeatId) const {
  return FindPlayer(_teams, HasSeat(playerSeatId));
}

bool MatchSides::IsUnitInMyTeam(int32_t unitId) const {
  const auto team = GetBattleTeamIncludingUnit(unitId);
  return team == GetMyBattleTeam();
}

int64_t MatchSides::GetFirstOpponentSeatId() const {
  const auto team = GetOpponentBattleTeam();
  return team && !team->Players.empty() ? team->Players.front()->PlayerSeatId : NOBODY;
}

bool MatchSides::IsFieldedOpponent(int32_t unitId) const {
  const auto team = GetOpponentBattleTeam();
  return team && std::ranges::any_of(team->Players, HasUnit(unitId));
}

std::vector<int64_t> MatchSides::GetAllPlayerSeatId() const {
  std::vector<int64_t> seats;
  for (const auto& team : _teams) {
    for (const auto& player : team->Players) seats.push_back(player->PlayerSeatId);
  }
  return seats;
}

std::vector<int64_t> MatchSides::GetAllPlayerSeatIdFillingWithEmptyIds(int32_t maxTeamCount) const {
  std::vector<int64_t> seats;
  for (const auto& team : _teams) {
    for (int32_t place = 0; place < maxTeamCount; ++place) {
      const bool isTaken = place < std::ssize(team->Players);
      seats.push_back(isTaken ? team->Players[place]->PlayerSeatId : NOBODY);
    }
  }
  return seats;
}

int32_t MatchSides::GetBattlePlayerCount() const { return static_cast<int32_t>(GetAllPlayerSeatId().size()); }

}  // namespace Zal
