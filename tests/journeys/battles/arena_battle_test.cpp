// A battle in the arena as its player sees it, from the way there to the first fall.
#include "battle/match/unit.h"
#include "battle/model/match_update_parameters.h"
#include "events/match_events.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/battle_fixture.h"
#include "ui/battle/parts/battle_timer.h"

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

TEST_F(ArenaBattleJourney, GoesOnWhileThePlayerLooksAtAnotherWindow) {
  Engine::Listeners listeners;
  MatchPhase told = MatchPhase::Unknown;
  listeners.Add(EventDelegate::OnMatchPhaseChanged, [&told](const Ptr<Parameters>& phase) {
    told = phase->getParam(MatchUpdateParameters::CURRENT_MATCH_PHASE);
  });
  const auto seen = [] { return MatchController::Instance().CurrentPhase(); };
  BeginBattle(GameMode::Pvp_Legacy, 1);
  _world->SetFocus(false);
  ASSERT_TRUE(PlayUntil([&] { return seen() == MatchPhase::ActionChoice; })) << "it begins without him";
  _world->SetFocus(true);
  ASSERT_TRUE(PlayUntil([&] {
    PlayOn();
    return seen() == MatchPhase::ActionResolution;
  }));
  _world->SetFocus(false);
  PlayFor(10);
  EXPECT_EQ(seen(), told);
  _world->SetFocus(true);
  PlayFor(0.2);
  EXPECT_TRUE(FindReadyAbility() || FindFreeCard());
}

TEST_F(ArenaBattleJourney, WhoseComputerHasSleptSeesTheTurnThatHeMissedAndHasHisUsualTimeForTheNext) {
  Engine::Listeners listeners;
  int skipped = 0;
  listeners.Add(EventDelegate::StartCatchingUpEvent, [&skipped] { skipped++; });
  BeginBattle(GameMode::Pvp_Legacy, 1);
  ASSERT_TRUE(PlayUntil([this] {
    if (MatchController::Instance().CurrentPhase() == MatchPhase::ReplacementChoice) PlayOn();
    return MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice;
  }));
  const auto asleep = Orvex::TimeSpan::FromMinutes(20);
  Backend().Servers()->Advance(asleep);
  Orvex::MonotonicTime::LetSleep(asleep);
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ActionResolution));
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ActionChoice));
  EXPECT_EQ(skipped, 0);
  EXPECT_LE(std::stoi(_world->Find<BattleTimer>()->Owner().GetBelow<Engine::Text>()->GetText()), 15);
}

}  // namespace
}  // namespace Zal
