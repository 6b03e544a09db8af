#include "core/setup/setup.h"

#include "commands/tournaments/tournament_events.h"
#include "core/setup/definitions.h"
#include "events/battle_tab_events.h"
#include "features/tournaments/tournament_commands.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/game_answers.h"
#include "session/player/start_up_saves.h"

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

}  // namespace

const Setup TOURNAMENTS([](Engine::World& world) {
  DefineCommands<TournamentInterfaceManager>(world);
  DefineManager<TournamentEventManager>(world);
  FetchAtStartUp(world, CommandIds::GET_TOURNAMENT, EventDelegate::TournamentLoaded);
  Answer<&RunningGame::RulesOfTournament>(&RulesOfTournament);
  Answer<&RunningGame::IsSubscribedToEliteArena>([] {
    return TournamentEventManager::IsValid() && TournamentEventManager::Instance().IsSubscribedToEliteArena();
  });
});

}  // namespace Zal
