#include "session/player/creature_deck_factory.h"

#include <algorithm>
#include <numeric>

#include "data/framework/running_game.h"
#include "data/records/battles/tournament_rule_data.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

using Team = std::vector<Engine::Ptr<Creature>>;

Team StrongestCreatures() {
  Team creatures = PlayerSave::Instance().OwnedCreatures();
  std::erase_if(creatures, [](const Engine::Ptr<Creature>& creature) {
    return RunningGame::Current().IsInSanctuary(creature->CreatureDataId);
  });
  std::ranges::stable_sort(creatures, std::greater<>(),
                           [](const Engine::Ptr<Creature>& creature) { return creature->GetPowerScore(); });
  return creatures;
}

bool IsAllowed(const Team& team, const TournamentRules& rules) {
  const std::vector<Ptr<ICreature>> creatures(team.begin(), team.end());
  return std::ranges::all_of(rules.ForTeams,
                             [&](const auto& rule) { return rule->GetInvalidCreatures(creatures).empty(); });
}

// The strongest who keep to the rules together.
Team ChooseOneByOne(const Team& candidates, const TournamentRules& rules, size_t size) {
  Team team;
  for (const Engine::Ptr<Creature>& candidate : candidates) {
    if (team.size() == size) break;
    team.push_back(candidate);
    if (!IsAllowed(team, rules)) team.pop_back();
  }
  return team;
}

// Moves on to the next choice of places, in the order in which the last place changes quickest. Answers false
// after the last one.
bool NextChoice(std::vector<size_t>& places, size_t count) {
  const size_t size = places.size();
  for (size_t i = size; i > 0; i--) {
    if (places[i - 1] == count - size + i - 1) continue;
    std::iota(places.begin() + static_cast<ptrdiff_t>(i) - 1, places.end(), places[i - 1] + 1);
    return true;
  }
  return false;
}

}  // namespace

Team CreatureDeckFactory::ChooseTeam(Team candidates, const TournamentRules& rules) {
  const Team all = candidates;
  for (const auto& rule : rules.ForCreatures) {
    for (const auto& invalid : rule->GetInvalidCreatures(all)) std::erase(candidates, invalid);
  }
  std::vector<size_t> places(std::min(candidates.size(), CreatureDeck::MAX_CREATURE_PER_DECK));
  std::iota(places.begin(), places.end(), 0);
  const Team first(candidates.begin(), candidates.begin() + static_cast<ptrdiff_t>(places.size()));
  if (rules.ForTeams.empty()) return first;
  for (int32_t i = 0; i < MAX_GENERATION_TRY; i++) {
    Team team;
    for (const size_t place : places) team.push_back(candidates[place]);
    if (IsAllowed(team, rules)) return team;
    if (!NextChoice(places, candidates.size())) break;
  }
  const Team modest = ChooseOneByOne(candidates, rules, places.size());
  return modest.size() == places.size() ? modest : first;
}

Engine::Ptr<CreatureDeck> CreatureDeckFactory::CreateDeck(CreatureDeckContextId deckContextId,
                                                          const std::string& subId) {
  const auto deck = Engine::New<CreatureDeck>(deckContextId, subId);
  if (deckContextId == CreatureDeckContextId::FRIENDLYBATTLE) {
    const auto main = PlayerSave::Instance().TryGetCreatureDeck(CreatureDeckContextId::PVP);
    if (main) deck->CreatureList = main->CreatureList;
  } else if (deckContextId == CreatureDeckContextId::TOURNAMENT) {
    const Ptr<TournamentRules> rules = RunningGame::Current().RulesOfTournament(subId);
    for (const auto& creature : ChooseTeam(StrongestCreatures(), rules ? *rules : TournamentRules())) {
      deck->CreatureList.push_back(creature->CreatureDataId);
    }
  }
  return deck;
}

}  // namespace Zal
