// What reports say of tournaments, of the championship of the alliances, and of brawls. Each function adds the
// properties of one matter.
#pragma once
#include "analytics/hub/properties.h"
#include "commands/alliance/championship_event.h"
#include "commands/tournaments/tournament_event.h"
#include "data/records/events/brawl_event.h"

namespace Zal {

struct TournamentFacts {
  // By which all reports of the player's try at a tournament that is no season are known: "TOURNAMENT_ACCOUNT_START".
  static std::string AttemptId(const ITournamentEvent& tournament);
  // Whether the highest or the present score counts.
  static void AddScoring(Properties& report, const ITournamentEvent& tournament);
  // Which creatures may take part. The rules can be listed, too.
  enum class Rules { Summed, Listed };
  static void AddRules(Properties& report, const ITournamentEvent& tournament, Rules rules);
  // "na" where none runs.
  static void AddChampionship(Properties& report, const IAllianceChampionshipEvent* championship);
  static void AddPerks(Properties& report, const BrawlEvent& brawl);
};

}  // namespace Zal
