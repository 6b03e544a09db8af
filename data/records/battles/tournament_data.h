// A tournament: whom its players meet, by which rules, and what they win. A seasonal tournament uses its
// icon, its way to compute scores and its end prizes only.
#pragma once
#include "data/records/battles/tournament_matchmaking_list.h"
#include "data/records/battles/tournament_rewards.h"
#include "data/records/battles/tournament_rule_data.h"
#include "data/records/resources/resource_cost.h"

namespace Zal {

struct IStartingPointBracket {
  virtual ~IStartingPointBracket() = default;
  virtual int32_t GetArenaLevel() const = 0;
  virtual int32_t GetStartingScore() const = 0;
};

struct ITeamGeneratorItem {
  virtual ~ITeamGeneratorItem() = default;
  virtual int32_t GetMinTrophies() const = 0;
  virtual Ptr<RarityStaticData> GetTargetRarity() const = 0;
  virtual int32_t GetMinLevel() const = 0;
  virtual int32_t GetMaxLevel() const = 0;
  virtual float GetPercentOfDifferenceInMetascores() const = 0;
  virtual int32_t GetAEPMin() const = 0;
  virtual int32_t GetAEPMax() const = 0;
};

struct ITeamGeneratorStatic {
  virtual ~ITeamGeneratorStatic() = default;
  virtual std::vector<Ptr<ITeamGeneratorItem>> GetTeamGeneratorValues() const = 0;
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
  virtual std::vector<Ptr<IStartingPointBracket>> GetStartingPointBracket() const = 0;
};

// The score with which players of an arena start.
struct StartingPointBracket : Record, IStartingPointBracket {
  int64_t ArenaLevel = 0;
  int64_t StartingScore = 0;

  int32_t GetArenaLevel() const override { return static_cast<int32_t>(ArenaLevel); }
  int32_t GetStartingScore() const override { return static_cast<int32_t>(StartingScore); }

  void Describe(Fields& fields) override;
};

// How the teams of computer opponents are made, from a number of trophies on.
struct TeamGeneratorItem : Record, ITeamGeneratorItem {
  int32_t MinTrophies = 0;
  bool IsElite = false;
  DataLink<RarityStaticData> TargetRarity;
  int32_t MinLevel = 0;
  int32_t MaxLevel = 0;
  int32_t MinPrestigeLevel = 0;
  int32_t MaxPrestigeLevel = 0;
  int32_t MaxMilestoneLevel = 0;
  // When the player's team is the weaker one, the share of the difference that the opponent keeps.
  float PercentOfDifferenceInMetascores = 1;
  int64_t AEPMin = 0;
  int64_t AEPMax = 0;

  int32_t GetMinTrophies() const override { return MinTrophies; }
  Ptr<RarityStaticData> GetTargetRarity() const override { return TargetRarity.Get(); }
  int32_t GetMinLevel() const override { return MinLevel; }
  int32_t GetMaxLevel() const override { return MaxLevel; }
  float GetPercentOfDifferenceInMetascores() const override { return PercentOfDifferenceInMetascores; }
  int32_t GetAEPMin() const override { return static_cast<int32_t>(AEPMin); }
  int32_t GetAEPMax() const override { return static_cast<int32_t>(AEPMax); }

  void Describe(Fields& fields) override;
};

struct TeamGeneratorStaticData : Record, ITeamGeneratorStatic {
  std::vector<Ptr<TeamGeneratorItem>> TeamGeneratorValues;  // by rising trophies

  std::vector<Ptr<ITeamGeneratorItem>> GetTeamGeneratorValues() const override {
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
  std::vector<Ptr<IStartingPointBracket>> GetStartingPointBracket() const override {
    return {StartingPointBracket.begin(), StartingPointBracket.end()};
  }

  void Describe(Fields& fields) override;
};
using TournamentDataWrapper = AuthoredObjectWrapper<TournamentData>;

}  // namespace Zal
