// What a tournament gives: medals after each match, and prizes at its end. Those of live events
// (data/records/events/tournament_data_object.h) are the same, with rewards of their own.
#pragma once
#include "data/records/resources/reward_data.h"

namespace Zal {

// --- Medals after each match

struct TournamentRewardsEndMatch : Record {
  int32_t MinMedals = 0;  // from which the entry counts
  int32_t MedalWon = 0;
  int32_t MedalLost = 0;
  int32_t MedalStepPerBonusPoint = 10;  // the difference between the players that is worth one more medal
  int32_t MaxBonusPoint = 0;

  virtual Ptr<IRewardItem> GetTopBarReward() const = 0;  // a currency

  void Describe(Fields& fields) override;
};

struct ITournamentRewardsEndMatchList {
  virtual ~ITournamentRewardsEndMatchList() = default;
  virtual std::vector<Ptr<TournamentRewardsEndMatch>> GetRewardsEndMatch() const = 0;
};

struct TournamentRewardsEndMatchData : TournamentRewardsEndMatch {
  Ptr<RewardItem> TopBarReward;

  Ptr<IRewardItem> GetTopBarReward() const override { return TopBarReward; }

  void Describe(Fields& fields) override;
};

struct TournamentRewardsEndMatchList : Record, ITournamentRewardsEndMatchList {
  std::vector<Ptr<TournamentRewardsEndMatchData>> RewardsEndMatch;

  std::vector<Ptr<TournamentRewardsEndMatch>> GetRewardsEndMatch() const override {
    return {RewardsEndMatch.begin(), RewardsEndMatch.end()};
  }

  void Describe(Fields& fields) override;
};
using TournamentRewardsEndMatchDataWrapper = AuthoredObjectWrapper<TournamentRewardsEndMatchList>;

// --- Prizes at its end

struct PrizeBracket : Record {
  int64_t Position = 0;  // the worst rank that qualifies; 0 for any
  int64_t Score = 0;     // the lowest score that does
  std::string BracketLocId;

  virtual std::vector<Ptr<IRewardItem>> GetRewards() const = 0;
  bool IsPlayerInBracket(int64_t rank, int64_t score) const;
  bool IsPositionDefined() const { return Position != 0; }

  void Describe(Fields& fields) override;
};

struct IPrizeBracketList {
  virtual ~IPrizeBracketList() = default;
  // The best one first.
  virtual std::vector<Ptr<PrizeBracket>> GetPrizeBrackets() const = 0;
  // Those of the first bracket that the player is in.
  std::vector<Ptr<IRewardItem>> GetRewards(int64_t rank, int64_t score) const;
  // The place of that bracket in the list; -1 for none, and for players without a rank.
  int32_t GetPlayerRewardTier(int64_t rank, int64_t score) const;
};

struct PrizeBracketData : PrizeBracket {
  std::vector<Ptr<RewardItem>> Rewards;

  std::vector<Ptr<IRewardItem>> GetRewards() const override { return {Rewards.begin(), Rewards.end()}; }
  Ptr<PrizeBracketData> Clone() const;

  void Describe(Fields& fields) override;
};

struct PrizeBracketList : Record, IPrizeBracketList {
  std::vector<Ptr<PrizeBracketData>> PrizeBrackets;

  std::vector<Ptr<PrizeBracket>> GetPrizeBrackets() const override {
    return {PrizeBrackets.begin(), PrizeBrackets.end()};
  }
  Ptr<PrizeBracketList> Clone() const;

  void Describe(Fields& fields) override;
};
using PrizeBracketListWrapper = AuthoredObjectWrapper<PrizeBracketList>;

}  // namespace Zal
