// The running match as the server described it: its times, its teams, its accounts.
#pragma once
#include "battle/model/match_data.h"

namespace Zal {

class MatchDatas {
 public:
  // Times are in milliseconds of server time.
  int64_t CreationTime = 0;
  int64_t StartTime = 0;  // 0 until the match has started
  int64_t EndTime = 0;
  uint32_t FrameLength = 0;  // in milliseconds
  uint32_t FrameNumber = 0;
  int64_t PlayerTurnId = 0;  // nobody sets it: all choose at the same time
  std::string MatchId;
  std::string MatchLoopUUID;  // the server's loop to which the match belongs
  int64_t MatchOwnerId = 0;
  std::vector<Ptr<MatchTeam>> MatchTeams;
  std::vector<Ptr<MatchAccount>> MatchAccounts;  // kept for the screens after the match
  // The accounts of each side, once for each seat.
  std::vector<std::vector<int64_t>> AccountsIdInTheMatch;

  void Reset();
  bool IsMatchStarted() const { return StartTime != 0; }

  // None for an account or a team that isn't there.
  Ptr<MatchAccount> GetAccount(int64_t accountId) const;
  Ptr<MatchPlayer> GetPlayer(int64_t accountId) const;
  std::vector<std::vector<int64_t>> GetAllAccountId() const;
  Ptr<MatchTeam> GetMyTeam() const;
  Ptr<MatchPlayer> GetMyPlayer() const;
  Ptr<MatchTeam> GetFirstOpponentTeam() const;
  Ptr<MatchPlayer> GetFirstOpponent() const;
  bool IsFirstOpponentAIOnly() const;
};

}  // namespace Zal
