/*
 * Keeps scores by entity and works out ranks from them whenever asked, so no stored rank can go
 * stale. RankOf and Places use the same rule for equals. The elite arena packs victories and
 * defeats into one number, which lets the same ranking sort them. A profile reset takes the player
 * out of each ranking.
 */
#include "backend/player/scores.h"

#include <algorithm>

#include "backend/framework/account.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "engine/fields/fields.h"

namespace Backend {

void Score::Describe(Engine::Fields& fields) {
  fields("now", Present);
  fields("max", Highest);
}

void Ranking::Put(int64_t entity, int64_t score) {
  // Must be asked before the next line, which creates the entry.
  const bool isNew = !Has(entity);
  Score& own = _scores[entity];
  own.Present = score;
  // A first score of -5 is also the highest; compared with the fresh entry's 0, it would be lost.
  own.Highest = isNew ? score : std::max(own.Highest, score);
}

Score Ranking::ScoreOf(int64_t entity) const {
  const Score* const found = _scores.Find(entity);
  return found ? *found : Score();
}

// One more than the number of better scores: 30, 20, 20, 10 give the ranks 1, 2, 2, 4.
int64_t Ranking::RankOf(int64_t entity) const {
  const Score* const own = _scores.Find(entity);
  if (!own) return 0;
  return 1 + std::ranges::count_if(_scores,
                                   [own](const auto& entry) { return entry.second.Present > own->Present; });
}

std::vector<Ranking::Place> Ranking::Places() const {
  std::vector<Place> places;
  for (const auto& [entity, score] : _scores) places.push_back({entity, score.Present});
  std::ranges::stable_sort(places, std::greater(), &Place::Score);
  for (size_t i = 0; i < places.size(); i++) {
    const bool isEqual = i > 0 && places[i].Score == places[i - 1].Score;
    places[i].Rank = isEqual ? places[i - 1].Rank : int64_t(i) + 1;
  }
  return places;
}

Ranking& RankingOf(World& world, int64_t leaderboard) {
  return world.States.Get<Ranking>(std::to_string(leaderboard));
}

namespace {

constexpr int64_t MOST_DEFEATS = 4095;

}  // namespace

// A victory weighs more than all defeats that count: 2 victories and 3 defeats give 2 * 4096 +
// 4095 - 3 = 12284.
int64_t EliteScore(int64_t victories, int64_t defeats) {
  return victories * (MOST_DEFEATS + 1) + MOST_DEFEATS - std::min(defeats, MOST_DEFEATS);
}

int64_t EliteScoreAfter(int64_t score, bool isWon) {
  if (score <= 0) return isWon ? EliteScore(1, 0) : EliteScore(0, 1);
  // Undoes EliteScore: 12284 / 4096 is 2 victories, and the remainder 4092 means 3 defeats.
  const int64_t victories = score / (MOST_DEFEATS + 1), defeats = MOST_DEFEATS - score % (MOST_DEFEATS + 1);
  return isWon ? EliteScore(victories + 1, defeats) : EliteScore(victories, defeats + 1);
}

const Area RANKINGS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) {
    for (const std::string& leaderboard : player.World.States.Owners<Ranking>())
      player.World.States.Get<Ranking>(leaderboard).Remove(player.Id);
  });
});

}  // namespace Backend
