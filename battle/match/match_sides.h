// Who takes part in a match: its accounts, sides, seats and teams. MatchController answers all of this:
//
//   if (MatchController::Instance().IsMySeat(seat)) ...
//
// Each account of a match sits on one seat or more; the seats are numbered from 0 through all sides in order. -1 stands for no
// seat and no side, 0 for no account.
#pragma once
#include "battle/match/battle_team.h"
#include "battle/match/match_datas.h"

namespace Zal {

class MatchSides {
 public:
  using Sides = std::vector<std::vector<int64_t>>;

  int64_t MyAccountId = 0;  // of the player of this client

  // The accounts of each side, once for each seat.
  const Sides& AccountsIdInTheMatch() const { return _data.AccountsIdInTheMatch; }
  int32_t GetAccountTeamIndex(int64_t accountId) const;
  int32_t GetMyTeamIndex() const { return GetAccountTeamIndex(MyAccountId); }
  int32_t GetOpponentTeamIndex() const;
  std::vector<int64_t> GetTeam(int32_t teamIndex) const;
  std::vector<int64_t> GetTeamSeats(int32_t teamIndex) const;
  int64_t GetFirstOpponentAccountId() const;
  bool IsInMyTeam(int64_t accountId) const { return GetMyTeamIndex() == GetAccountTeamIndex(accountId); }
  bool AreInSameTeam(const std::vector<int64_t>& accountIds) const;
  bool HasManySeats(int64_t accountId) const;
  Ptr<MatchAccount> GetMatchAccount(int64_t accountId) const { return _data.GetAccount(accountId); }
  Ptr<MatchPlayer> GetMatchPlayer(int64_t accountId) const { return _data.GetPlayer(accountId); }
  Ptr<MatchPlayer> GetMatchPlayerFromSeat(int64_t playerSeatId) const;
  // Also after the match has been reset, until the player leaves the battle.
  Ptr<MatchPlayer> GetMyPlayer() const;
  std::vector<Ptr<Creature>> GetPlayerDeck(int64_t accountId) const;
  bool IsMySeat(int64_t playerSeatId) const;
  int32_t GetPlayerSeatTeamIndex(int64_t playerSeatId) const;
  bool IsSeatInMyTeam(int64_t playerSeatId) const {
    return GetMyTeamIndex() == GetPlayerSeatTeamIndex(playerSeatId);
  }
  bool AreSeatsInSameTeam(const std::vector<int64_t>& playerSeatIds) const;
  // The seat's place in its team: the first two stand in front.
  int32_t GetMatchPlayerTeamFieldPos(int64_t playerSeatId) const;
  enum class Line { Row = 1, Column = 2 };
  int32_t GetMatchPlayerLineIndex(int64_t playerSeatId, Line line) const;

  // --- The board: its teams are the sides of the match
  const std::vector<Ptr<BattleTeam>>& Teams() const { return _teams; }
  Ptr<BattleTeam> GetBattleTeamIncludingAccount(int64_t accountId) const;
  Ptr<BattleTeam> GetBattleTeamIncludingUnit(int32_t unitId) const;
  Ptr<BattleTeam> GetBattleTeamIncludingSeat(int64_t playerSeatId) const;
  Ptr<BattleTeam> GetBattleTeamExcluding(int64_t accountId) const;
  Ptr<BattleTeam> GetMyBattleTeam() const { return GetBattleTeamIncludingAccount(MyAccountId); }
  Ptr<BattleTeam> GetOpponentBattleTeam() const { return GetBattleTeamExcluding(MyAccountId); }
  int32_t GetBattleTeamIndex(int64_t accountId) const;
  int32_t GetMyBattleTeamIndex() const { return GetBattleTeamIndex(MyAccountId); }
  Ptr<BattlePlayer> GetBattlePlayer(int64_t accountId) const;
  Ptr<BattlePlayer> GetBattlePlayerSeat(int64_t playerSeatId) const;
  Ptr<BattlePlayer> GetMyBattlePlayer() const { return GetBattlePlayer(MyAccountId); }
  Ptr<BattlePlayer> GetFirstBattlePlayerOpponent() const {
    return GetBattlePlayer(GetFirstOpponentAccountId());
  }
  bool IsUnitInMyTeam(int32_t unitId) const;
  int64_t GetFirstOpponentSeatId() const;
  bool IsFieldedOpponent(int32_t unitId) const;
  std::vector<int64_t> GetAllPlayerSeatId() const;
  // So many seats for each team, with -1 for those that are missing.
  std::vector<int64_t> GetAllPlayerSeatIdFillingWithEmptyIds(int32_t maxTeamCount) const;
  int32_t GetBattlePlayerCount() const;

 protected:
  ~MatchSides() = default;

  MatchDatas _data;
  std::vector<Ptr<BattleTeam>> _teams;
  mutable Ptr<MatchPlayer> _myPlayer;  // the last one that there was
};

}  // namespace Zal
