// Four against four: the player tells each of his creatures what to do, lets two change places, and confirms the turn.
#include "battle/match/unit.h"
#include "events/battle_choice_events.h"
#include "tests/journeys/fixtures/battle_fixture.h"
#include "ui/battle/battle_initiative_bar.h"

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
  PlayFor(1.0);
  LeavePicture("BrawlChoice");
  const MatchController& match = MatchController::Instance();
  ASSERT_EQ(match.GetUnitsOnBoard().size(), 8u);
  const std::vector<int32_t> order = _world->Find<BattleInitiativeBar>()->GetOrder();
  EXPECT_EQ(match.SelectedUnitId,
            *std::ranges::find_if(order, [&match](int32_t unit) { return match.IsUnitInMyTeam(unit); }))
      << "the fastest of his own is asked first";
  const int32_t leaver = match.SelectedUnitId;
  const Engine::Vector3 place = match.GetSelectedUnit()->Owner().Position();

  EventDelegate::FireAbilitySlotHoldEvent(match.GetSelectedUnit(), 0);
  PlayFor(0.2);
  LeavePicture("BrawlHeldAbility");
  EventDelegate::FireAbilitySlotReleasedEvent();

  Engine::Tap(*Orvex::FindObject(Interface(), "_swapButton")->Get<Engine::Button>());
  PlayFor(0.5);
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
  EXPECT_TRUE(PlayUntil([&] { return (match.GetUnit(leaver)->Owner().Position() - place).Length() > 1; }))
      << "it changes places";
  PlayFor(2);
  LeavePicture("BrawlTurn");
}

}  // namespace
}  // namespace Zal
