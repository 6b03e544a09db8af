#include "map/town/wanderer.h"

#include <numbers>

#include "engine/animation/animator.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {
constexpr float SPEED = 0.85f;  // metres a second, for a creature of size 1
constexpr float WALK = 7, REST = 5;
}  // namespace

void Wanderer::OnFirstFrame() {
  _middle = Owner().LocalPosition;
  _animator = Owner().GetBelow<Engine::Animator>();
  _rest = REST * std::fmod(Turn / 90, 1.0f);
}

void Wanderer::OnFrame() {
  const float seconds = GetWorld().Clock.Delta();
  const bool rested = _rest > 0;
  _rest -= seconds;
  if (_rest < -WALK) _rest = REST;
  const bool rests = _rest > 0;
  if (_animator && (rests != rested || _animator->CurrentState().empty()))
    _animator->SetTrigger(rests ? "Interaction" : "Walk");
  if (!rests) Turn += SPEED * Owner().LocalScale.X * seconds / Radius * 180 / std::numbers::pi_v<float>;
  // Along a circle, looking ahead.
  Owner().LocalRotation = Engine::Quaternion::FromEuler(0, Turn + 90, 0);
  Owner().LocalPosition = _middle + Engine::Quaternion::FromEuler(0, Turn, 0) * Engine::Vector3(0, 0, Radius);
}

}  // namespace Zal
