/*
 * Moves its owner from a start to a target in a routine that begins anew whenever the component is
 * enabled. Each frame turns the time flown into a progress from 0 to 1, which the two curves turn
 * into X and Y; Z stays as it was at the start. Arrival is raised first, the end of the animation
 * 0.15 seconds later.
 */
#include "core/ui/ui_flying_animation.h"

#include "engine/scene/world.h"

namespace Zal {

using Engine::Vector3;

void UIFlyingAnimation::Describe(Engine::Fields& fields) {
  fields("_endPosition", EndPosition, Engine::LeftEmpty{});
  fields("_animationTime", _animationTime);
  fields("_animationCurveX", _animationCurveX);
  fields("_animationCurveY", _animationCurveY);
}

void UIFlyingAnimation::OnEnabled() {
  // A flight left from an earlier showing would otherwise move the element against the new one.
  StopRoutines();
  if (!EndPosition) return;
  Owner().SetPosition(StartPosition);
  // The target's place is read once, so a target that moves later isn't followed.
  Start(Fly(EndPosition->Position()));
}

Engine::Routine UIFlyingAnimation::Fly(Vector3 target) {
  const Vector3 start = StartPosition;
  for (float time = 0; time < _animationTime;) {
    co_await Engine::NextFrame();
    time += GetWorld().Clock.Delta();
    // The last frame mostly overshoots: 0.6 of 0.5 seconds counts as 1, so the curves are read at
    // their end.
    const float progress = std::min(time / _animationTime, 1.0f);
    Vector3 position = Owner().Position();
    position.X = start.X + (target.X - start.X) * _animationCurveX.Evaluate(progress);
    position.Y = start.Y + (target.Y - start.Y) * _animationCurveY.Evaluate(progress);
    Owner().SetPosition(position);
  }
  constexpr float STAY = 0.15f;
  DestinationReachedEvent.Raise();
  co_await Engine::Seconds(STAY);
  AnimationDoneEvent.Raise();
}

}  // namespace Zal
