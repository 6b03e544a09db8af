// What a tournament gives: medals after each match, and prizes at its end. Authored tournaments and those of
// live events answer the same interfaces.
#pragma once
#include "data/records/resources/reward_data.h"

namespace Zal {

struct ITournamentRewardsEndMatch {
  virtual ~ITournamentRewardsEndMatch() = default;
  virtual int32_t GetMinMedals() const = 0;
  virtual int32_t GetMedalWon() const = 0;
  virtual int32_t GetMedalLost() const = 0;
  virtual int32_t GetMedalStepPerBonusPoint() const = 0;
  virtual int32_t GetMaxBonusPoint() const = 0;
  virtual Ptr<IRewardItem> GetTopBarReward() const = 0;
};

struct ITournamentRewardsEndMatchList {
  virtual ~ITournamentRewardsEndMatchList() = default;
  virtual std::vector<Ptr<ITournamentRewardsEndMatch>> GetRewardsEndMatch() const = 0;
};

struct TournamentRewardsEndMatchData : Record, ITournamentRewardsEndMatch {
  int32_t MinMedals = 0;  // from which the entry counts
  int32_t MedalWon = 0;
  int32_t MedalLost = 0;
  int32_t MedalStepPerBonusPoint = 10;  // the difference between the players that is worth one more medal
  int32_t MaxBonusPoint = 0;
  Ptr<RewardItem> TopBarReward;  // a currency

  int32_t GetMinMedals() const override { return MinMedals; }
  int32_t GetMedalWon() const override { return MedalWon; }
  int32_t GetMedalLost() const override { return MedalLost; }
  int32_t GetMedalStepPerBonusPoint() const override { return MedalStepPerBonusPoint; }
  int32_t GetMaxBonusPoint() const override { return MaxBonusPoint; }
  Ptr<IRewardItem> GetTopBarReward() const override { return TopBarReward; }

  void Describe(Fields& fields) override;
};

struct TournamentRewardsEndMatchList : Record, ITournamentRewardsEndMatchList {
  std::vector<Ptr<TournamentRewardsEndMatchData>> RewardsEndMatch;

  std::vector<Ptr<ITournamentRewardsEndMatch>> GetRewardsEndMatch() const override {
    return {RewardsEndMatch.begin(), RewardsEndMatch.end()};
  }

  void Describe(Fields& fields) override;
};
using TournamentRewardsEndMatchDataWrapper = AuthoredObjectWrapper<TournamentRewardsEndMatchList>;

struct IPrizeBracket {
  virtual ~IPrizeBracket() = default;
  virtual int32_t GetPosition() const = 0;  // the worst rank that qualifies; 0 for any
  virtual int32_t GetScore() const = 0;     // the lowest score that does
  virtual std::string GetBracketLocId() const = 0;
  virtual std::vector<Ptr<IRewardItem>> GetRewards() const = 0;
  bool IsPlayerInBracket(int64_t rank, int64_t score) const;
  bool IsPositionDefined() const { return GetPosition() != 0; }
};

struct IPrizeBracketList {
  virtual ~IPrizeBracketList() = default;
  virtual std::vector<Ptr<IPrizeBracket>> GetPrizeBrackets() const = 0;
  // Those of the first bracket that the player is in.
  std::vector<Ptr<IRewardItem>> GetRewards(int64_t rank, int64_t score) const;
  // The place of that bracket in the list; -1 for none, and for players without a rank.
  int32_t GetPlayerRewardTier(int64_t rank, int64_t score) const;
};

struct PrizeBracketData : Record, IPrizeBracket {
  int64_t Position = 0;
  int64_t Score = 0;
  std::string BracketLocId;
  std::vector<Ptr<RewardItem>> Rewards;

  int32_t GetPosition() const override { return static_cast<int32_t>(Position); }
  int32_t GetScore() const override { return static_cast<int32_t>(Score); }
  std::string GetBracketLocId() const override { return BracketLocId; }
  std::vector<Ptr<IRewardItem>> GetRewards() const override { return {Rewards.begin(), Rewards.end()}; }
  Ptr<PrizeBracketData> Clone() const;

  void Describe(Fields& fields) override;
};

struct PrizeBracketList : Record, IPrizeBracketList {
  std::vector<Ptr<PrizeBracketData>> PrizeBrackets;  // the best one first

  std::vector<Ptr<IPrizeBracket>> GetPrizeBrackets() const override {
    return {PrizeBrackets.begin(), PrizeBrackets.end()};
  }
  Ptr<PrizeBracketList> Clone() const;

  void Describe(Fields& fields) override;
};
using PrizeBracketListWrapper = AuthoredObjectWrapper<PrizeBracketList>;

}  // namespace Zal
