// Lets an element of the interface fly to a target each time it is shown, as a collected reward does.
// Sideways and upwards it moves by curves of their own.
#pragma once
#include "engine/animation/curve.h"
#include "engine/core/event.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class UIFlyingAnimation : public Engine::Component {
 public:
  // In the world; to be set before the element is shown.
  Engine::Vector3 StartPosition;
  Engine::Ref<Engine::SceneObject> EndPosition;  // without one nothing moves
  Engine::Event<> DestinationReachedEvent;       // when it is there
  Engine::Event<> AnimationDoneEvent;            // and when it has stayed a moment: it can be hidden

  void Describe(Engine::Fields& fields) override;

 protected:
  void OnEnabled() override;

 private:
  Engine::Routine Fly(Engine::Vector3 target);

  float _animationTime = 0.5f;  // in seconds
  Engine::Curve _animationCurveX;
  Engine::Curve _animationCurveY;
};

}  // namespace Zal
