#include "features/live_events/leaderboard_module.h"

#include "commands/alliance/championship_event.h"
#include "commands/tournaments/tournament_event.h"
#include "core/logging/log_handler.h"
#include "features/live_events/live_event_module.h"
#include "features/live_events/live_events.h"
#include "net/services/leaderboard_scores.h"
#include "social/leaderboards/leaderboard_provider.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Leaderboard.Provider");

template <class Event>
void LogMissing(const std::set<int64_t>& active, const char* kind) {
  for (const auto& event : LiveEvents<Event>::Running())
    if (!active.contains(event->CurrentLeaderboardId))
      Logger.LogError(Orvex::Format("{0} {1} contains an non-existent CurrentLeaderboardId {2}.", kind,
                                    event->TrackingId, event->CurrentLeaderboardId));
}

Engine::Task<> Compare() {
  const auto request = New<OrvexNet::GetActiveLeaderboardListRequest>();
  co_await request->Send();
  if (!request->HasPayloadData() || !LeaderboardProvider::IsValid()) co_return;
  const auto& ids = request->Response()->LeaderboardIds;
  const std::set<int64_t> active(ids.begin(), ids.end());
  LeaderboardProvider::Instance().KeepOnly(active);
  LogMissing<ITournamentEvent>(active, "Tournament Event");
  LogMissing<IAllianceChampionshipEvent>(active, "Alliance Championship Event");
}

}  // namespace

auto LeaderboardBootstrapModule::GetDependencies() const -> Modules {
  return {typeid(GlimraEventBootstrapModule)};
}

void LeaderboardBootstrapModule::OnEnter() {
  Compare().Forget();
  Done();
}

}  // namespace Zal
