// A battle in the arena as its player sees it, from the way there to the first fall.
#include "battle/match/unit.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/battle_fixture.h"

namespace Zal {
namespace {

class ArenaBattleJourney : public BattleFixture {};

TEST_F(ArenaBattleJourney, APlayerCanFollowWhatHappens) {
  BeginBattle(GameMode::Pvp_Legacy, 1);
  ASSERT_TRUE(PlayUntil([] { return IsAt(GameState::Battle); }));
  _world->Step(3, 0.01f);
  LeavePicture("WayToArena");
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::Intro));
  PlayFor(1.5);
  LeavePicture("FaceOff");
  PlayFor(2.5);
  LeavePicture("Objective");
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ReplacementChoice));
  PlayFor(0.25);
  LeavePicture("FirstCreature");
  ASSERT_TRUE(PlayUntil([this] {
    PlayOn();
    return MatchController::Instance().CurrentPhase() == MatchPhase::PreActionChoice;
  }));
  PlayFor(1.25);
  LeavePicture("Arrival");
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ActionChoice));
  PlayFor(1.0);
  LeavePicture("Choice");
  PlayOn();
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ActionResolution));
  PlayFor(1.5);
  LeavePicture("Hit");
  ASSERT_TRUE(PlayUntil([this] {
    PlayOn();
    const auto units = MatchController::Instance().GetUnitsOnBoard();
    return std::ranges::any_of(units, [](const auto& unit) { return unit->IsDead(); });
  }));
  PlayFor(1.25);
  LeavePicture("Fall");
}

}  // namespace
}  // namespace Zal
