#include "ui/widgets/controls/press_bounce.h"

#include <algorithm>

#include "core/tween/animate.h"
#include "engine/interface/interface_system.h"
#include "engine/scene/template.h"
#include "ui/widgets/button_simple_states.h"

namespace Zal {

namespace {

constexpr float PRESSING_TIME = 0.1f, RELEASING_TIME = 0.2f;

// Large parts move by as little as small ones.
float PressedShare(Engine::SceneObject& button) {
  constexpr float SHARE = 0.925f, MOST = 28;
  const Engine::Vector2 size = Engine::RectOf(button).Size();
  return std::max(SHARE, 1 - MOST / std::max({size.X, size.Y, 1.0f}));
}

}  // namespace

void PressBounce::OnPointerDown(const Engine::PointerEvent&) {
  const Engine::Ref<Engine::Selectable> button = Owner().Get<Engine::Selectable>();
  if (!button || !button->IsInteractable()) return;
  if (!_moving.IsRunning() || Owner().LocalScale != _shown) _usual = Owner().LocalScale;
  _isPressed = true;
  _moving.Stop();
  _moving = Start(ScaleTo(PressedShare(Owner()), PRESSING_TIME));
}

void PressBounce::Release() {
  if (!std::exchange(_isPressed, false)) return;
  _moving.Stop();
  if (IsActiveAndEnabled() && Owner().LocalScale == _shown) _moving = Start(ScaleTo(1, RELEASING_TIME));
}

void PressBounce::OnDisabled() {
  const bool isOwnScale = (_isPressed || _moving.IsRunning()) && Owner().LocalScale == _shown;
  _isPressed = false;
  if (isOwnScale) Owner().LocalScale = _usual;
}

Engine::Routine PressBounce::ScaleTo(float share, float seconds) {
  const float from = _usual.X == 0 ? 1 : Owner().LocalScale.X / _usual.X;
  _shown = Owner().LocalScale;
  for (float time = 0; time < seconds;) {
    co_await Engine::NextFrame();
    if (Owner().LocalScale != _shown) co_return;
    time += float(GetWorld().Clock.UnscaledDelta());
    const float now = std::lerp(from, share, std::min(time / seconds, 1.0f));
    _shown = {_usual.X * now, _usual.Y * now, _usual.Z};
    Owner().LocalScale = _shown;
  }
}

PressBounces::PressBounces(Engine::World& world) {
  Engine::InterfaceSystem::Of(world);  // which finishes the templates first
  _listeners.Add(world.Get<Engine::Templates>().Built, [](Engine::SceneObject& root) {
    for (const auto& button : root.GetAllBelow<Engine::Button>(Engine::Search::All)) {
      if (!button.As<ButtonSimpleStates>() && !button->Owner().Get<PressBounce>())
        button->Owner().Add<PressBounce>();
    }
  });
}

}  // namespace Zal
