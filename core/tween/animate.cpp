/*
 * Adds up the clock's frame times and shows the eased share of the length once per frame.
 */
#include "core/tween/animate.h"

#include "engine/scene/world.h"

namespace Zal {

Engine::Routine Animate(float seconds, EasingFunction easing, std::function<void(float progress)> show) {
  const Engine::Clock& clock = Engine::World::Current().Clock;
  for (float elapsed = 0; elapsed < seconds; elapsed += clock.Delta()) {
    show(easing(elapsed / seconds));
    co_await Engine::NextFrame();
  }
  // Without a length the loop is skipped and this is the only call.
  show(easing(1));
}

}  // namespace Zal
