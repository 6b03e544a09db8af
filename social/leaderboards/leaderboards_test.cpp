#include <gmock/gmock.h>

#include "social/leaderboards/leaderboard.h"

namespace Zal {
namespace {

using testing::ElementsAre;

TEST(LeaderboardTest, PlacesTellHowFarSomebodyHasMoved) {
  using Entries = std::vector<std::pair<int64_t, LeaderboardEntry>>;
  const auto movesOf = [](const LeaderboardEntries& entries) {
    std::vector<std::pair<int64_t, int32_t>> moves;
    for (const auto& [entity, entry] : entries) moves.emplace_back(entity, entry.Differential);
    return moves;
  };
  const auto first = Leaderboard::Compare(
      Entries{{1, {.Rank = 1}}, {2, {.Rank = 2}}, {3, {.Rank = 12}}, {4, {.Rank = 2}}}, {});
  EXPECT_THAT(movesOf(first), ElementsAre(std::pair(1, 0), std::pair(2, 0), std::pair(4, 0), std::pair(3, 0)))
      << "equals stay in the server's order";
  const auto second =
      Leaderboard::Compare(Entries{{3, {.Rank = 9}}, {1, {.Rank = 2}}, {5, {.Rank = 1}}}, first);
  EXPECT_THAT(movesOf(second), ElementsAre(std::pair(5, 0), std::pair(1, -1), std::pair(3, 3)));
  EXPECT_THAT(movesOf(Leaderboard::Compare(Entries{{3, {.Rank = 9}}}, second)), ElementsAre(std::pair(3, 3)))
      << "it is told until he moves again";
}

}  // namespace
}  // namespace Zal
