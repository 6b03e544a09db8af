// A tournament: whom its players meet, by which rules, and what they win. A seasonal tournament needs its
// icon and its end prizes only.
#pragma once
#include "data/records/battles/tournament_matchmaking_list.h"
#include "data/records/battles/tournament_rewards.h"
#include "data/records/battles/tournament_rule_data.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

// The score with which players start, from an arena on.
struct StartingPointBracket : Record {
  int64_t ArenaLevel = 0;
  int64_t StartingScore = 0;

  void Describe(Fields& fields) override;
};

// How the teams of computer opponents are made, from a number of trophies on.
struct TeamGeneratorRow : Record {
  int32_t MinTrophies = 0;
  bool IsElite = false;
  DataLink<RarityStaticData> TargetRarity;
  int32_t MinLevel = 0;
  int32_t MaxLevel = 0;
  int32_t MinPrestigeLevel = 0;
  int32_t MaxPrestigeLevel = 0;
  int32_t MaxMilestoneLevel = 0;
  int32_t AEPMin = 0;
  int32_t AEPMax = 0;

  // When the player's team is the weaker one, the share of the difference that the opponent keeps.
  virtual float GetPercentOfDifferenceInMetascores() const = 0;

  void Describe(Fields& fields) override;
};

struct ITeamGeneratorStatic {
  virtual ~ITeamGeneratorStatic() = default;
  // By rising trophies.
  virtual std::vector<Ptr<TeamGeneratorRow>> GetTeamGeneratorValues() const = 0;
};

// What authored tournaments and those of live events answer.
struct ITournamentData {
  virtual ~ITournamentData() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual std::optional<AssetIdentifier> GetMedalIcon() const = 0;
  virtual Ptr<ITournamentMatchmakingList> GetMatchmakingRules() const = 0;
  virtual MatchmakingCalculation GetMatchmakingCalculation() const = 0;
  virtual Ptr<ITournamentRewardsEndMatchList> GetRewardEndMatchRules() const = 0;
  virtual Ptr<IPrizeBracketList> GetPrizeBrackets() const = 0;
  virtual Ptr<IPrizeBracketList> GetEliteArenaPrizeBrackets() const = 0;
  virtual Ptr<ArenaBasicStaticData> GetArena() const = 0;
  virtual Ptr<ITeamGeneratorStatic> GetTeamGenerator() const = 0;
  virtual std::vector<Ptr<TournamentRuleData>> GetTournamentRules() const = 0;
  virtual Ptr<IResourceCost> GetCost() const = 0;
  virtual std::vector<Ptr<StartingPointBracket>> GetStartingPointBracket() const = 0;
};

struct TeamGeneratorItem : TeamGeneratorRow {
  float PercentOfDifferenceInMetascores = 1;

  float GetPercentOfDifferenceInMetascores() const override { return PercentOfDifferenceInMetascores; }

  void Describe(Fields& fields) override;
};

struct TeamGeneratorStaticData : Record, ITeamGeneratorStatic {
  std::vector<Ptr<TeamGeneratorItem>> TeamGeneratorValues;

  std::vector<Ptr<TeamGeneratorRow>> GetTeamGeneratorValues() const override {
    return {TeamGeneratorValues.begin(), TeamGeneratorValues.end()};
  }

  void Describe(Fields& fields) override;
};
using TeamGeneratorStaticDataWrapper = AuthoredObjectWrapper<TeamGeneratorStaticData>;

struct TournamentData : Record, ITournamentData {
  ImageLink MedalIcon;
  DataLink<TournamentMatchmakingList> MatchmakingRules;
  Zal::MatchmakingCalculation MatchmakingCalculation = Zal::MatchmakingCalculation::classicTrophies;
  DataLink<TournamentRewardsEndMatchList> RewardEndMatchRules;
  DataLink<PrizeBracketList> PrizeBrackets;
  DataLink<PrizeBracketList> EliteArenaPrizeBrackets;
  DataLink<ArenaBasicStaticData> Arena;
  std::vector<Ptr<TournamentRuleData>> TournamentRules;
  DataLink<TeamGeneratorStaticData> TeamGenerator;
  Ptr<ResourceCost> Cost;
  std::vector<Ptr<Zal::StartingPointBracket>> StartingPointBracket;

  bool IsValid(const std::string&) const override { return true; }
  std::optional<AssetIdentifier> GetMedalIcon() const override { return MedalIcon.GetNoWarning(); }
  Ptr<ITournamentMatchmakingList> GetMatchmakingRules() const override {
    return MatchmakingRules.GetNoWarning();
  }
  Zal::MatchmakingCalculation GetMatchmakingCalculation() const override { return MatchmakingCalculation; }
  Ptr<ITournamentRewardsEndMatchList> GetRewardEndMatchRules() const override {
    return RewardEndMatchRules.GetNoWarning();
  }
  Ptr<IPrizeBracketList> GetPrizeBrackets() const override { return PrizeBrackets.GetNoWarning(); }
  Ptr<IPrizeBracketList> GetEliteArenaPrizeBrackets() const override {
    return EliteArenaPrizeBrackets.GetNoWarning();
  }
  Ptr<ArenaBasicStaticData> GetArena() const override { return Arena.GetNoWarning(); }
  Ptr<ITeamGeneratorStatic> GetTeamGenerator() const override { return TeamGenerator.GetNoWarning(); }
  std::vector<Ptr<TournamentRuleData>> GetTournamentRules() const override { return TournamentRules; }
  Ptr<IResourceCost> GetCost() const override { return Cost; }
  std::vector<Ptr<Zal::StartingPointBracket>> GetStartingPointBracket() const override {
    return StartingPointBracket;
  }

  void Describe(Fields& fields) override;
};
using TournamentDataWrapper = AuthoredObjectWrapper<TournamentData>;

}  // namespace Zal
