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
  const TournamentRules rules = RulesOf(tournament);
  const bool isValid =
      std::ranges::all_of(rules.ForCreatures,
                          [&](const auto& rule) { return rule->GetInvalidCreatures(team).empty(); }) &&
      std::ranges::all_of(rules.ForTeams, [&](const auto& rule) {
        return rule->GetInvalidCreatures({team.begin(), team.end()}).empty();
      });
  if (!isValid) throw Refused(CommandResults::INVALID_CREATURE);
  LevelOut(tournament, team);
  return team;
}

bool IsKeptByTeam(Account& player, const std::string& species) {
  const auto isFighting = [&player](const CreatureDeck& team) {
    const bool isForTournament = team.GetContext() == CreatureDeckContextId::TOURNAMENT;
    const auto* const own = isForTournament ? player.Get<Tournaments>().Find(team.DeckSubId) : nullptr;
    return own && own->CloseTime > player.World.Clock.Time();
  };
  return std::ranges::any_of(player.Get<Decks>().All, [&](const auto& team) {
    return team->Contains(species) && (team->IsBlockingSanctuary() || isFighting(*team));
  });
}

void LevelOut(const ITournamentEvent& tournament, std::vector<Ptr<Creature>>& team) {
  for (auto& creature : team) creature = AsInTournament(*creature, tournament);
}

}  // namespace Backend
