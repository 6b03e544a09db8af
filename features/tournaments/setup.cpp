#include "core/setup/setup.h"

#include "analytics/reports/reports.h"
#include "commands/tournaments/tournament_events.h"
#include "commands/tournaments/tournament_save.h"
#include "core/setup/definitions.h"
#include "events/battle_tab_events.h"
#include "features/tournaments/tournament_commands.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "social/leaderboards/leaderboard_provider.h"

namespace Zal {

namespace {

Ptr<TournamentRules> RulesOfTournament(const std::string& trackingId) {
  const auto tournament = TournamentEventManager::IsValid()
                              ? TournamentEventManager::Instance().GetTournament(trackingId)
                              : nullptr;
  if (!tournament || tournament->IsOver()) return nullptr;
  const auto rules = New<TournamentRules>();
  rules->ForCreatures = tournament->GetRules();
  rules->ForTeams = tournament->GetTeamRules();
  return rules;
}

std::string HighScoreOfSeason() {
  const auto season =
      TournamentEventManager::IsValid()
          ? TournamentEventManager::Instance().GetEarliestTournamentSubscribed(TournamentType::Seasonal)
          : nullptr;
  if (!season) return NOT_AVAILABLE;
  return std::to_string(PlayerSave::Instance().Get<TournamentSave>().GetPlayerHighScore(season->TrackingId));
}

}  // namespace

const Setup TOURNAMENTS([](Engine::World& world) {
  DefineCommands<TournamentInterfaceManager>(world);
  DefineManager<TournamentEventManager>(world);
  FetchAtStartUp(world, CommandIds::GET_TOURNAMENT, EventDelegate::TournamentLoaded);
  world.Get<SeasonalLeaderboard>().GetId = [] {
    return TournamentEventManager::IsValid() ? TournamentEventManager::Instance().GetSeasonalLeaderboardId()
                                             : 0;
  };
  DefinePlayerFact(world, "current_season_highscore_trophy", &HighScoreOfSeason);
  Answer<&RunningGame::RulesOfTournament>(&RulesOfTournament);
  Answer<&RunningGame::IsSubscribedToEliteArena>([] {
    return TournamentEventManager::IsValid() && TournamentEventManager::Instance().IsSubscribedToEliteArena();
  });
});

}  // namespace Zal
