#include "ui/widgets/dispatch_sequence.h"

#include "core/tween/tween.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Vector3;

void DispatchSequence::StartSequence() { Start(Play(*this)); }

Engine::Routine DispatchSequence::Play(Engine::Ref<DispatchSequence> self) {
  const SequenceParameters& parameters = self->_parameters;
  const Engine::SceneObject& moved = *parameters.ObjectToMove;
  Tween<Vector3> position(parameters.Duration, moved.Position(), parameters.Target->Position(),
                          Interpolation::Interpolate,
                          TweenUtil::GetEasingFunction(parameters.EasingPosition));
  Tween<Vector3> scale(parameters.Duration, moved.LocalScale, parameters.EndScale, Interpolation::Interpolate,
                       TweenUtil::GetEasingFunction(parameters.EasingScale));
  if (parameters.UpdatePositionCallback) position.OnUpdate.Add(parameters.UpdatePositionCallback);
  if (parameters.UpdateScaleCallback) scale.OnUpdate.Add(parameters.UpdateScaleCallback);
  const Engine::World& world = self->GetWorld();
  while (true) {
    scale.Play(world.Clock.Delta());
    if (!position.Play(world.Clock.Delta())) break;
    co_await Engine::NextFrame();
  }
  if (parameters.EndCallback) parameters.EndCallback();
  self->GetWorld().Destroy(*self);
}

}  // namespace Zal
