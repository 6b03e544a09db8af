#include "ui/team_selection/start_brawl.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/live_events/live_event_facts.h"
#include "analytics/tournaments/tournament_facts.h"
#include "battle/match/match_controller.h"
#include "core/params/callback.h"
#include "features/matchmaking/matchmaking_commands.h"
#include "ui/team_selection/brawl_initialize_strategy.h"
#include "ui/team_selection/choose_team.h"

namespace Zal {

void StartBrawl(const Ptr<BrawlEvent>& brawl) {
  EventDelegate::Properties report;
  TournamentFacts::AddPerks(report, *brawl);
  AddLiveEvent(report, *brawl);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::BrawlBegin, std::move(report));
  ChooseTeam(Engine::New<BrawlInitializeStrategy>(brawl), CreatureDeckContextId::BRAWL, brawl->TrackingId,
             Always([id = brawl->TrackingId](const auto&) {
               MatchController& match = MatchController::Instance();
               match.Settings.GameMode = GameMode::Brawl;
               match.EventId = id;
               AskForMatchmaking();
             }));
}

}  // namespace Zal
