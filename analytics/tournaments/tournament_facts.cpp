#include "analytics/tournaments/tournament_facts.h"

#include "base/values/text.h"
#include "data/framework/running_game.h"
#include "data/records/battles/tournament_rule_data.h"
#include "data/records/creatures/rarity_static_data.h"

namespace Zal {

std::string TournamentFacts::AttemptId(const ITournamentEvent& tournament) {
  return tournament.TrackingId + "_" + std::to_string(RunningGame::Current().AccountId()) + "_" +
         std::to_string(tournament.GetTournamentStartDate().ToUnixSeconds());
}

void TournamentFacts::AddScoring(Properties& report, const ITournamentEvent& tournament) {
  const auto nameOf = [](bool isHighest) { return std::string(isHighest ? "highscore" : "regular"); };
  report["score_function_rank"] = nameOf(tournament.GetSettings().UseHighScoreForRank);
  report["score_function_rewards"] = nameOf(tournament.GetSettings().UseHighScoreForRewards);
}

void TournamentFacts::AddRules(Properties& report, const ITournamentEvent& tournament, Rules rules) {
  std::vector<std::string> rarities = {"common", "rare", "epic", "legendary", "unique", "apex"};
  std::string hybrids = "all";
  std::vector<std::string> names, details;
  for (const auto& rule : tournament.GetAllRules()) {
    if (!rule) continue;
    if (rule.As<TournamentHybridOnlyRuleData>()) hybrids = "hybrid";
    if (rule.As<TournamentHybridForbiddenRuleData>()) hybrids = "non_hybrid";
    if (const auto allowed = rule.As<TournamentRarityRuleData>()) {
      rarities.clear();
      for (const auto& rarity : allowed->RaritiesAllowed)
        rarities.push_back(Orvex::ToLower(rarity.GetOrDefault()->DevName));
    }
    names.push_back(rule->AnalyticName());
    details.push_back(rule->AnalyticDetails());
  }
  report["hybridization_authorized"] = hybrids;
  report["rarity_available_authorized"] = rarities;
  report["tournament_level_adjusted"] = tournament.GetLevelRestriction();
  if (rules == Rules::Summed) return;
  report["tournament_rules"] = names;
  report["tournament_rules_details"] = details;
}

void TournamentFacts::AddChampionship(Properties& report, const IAllianceChampionshipEvent* championship) {
  const auto add = [&](const char* name, const std::string& text) {
    report["liveops_" + std::string(name)] = championship ? text : NOT_AVAILABLE;
  };
  const auto timeOf = [](const Orvex::DateTime& time) { return std::to_string(time.ToUnixMilliseconds()); };
  add("championship_id", championship ? championship->TrackingId : "");
  add("championship_name", championship ? championship->Name : "");
  add("start_championship_timestamp", championship ? timeOf(championship->Actual.UtcBeginAt) : "");
  add("end_championship_timestamp", championship ? timeOf(championship->GetTournamentEndDate()) : "");
}

void TournamentFacts::AddPerks(Properties& report, const BrawlEvent& brawl) {
  const auto nameOf = [](const Ptr<IBrawlPosPassive>& perk) {
    return perk ? perk->GetPassiveNamesForTracking() : NOT_AVAILABLE;
  };
  report["perk_front_row"] = nameOf(brawl.GetFrontRowPassive());
  report["perk_back_row"] = nameOf(brawl.GetBackRowPassive());
}

}  // namespace Zal
