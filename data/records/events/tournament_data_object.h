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

struct PrizeBracketObject : PrizeBracket {
  std::vector<Ptr<RewardItemObject>> Rewards;

  std::vector<Ptr<IRewardItem>> GetRewards() const override { return {Rewards.begin(), Rewards.end()}; }
  void Describe(Fields& fields) override;
};

struct PrizeBracketListObject : Orvex::GlimraObject, IPrizeBracketList {
  std::vector<Ptr<PrizeBracketObject>> PrizeBrackets;

  std::vector<Ptr<PrizeBracket>> GetPrizeBrackets() const override {
    return {PrizeBrackets.begin(), PrizeBrackets.end()};
  }
  void Describe(Fields& fields) override;
};

struct TeamGeneratorItemObject : TeamGeneratorRow {
  TeamGeneratorItemObject() { MinLevel = MaxLevel = 1; }

  int32_t PercentOfDifferenceInMetascores = 100;

  float GetPercentOfDifferenceInMetascores() const override {
    return static_cast<float>(PercentOfDifferenceInMetascores) / 100;
  }
  bool IsValid(const std::string& errorPrefix) const;
  void Describe(Fields& fields) override;
};

struct TeamGeneratorStaticObject : Orvex::GlimraObject, ITeamGeneratorStatic {
  std::vector<Ptr<TeamGeneratorItemObject>> TeamGeneratorValues;

  std::vector<Ptr<TeamGeneratorRow>> GetTeamGeneratorValues() const override {
    return {TeamGeneratorValues.begin(), TeamGeneratorValues.end()};
  }
  // Tells the faults of the first wrong row.
  bool IsValid(const std::string& errorPrefix) const;
  void Describe(Fields& fields) override;
};

struct TournamentMatchmakingParametersObject : TournamentMatchmakingParameters {
  TournamentMatchmakingParametersObject() { Distance = 10; }
};

struct TournamentMatchmakingObject : TournamentMatchmaking {
  std::vector<Ptr<TournamentMatchmakingParametersObject>> MatchmakingParameters;

  std::vector<Ptr<TournamentMatchmakingParameters>> GetMatchmakingParameters() const override {
    return {MatchmakingParameters.begin(), MatchmakingParameters.end()};
  }
  void Describe(Fields& fields) override;
};

struct TournamentMatchmakingListObject : Orvex::GlimraObject, ITournamentMatchmakingList {
  std::vector<Ptr<TournamentMatchmakingObject>> Brackets;

  std::vector<Ptr<TournamentMatchmaking>> GetBrackets() const override {
    return {Brackets.begin(), Brackets.end()};
  }
  void Describe(Fields& fields) override;
};

struct TournamentRewardsEndMatchObject : TournamentRewardsEndMatch {
  Ptr<RewardItemObject> TopBarReward;

  Ptr<IRewardItem> GetTopBarReward() const override { return TopBarReward; }
  void Describe(Fields& fields) override;
};

struct TournamentRewardsEndMatchListObject : Orvex::GlimraObject, ITournamentRewardsEndMatchList {
  std::vector<Ptr<TournamentRewardsEndMatchObject>> RewardsEndMatch;

  std::vector<Ptr<TournamentRewardsEndMatch>> GetRewardsEndMatch() const override {
    return {RewardsEndMatch.begin(), RewardsEndMatch.end()};
  }
  void Describe(Fields& fields) override;
};

// The whole. A season needs its icon and its prizes only.
struct TournamentDataObject : Orvex::GlimraObject, ITournamentData {
  std::string Guid;
  ImageLink MedalIcon;
  Ptr<TournamentMatchmakingListObject> MatchmakingRules;
  Zal::MatchmakingCalculation MatchmakingCalculation = Zal::MatchmakingCalculation::classicTrophies;
  Ptr<TournamentRewardsEndMatchListObject> RewardEndMatchRules;
  Ptr<PrizeBracketListObject> PrizeBrackets, EliteArenaPrizeBrackets;
  DataLink<ArenaBasicStaticData> Arena;
  Ptr<TeamGeneratorStaticObject> TeamGenerator;
  Ptr<ResourceCostObject> Cost;
  std::vector<Ptr<Zal::StartingPointBracket>> StartingPointBracket;

  // Tells what is wrong with its price and its team generator.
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
  std::vector<Ptr<Zal::StartingPointBracket>> GetStartingPointBracket() const override {
    return StartingPointBracket;
  }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
