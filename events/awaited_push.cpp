/*
 * Gives up a wait five seconds after the line has returned: LineReturned starts a routine that
 * calls whenGivenUp, and End drops both the listener and the routine.
 */
#include "events/awaited_push.h"

#include "engine/scene/world.h"
#include "events/line_events.h"

namespace Zal {

namespace {

// The function is taken by value, so the coroutine owns a copy across the wait, while the listener
// keeps its own for the next return.
Engine::Routine GiveUpSoon(std::function<void()> whenGivenUp) {
  constexpr double SECONDS_TO_REPEAT = 5;
  co_await Engine::UnscaledSeconds(SECONDS_TO_REPEAT);
  whenGivenUp();
}

}  // namespace

void AwaitedPush::Begin(std::function<void()> whenGivenUp) {
  End();
  _listeners.Add(EventDelegate::LineReturned, [this, whenGivenUp = std::move(whenGivenUp)] {
    // A second return within the five seconds starts the count afresh: returns at 0 s and 3 s lead
    // to one call, at 8 s.
    _repetition.Stop();
    _repetition = Engine::World::Current().Routines.Start(GiveUpSoon(whenGivenUp));
  });
}

void AwaitedPush::End() {
  _listeners.Clear();
  _repetition.Stop();
}

}  // namespace Zal
