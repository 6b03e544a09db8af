// A match as the game server describes it to those who join it: its mode, its two sides with their players and
// creatures, the phase that it is in, and every update so far.
//
// Computer opponents have account ids of 0 or below, except companions, who count as humans. An account may sit on
// several seats; the seats are numbered from 0 through all sides.
#pragma once
#include "battle/model/match_phase.h"
#include "battle/model/record.h"

namespace Zal {

class MatchAccount : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  void Read(const GameServerMap& map);

  int64_t AccountId = 0;
  int64_t SequenceId = 0;  // isn't filled: JoinMatch_Response has the numbers
  int64_t Level = 0;
  int64_t Trophies = 0;
  int64_t CurrentPvpSeasonalRank = 0;
  std::string PlayerProfileName;
  std::string PlayerPictureUrl;
  int64_t PlayerGamerIcon = 0;
  int32_t PlayerTitle = 0;
  int64_t PlayerGuildId = 0;
  std::string PlayerGuildAlias;
  int64_t PlayerGuildIconId = 0;

  bool IsHuman() const { return AccountId > 0; }
};

class MatchPlayer : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  void Read(const GameServerMap& map);

  int64_t AccountId = 0;
  int64_t SeatId = 0;
  std::vector<Ptr<Creature>> Deck;
  int64_t Points = 0;

  bool IsHuman() const { return AccountId > 0; }
};

class MatchTeam : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  void Read(const GameServerMap& map);

  std::vector<Ptr<MatchPlayer>> Players;
  int32_t TeamIndex = 0;

  std::vector<int64_t> GetAccountIdList() const;
  std::vector<int64_t> GetPlayerSeatIdList() const;
  // The first seat of an account; none when it doesn't play on this side.
  Ptr<MatchPlayer> GetPlayer(int64_t accountId) const;
  std::vector<Ptr<MatchPlayer>> GetHumanPlayers() const;
  bool IsAIOnly() const { return !HasHuman(); }
  bool HasHuman() const;
  // The player of this client is on this side.
  bool IsMyTeam() const;
};

class MatchData : public Engine::Object {
 public:
  void Describe(Fields& fields) override;

  std::string GameMode;         // such as "pc2"
  std::string BattleTimerMode;  // "dtm" when times count down
  // In milliseconds of server time. The start is 0 until the match has begun.
  int64_t MatchCreationTime = 0;
  int64_t StartTime = 0;
  int64_t EndTime = 0;
  std::vector<Ptr<MatchAccount>> Accounts;
  std::vector<Ptr<MatchTeam>> PlayerTeams;
  std::vector<Ptr<UnitDescriptor>> Units;
  int64_t FrameLength = 0;                     // in milliseconds
  std::vector<Ptr<MatchUpdate>> Match_Update;  // so far
  MatchPhase Phase = MatchPhase::Unknown;

  // What the match is about, as far as its mode has it.
  std::string TournamentEventId;
  std::string CampaignMissionId;
  std::string PveEventId;
  std::string PVEChallengeId;
  std::string RaidId;
  int64_t MatchOwnerId = 0;                                 // the account that opened a raid
  std::vector<Ptr<MatchResultUnit>> PlayerUnitListForRaid;  // whom the members of a raid bring
  int64_t TourBattleNodeIndex = 0;
  std::string BrawlEventId;
  std::string IotNodeGuid;
  std::string IsleGuid;

  std::vector<int64_t> MatchWinnerIds;
  Ptr<GameServerMap> MatchHistoryRaw;

  // The accounts of each side, once for each seat.
  std::vector<std::vector<int64_t>> GetAllAccountId() const;
};

}  // namespace Zal
