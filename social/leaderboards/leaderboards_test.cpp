#include <gmock/gmock.h>

#include "net/webservices/web_services_fixture.h"
#include "social/leaderboards/leaderboard_provider.h"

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

using RankingsTest = OrvexNet::WebServicesFixture;

TEST_F(RankingsTest, OneThatWasSeenWhileTheClockWasAheadIsAskedForAnew) {
  LogIn();
  const auto ranking = World.AddObject("Rankings").Add<LeaderboardProvider>().Get(5);
  const auto countAnswers = [&] {
    bool isOver = false;
    Engine::Listeners listeners;
    listeners.Add(ranking->Refreshed, [&isOver] { isOver = true; });
    ranking->Refresh();
    EXPECT_TRUE(Engine::RepeatUntil([&] { return isOver; }, [this] { World.Step(); }));
    return Requests().size();
  };
  const int64_t now = World.Clock.UnixMilliseconds();
  World.Clock.SetDate(now + 30 * Orvex::MS_PER_DAY);
  EXPECT_EQ(countAnswers(), 1u);
  EXPECT_EQ(countAnswers(), 1u) << "it was told just now";
  World.Clock.SetDate(now);
  EXPECT_EQ(countAnswers(), 2u);
}

}  // namespace
}  // namespace Zal
