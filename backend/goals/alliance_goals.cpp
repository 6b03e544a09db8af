// What alliances are worth to goals.
#include "backend/alliances/missions.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/play_deeds.h"
#include "data/records/achievements/battle_requirements.h"
#include "data/records/achievements/mission_requirements.h"

namespace Backend {

namespace {

// Setting 1 rather than adding keeps the amount at one, however often the player joins.
void Join(const AllianceJoined&, const Zal::JoinGuildRequirement&, Tally& tally) { tally.Set(1); }

void Help(const AllianceMissionHelped&, const Zal::ContributeToAllianceMissionRequirement&, Tally& tally) {
  tally.Add(1);
}

// Of three gains of 20, one in the tournament "first" and two in "second", Any makes 60 and
// SameTournament 40, as the points of different tournaments aren't added together.
void Earn(const AlliancePointsEarned& points, const Zal::AlliancePointsCollectedRequirement& asked,
          Tally& tally) {
  using Source = Zal::AlliancePointsCollectedRequirement::Source;
  switch (asked.SourceFilter) {
    case Source::Any:
      return tally.Add(points.Amount);
    case Source::SameTournament:
      return tally.AddWithin(points.Tournament, points.Amount);
    case Source::SameChampionship:
      return tally.AddWithin(points.Championship, points.Amount);
  }
}

}  // namespace

// The three deeds are of different types, and Count takes functions for a single type, so each has
// its own call.
const Area ALLIANCE_GOALS([](Deeds& deeds) {
  Count(deeds, &Join);
  Count(deeds, &Help);
  Count(deeds, &Earn);
});

}  // namespace Backend
