// How long battles make their players wait, at the pace at which they are played.
#include <chrono>
#include <thread>

#include "events/battle_animation_events.h"
#include "events/battle_playback_events.h"
#include "tests/journeys/fixtures/battle_fixture.h"

namespace Zal {
namespace {

class PaceJourney : public BattleFixture {
 protected:
  static constexpr float FRAME = 1.0F / 60;  // seconds

  // Seconds of the game, whose frames take as long as they do for players. The server's time isn't moved: choices tell
  // when they were made.
  double Until(const std::function<bool()>& isThere) {
    const double begin = _world->Clock.Time();
    EXPECT_TRUE(Engine::RepeatUntil(isThere, [this] {
      const auto next = std::chrono::steady_clock::now() + std::chrono::microseconds(16'667);
      _world->Step(FRAME);
      std::this_thread::sleep_until(next);
    }));
    return _world->Clock.Time() - begin;
  }
  // Whoever falls is followed by the next one at once.
  double UntilNextChoice() {
    const int32_t turn = Match().CurrentTurn;
    return Until([this, turn] {
      if (Match().CurrentPhase() == MatchPhase::ReplacementChoice) PlayOn();
      return Match().CurrentTurn > turn && Match().CurrentPhase() == MatchPhase::ActionChoice;
    });
  }
  int64_t Fallen() const {
    int64_t fallen = 0;
    for (int32_t unit = 1; unit <= Match().Units().GetUnitCount(); ++unit)
      fallen += Match().GetUnit(unit) && Match().GetUnit(unit)->IsDead();
    return fallen;
  }

  static const MatchController& Match() { return MatchController::Instance(); }
};

TEST_F(PaceJourney, ATurnOfADuelGoesOnAsSoonAsItHasBeenSeen) {
  BeginBattle(GameMode::Pvp_Legacy, 1);
  Until([this] { return bool(FindFreeCard()); });
  PlayOn();
  EXPECT_LT(Until([this] { return Match().CurrentPhase() == MatchPhase::ActionChoice; }), 3);
  double lastMovement = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::UnitAnimationDone, [&](int32_t, const std::string& animation, int32_t) {
    if (animation != "Idle") lastMovement = _world->Clock.Time();
  });
  for (int turn = 0; turn < 3; ++turn) {
    const int64_t fallen = Fallen();
    Until([this] { return bool(FindReadyAbility()); });
    PlayOn();
    const double seconds = UntilNextChoice();
    EXPECT_LT(seconds, 5 + 3 * double(Fallen() - fallen));
    EXPECT_LT(_world->Clock.Time() - lastMovement, 0.6);
  }
}

TEST_F(PaceJourney, EachCreatureOfABrawlTakesItsTurnQuickly) {
  BeginBattle(GameMode::Brawl, 4);
  Until([] { return Match().CurrentPhase() == MatchPhase::ActionChoice; });
  const auto confirm = [this] {
    PlayOn();
    return FindFree<Engine::Button>(
        [](const auto& button) { return button.Owner().Name() == "_confirmButton"; });
  };
  Until([&] { return bool(confirm()); });
  int32_t actions = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::OnAbilityExecutionEnd, [&](int32_t, bool isMain, bool) { actions += isMain; });
  Engine::Tap(*confirm());
  const double seconds = UntilNextChoice();
  EXPECT_LT(seconds, 1 + 2.5 * actions);
}

}  // namespace
}  // namespace Zal
