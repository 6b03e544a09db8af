/*
 * Runs an action from a routine of the current world, after a wait in seconds or in ends of
 * frames.
 */
#include "core/util/delayed_execution.h"

#include "engine/scene/world.h"

namespace Zal {

namespace {

// The action is taken by value, because the routine goes on after the caller has returned.
Engine::Routine RunLater(std::function<void()> action, int32_t frames, float seconds) {
  if (seconds > 0) {
    co_await Engine::Seconds(seconds);
  } else {
    co_await Engine::EndOfFrame();
    // One wait is already over, so 3 frames make three waits, and 0 counts like 1.
    for (int32_t i = 1; i < frames; i++) co_await Engine::EndOfFrame();
  }
  if (action) action();
}

}  // namespace

void DelayedExecutionUtil::ExecuteAfterFrame(std::function<void()> action, int32_t frames) {
  Engine::World::Current().Routines.Start(RunLater(std::move(action), frames, 0));
}

void DelayedExecutionUtil::ExecuteAfterSeconds(std::function<void()> action, float seconds) {
  Engine::World::Current().Routines.Start(RunLater(std::move(action), 1, seconds));
}

}  // namespace Zal
