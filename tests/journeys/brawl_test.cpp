// Four against four: the player tells each of his creatures what to do, lets two change places, and confirms the turn.
#include "tests/journeys/battle_fixture.h"

namespace Zal {
namespace {

class BrawlJourney : public BattleFixture {
 protected:
  Engine::Ref<Engine::Button> FindConfirmButton() {
    return FindFree<Engine::Button>(
        [](const auto& button) { return button.Owner().Name() == "_confirmButton"; });
  }
};

TEST_F(BrawlJourney, FourCreaturesFightFourAndTwoChangePlaces) {
  BeginBattle(GameMode::Brawl, 4);
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ActionChoice));
  PlayFor(20);
  LeavePicture("BrawlChoice");
  const MatchController& match = MatchController::Instance();
  ASSERT_EQ(match.GetUnitsOnBoard().size(), 8u);
  const int32_t leaver = match.SelectedUnitId;
  const int64_t seat = match.GetSelectedUnitPlayerSeatId();

  Engine::Tap(*Orvex::FindObject(Interface(), "_swapButton")->Get<Engine::Button>());
  PlayFor(10);
  LeavePicture("BrawlSwitch");
  const auto partner = FindFreeCard();
  ASSERT_TRUE(partner);
  Engine::Tap(*partner);
  ASSERT_TRUE(PlayUntil([this] {
    PlayOn();
    return bool(FindConfirmButton());
  }));
  LeavePicture("BrawlPlanned");
  Engine::Tap(*FindConfirmButton());
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ActionResolution));
  PlayFor(80);
  LeavePicture("BrawlTurn");
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ActionChoice));
  EXPECT_NE(match.GetUnit(leaver)->PlayerSeatId, seat) << "it has changed places";
}

}  // namespace
}  // namespace Zal
