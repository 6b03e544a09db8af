#include "backend/tournaments/tournaments.h"

#include <algorithm>

#include "backend/framework/live_events.h"
#include "backend/framework/refused.h"
#include "backend/player/decks.h"
#include "backend/player/scores.h"
#include "backend/player/teams.h"
#include "commands/tournaments/tournament_creature.h"
#include "commands/tournaments/tournament_events.h"

namespace Backend {

using namespace Zal;

Ptr<ITournamentEvent> FindTournament(World& world, const std::string& trackingId) {
  const auto tournament = FindRunningEvent<ITournamentEvent>(world, trackingId);
  return tournament && tournament->IsValid() ? tournament : nullptr;
}

void Place(Account& player, const ITournamentEvent& tournament, const TournamentProgression& own) {
  RankingOf(player.World, tournament.CurrentLeaderboardId)
      .Put(player.Id, tournament.GetSettings().UseHighScoreForRank ? own.HighScore : own.Score);
}

int64_t RankOf(Account& player, const ITournamentEvent& tournament) {
  return RankingOf(player.World, tournament.CurrentLeaderboardId).RankOf(player.Id);
}

TournamentRules RulesOf(const ITournamentEvent& tournament) {
  return {tournament.GetRules(), tournament.GetTeamRules()};
}

std::vector<Ptr<Creature>> TournamentTeamOf(Account& player, const ITournamentEvent& tournament) {
  const CreatureDeck key(CreatureDeckContextId::TOURNAMENT, tournament.TrackingId);
  const auto deck = player.Get<Decks>().Find(key.DeckContext, key.DeckSubId);
  if (!deck || deck->CreatureList.size() != CreatureDeck::MAX_CREATURE_PER_DECK)
    throw Refused(CommandResults::INVALID_CREATURE);
  auto team = TeamOf(player, deck->CreatureList);
  const auto [forCreatures, forTeams] = RulesOf(tournament);
  const bool isValid =
      std::ranges::all_of(forCreatures,
                          [&](const auto& rule) { return rule->GetInvalidCreatures(team).empty(); }) &&
      std::ranges::all_of(forTeams, [&](const auto& rule) {
        return rule->GetInvalidCreatures({team.begin(), team.end()}).empty();
      });
  if (!isValid) throw Refused(CommandResults::INVALID_CREATURE);
  LevelOut(tournament, team);
  return team;
}

void LevelOut(const ITournamentEvent& tournament, std::vector<Ptr<Creature>>& team) {
  for (auto& creature : team) creature = AsInTournament(*creature, tournament);
}

}  // namespace Backend
