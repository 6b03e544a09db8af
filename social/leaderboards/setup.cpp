#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "events/leaderboard_events.h"
#include "net/services/leaderboard_scores.h"
#include "net/webservices/outcome_events.h"
#include "social/leaderboards/leaderboard_provider.h"

namespace Zal {

const Setup LEADERBOARDS([](Engine::World& world) {
  DefineManager<LeaderboardProvider>(world);
  OrvexNet::RaiseWithOutcome<OrvexNet::GetLeaderboardScoresByAccountIdsRequest>(
      world, &EventDelegate::FireOnGetLeaderboardScoresByAccountIds);
});

}  // namespace Zal
