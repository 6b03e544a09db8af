#include "backend/player/tournaments.h"

#include <algorithm>

#include "backend/battle/opponents.h"
#include "backend/companions.h"
#include "backend/live_events.h"
#include "backend/player/decks.h"
#include "backend/refused.h"
#include "commands/tournaments/tournament_events.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/game_mode_static_data.h"

namespace Backend {

using namespace Zal;

Ptr<ITournamentEvent> FindTournament(World& world, const std::string& trackingId) {
  const auto tournament = FindRunningEvent<ITournamentEvent>(world, trackingId);
  return tournament && tournament->IsValid() ? tournament : nullptr;
}

namespace {

// In a season, he climbs past them one after the other. Else the first victory on a new server made him its champion.
int64_t CompanionsAbove(int64_t trophies) {
  constexpr int64_t STEP = 45;
  return std::clamp<int64_t>(COMPANION_COUNT - trophies / STEP, 0, COMPANION_COUNT);
}

}  // namespace

int64_t RankOf(World& world, const ITournamentEvent& tournament, const TournamentProgression& own) {
  if (own.BattleCount < 1) return 0;
  const bool isHighest = tournament.GetSettings().UseHighScoreForRank;
  const auto scoreOf = [isHighest](const TournamentProgression& one) {
    return isHighest ? one.HighScore : one.Score;
  };
  int64_t rank = 1;
  if (own.TournamentType == TournamentType::Seasonal) rank += CompanionsAbove(scoreOf(own));
  for (const std::string& player : world.States.Owners<Tournaments>()) {
    const auto* const known = world.States.Find<Tournaments>(player);
    const auto* const other = known ? known->Find(tournament.TrackingId) : nullptr;
    if (other && other->BattleCount > 0 && scoreOf(*other) > scoreOf(own)) ++rank;
  }
  return rank;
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
  const auto mode = DataManager::Instance().GetGameModeStaticData(GameMode::Tournament);
  const int32_t highest = tournament.GetHighestMilestoneCreatureLevelAllowed();
  for (const auto& creature : team) {
    if (tournament.GetLevelRestriction() && mode) creature->Level = mode->CreatureLevelAdjustment;
    creature->MilestoneLevel = creature->GetFlooredMilestoneLevel(highest);
  }
}

}  // namespace Backend
