// What a tournament gives and whom its players meet, as the live event itself carries it. Authored tournaments
// (TournamentData) answer the same interfaces.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/battles/tournament_data.h"
#include "data/records/store/cost_object.h"

namespace Zal {

struct QuantityObject : Orvex::GlimraObject, IQuantity {
  Zal::QuantityType QuantityType = Zal::QuantityType::Fixed;
  int32_t Value = 0;
  int32_t Min = 0, Max = 0;
  std::vector<int32_t> QuantityList;  // from player level 1 on

  // The same as a record, which can be added and multiplied.
  Ptr<Quantity> ToQuantity() const;

  Zal::QuantityType GetQuantityType() const override { return QuantityType; }
  void SetDesiredLevel(int32_t level) override { _setLevel = level; }
  int32_t GetValue(int32_t level) const override { return ToQuantity()->GetValue(level); }
  int32_t GetMaxValue() const override { return ToQuantity()->GetMaxValue(); }
  bool IsValid(const std::string& errorPrefix) const;
  void Describe(Fields& fields) override;

 private:
  int32_t _setLevel = 0;
};

struct RewardItemObject : Orvex::GlimraObject, IRewardItem {
  Ptr<QuantityObject> Quantity;
  DataLink<RewardData> Reward;

  Ptr<IQuantity> GetQuantity() const override { return Quantity; }
  Ptr<RewardData> GetReward() const override { return Reward.Get(); }
  void Describe(Fields& fields) override;
};

struct PrizeBracketObject : Orvex::GlimraObject, IPrizeBracket {
  int32_t Position = 0;  // the worst rank that qualifies; 0 for any
  int32_t Score = 0;
  std::string BracketLocId;
  std::vector<Ptr<RewardItemObject>> Rewards;

  int32_t GetPosition() const override { return Position; }
  int32_t GetScore() const override { return Score; }
  std::string GetBracketLocId() const override { return BracketLocId; }
  std::vector<Ptr<IRewardItem>> GetRewards() const override { return {Rewards.begin(), Rewards.end()}; }
  void Describe(Fields& fields) override;
};

struct PriceBracketListObject : Orvex::GlimraObject, IPrizeBracketList {
  std::vector<Ptr<PrizeBracketObject>> PrizeBrackets;  // the best one first

  std::vector<Ptr<IPrizeBracket>> GetPrizeBrackets() const override {
    return {PrizeBrackets.begin(), PrizeBrackets.end()};
  }
  void Describe(Fields& fields) override;
};

struct StartingPointBracketObject : Orvex::GlimraObject, IStartingPointBracket {
  int32_t ArenaLevel = 0;
  int32_t StartingScore = 0;

  int32_t GetArenaLevel() const override { return ArenaLevel; }
  int32_t GetStartingScore() const override { return StartingScore; }
  void Describe(Fields& fields) override;
};

struct TeamGeneratorItemObject : Orvex::GlimraObject, ITeamGeneratorItem {
  int32_t MinTrophies = 0;
  bool IsElite = false;
  DataLink<RarityStaticData> TargetRarity;
  int32_t MinLevel = 1, MaxLevel = 1;
  int32_t MinPrestigeLevel = 0, MaxPrestigeLevel = 0;
  int32_t MaxMilestoneLevel = 0;
  int32_t PercentOfDifferenceInMetascores = 100;
  int32_t AEPMin = 0, AEPMax = 0;

  int32_t GetMinTrophies() const override { return MinTrophies; }
  Ptr<RarityStaticData> GetTargetRarity() const override { return TargetRarity.Get(); }
  int32_t GetMinLevel() const override { return MinLevel; }
  int32_t GetMaxLevel() const override { return MaxLevel; }
  float GetPercentOfDifferenceInMetascores() const override {
    return static_cast<float>(PercentOfDifferenceInMetascores) / 100;
  }
  int32_t GetAEPMin() const override { return AEPMin; }
  int32_t GetAEPMax() const override { return AEPMax; }
  bool IsValid(const std::string& errorPrefix) const;
  void Describe(Fields& fields) override;
};

struct TeamGeneratorStaticObject : Orvex::GlimraObject, ITeamGeneratorStatic {
  std::vector<Ptr<TeamGeneratorItemObject>> TeamGeneratorValues;  // by rising trophies

  std::vector<Ptr<ITeamGeneratorItem>> GetTeamGeneratorValues() const override {
    return {TeamGeneratorValues.begin(), TeamGeneratorValues.end()};
  }
  // Tells all faults.
  bool IsValid(const std::string& errorPrefix) const;
  void Describe(Fields& fields) override;
};

struct TournamentMatchmakingParametersObject : Orvex::GlimraObject, ITournamentMatchmakingParameters {
  int32_t Time = 10;
  int32_t Distance = 10;

  int32_t GetTime() const override { return Time; }
  int32_t GetDistance() const override { return Distance; }
  void Describe(Fields& fields) override;
};

struct TournamentMatchmakingObject : Orvex::GlimraObject, ITournamentMatchmaking {
  int32_t MedalCount = 0;
  AIName Ai = AIName::Toto;
  std::vector<Ptr<TournamentMatchmakingParametersObject>> MatchmakingParameters;

  int32_t GetMedalCount() const override { return MedalCount; }
  AIName GetAi() const override { return Ai; }
  std::vector<Ptr<ITournamentMatchmakingParameters>> GetMatchmakingParameters() const override {
    return {MatchmakingParameters.begin(), MatchmakingParameters.end()};
  }
  void Describe(Fields& fields) override;
};

struct TournamentMatchmakingListObject : Orvex::GlimraObject, ITournamentMatchmakingList {
  std::vector<Ptr<TournamentMatchmakingObject>> Brackets;  // by rising score

  std::vector<Ptr<ITournamentMatchmaking>> GetBrackets() const override {
    return {Brackets.begin(), Brackets.end()};
  }
  void Describe(Fields& fields) override;
};

struct TournamentRewardsEndMatchObject : Orvex::GlimraObject, ITournamentRewardsEndMatch {
  int32_t MinMedals = 0;
  int32_t MedalWon = 0, MedalLost = 0;
  int32_t MedalStepPerBonusPoint = 10;
  int32_t MaxBonusPoint = 0;
  Ptr<RewardItemObject> TopBarReward;

  int32_t GetMinMedals() const override { return MinMedals; }
  int32_t GetMedalWon() const override { return MedalWon; }
  int32_t GetMedalLost() const override { return MedalLost; }
  int32_t GetMedalStepPerBonusPoint() const override { return MedalStepPerBonusPoint; }
  int32_t GetMaxBonusPoint() const override { return MaxBonusPoint; }
  Ptr<IRewardItem> GetTopBarReward() const override { return TopBarReward; }
  void Describe(Fields& fields) override;
};

struct TournamentRewardsEndMatchListObject : Orvex::GlimraObject, ITournamentRewardsEndMatchList {
  std::vector<Ptr<TournamentRewardsEndMatchObject>> RewardsEndMatch;

  std::vector<Ptr<ITournamentRewardsEndMatch>> GetRewardsEndMatch() const override {
    return {RewardsEndMatch.begin(), RewardsEndMatch.end()};
  }
  void Describe(Fields& fields) override;
};

// The whole. A season needs its icon, its way to compute scores and its prizes only.
struct TournamentDataObject : Orvex::GlimraObject, ITournamentData {
  std::string Guid;
  ImageLink MedalIcon;
  Ptr<TournamentMatchmakingListObject> MatchmakingRules;
  Zal::MatchmakingCalculation MatchmakingCalculation = Zal::MatchmakingCalculation::classicTrophies;
  Ptr<TournamentRewardsEndMatchListObject> RewardEndMatchRules;
  Ptr<PriceBracketListObject> PrizeBrackets, EliteArenaPrizeBrackets;
  DataLink<ArenaBasicStaticData> Arena;
  Ptr<TeamGeneratorStaticObject> TeamGenerator;
  Ptr<ResourceCostObject> Cost;
  std::vector<Ptr<StartingPointBracketObject>> StartingPointBracket;

  // Tells all faults.
  bool IsValid(const std::string& errorPrefix) const override;
  std::optional<AssetIdentifier> GetMedalIcon() const override { return MedalIcon.GetNoWarning(); }
  Ptr<ITournamentMatchmakingList> GetMatchmakingRules() const override { return MatchmakingRules; }
  Zal::MatchmakingCalculation GetMatchmakingCalculation() const override { return MatchmakingCalculation; }
  Ptr<ITournamentRewardsEndMatchList> GetRewardEndMatchRules() const override { return RewardEndMatchRules; }
  Ptr<IPrizeBracketList> GetPrizeBrackets() const override { return PrizeBrackets; }
  Ptr<IPrizeBracketList> GetEliteArenaPrizeBrackets() const override { return EliteArenaPrizeBrackets; }
  Ptr<ArenaBasicStaticData> GetArena() const override { return Arena.GetNoWarning(); }
  Ptr<ITeamGeneratorStatic> GetTeamGenerator() const override { return TeamGenerator; }
  // Its rules stand beside it in the event.
  std::vector<Ptr<TournamentRuleData>> GetTournamentRules() const override { return {}; }
  Ptr<IResourceCost> GetCost() const override { return Cost; }
  std::vector<Ptr<IStartingPointBracket>> GetStartingPointBracket() const override {
    return {StartingPointBracket.begin(), StartingPointBracket.end()};
  }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
