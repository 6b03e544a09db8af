#include "ui/widgets/movements.h"

#include <cmath>
#include <numbers>

#include "core/tween/animate.h"
#include "engine/interface/rect_transform.h"

namespace Zal {

namespace {

void SetScale(const Engine::Ref<Engine::SceneObject>& part, float share) {
  if (!part) return;
  const float size = share * Engine::RectOf(*part).Automatic.Scale;
  part->LocalScale = {size, size, 1};
}

}  // namespace

Engine::Routine PopIn(Engine::Ref<Engine::SceneObject> part, float delay) {
  SetScale(part, 0);
  if (delay > 0) co_await Engine::Seconds(delay);
  const std::function<void(float)> grow = [part](float share) { SetScale(part, share); };
  Engine::Routine growing = Animate(0.35f, Easing::BackEaseOut, grow);
  co_await std::move(growing);
}

Engine::Routine Pulse(Engine::Ref<Engine::SceneObject> part, float seconds, float growth) {
  const std::function<void(float)> swell = [part, growth](float progress) {
    SetScale(part, 1 + growth * std::sin(progress * std::numbers::pi_v<float>));
  };
  Engine::Routine swelling = Animate(seconds, Easing::Linear, swell);
  co_await std::move(swelling);
}

}  // namespace Zal
