// What alliances are worth to goals.
#include "backend/alliances/missions.h"
#include "backend/goals/goal_progress.h"
#include "data/records/achievements/mission_requirements.h"

namespace Backend {

namespace {

void Join(const AllianceJoined&, const Zal::JoinGuildRequirement&, Tally& tally) { tally.Set(1); }

void Help(const AllianceMissionHelped&, const Zal::ContributeToAllianceMissionRequirement&, Tally& tally) {
  tally.Add(1);
}

}  // namespace

const Area ALLIANCE_GOALS([](Deeds& deeds) {
  Count(deeds, &Join);
  Count(deeds, &Help);
});

}  // namespace Backend
