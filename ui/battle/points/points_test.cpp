#include "battle/match/match_fixture.h"
#include "events/battle_hud_events.h"
#include "ui/battle/points/battle_points.h"
#include "ui/battle/points/knock_out_points.h"

namespace Zal {
namespace {

class PointsTest : public MatchFixture {};

TEST_F(PointsTest, APointFliesToItsMarkBeforeItCounts) {
  auto& points = Engine::Instantiate(Engine::Template<KnockOutPoints>());
  points.SetTeamIndex(0);
  EventDelegate::OnUpdatePoints(0, 1, 0);
  _world.Step();
  EXPECT_EQ(points.ShownPoints(), 0);
  _world.Step(40, 0.05f);
  EXPECT_EQ(points.ShownPoints(), 1);
  EventDelegate::OnInitializeBattlePoints(0, 2, 0);
  EXPECT_EQ(points.ShownPoints(), 2) << "without a flight";
  EventDelegate::OnUpdatePoints(1, 3, 0);
  EXPECT_EQ(points.ShownPoints(), 2) << "the others' points";
}

// The points needed arrive as 0.
TEST_F(PointsTest, TheBalanceIsMeasuredByThePointsThatWin) {
  auto& bar = Engine::Instantiate(Engine::Template<BattlePoints>());
  EXPECT_FLOAT_EQ(bar.PlayerShare(), 0.5f);
  EventDelegate::OnUpdatePoints(0, 2, 0);
  EXPECT_NEAR(bar.PlayerShare(), (1 + 2 / 3.0f) / 2, 1e-4f);
  EventDelegate::OnUpdatePoints(1, 3, 0);
  EXPECT_NEAR(bar.PlayerShare(), (1 + 2 / 3.0f - 1) / 2, 1e-4f);
}

}  // namespace
}  // namespace Zal
