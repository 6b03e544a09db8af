// Lets something fly to the part of the interface that takes it up, as a reward does to its counter, and shrink on
// the way. It moves nothing itself: the caller gets each place and size. Goes when it is over.
//
//   auto& flight = Owner().Add<DispatchSequence>();
//   flight.Setup({.Target = counter, .ObjectToMove = coin, .Duration = 0.5f, .UpdatePositionCallback = ...});
//   flight.StartSequence();
#pragma once
#include <functional>

#include "core/tween/easing.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Zal {

struct SequenceParameters {
  using Update = std::function<void(Engine::Vector3 value, float progress)>;

  Engine::Ref<Engine::SceneObject> Target;
  Engine::Ref<Engine::SceneObject> ObjectToMove;
  float Duration = 0;  // seconds
  EasingType EasingPosition = EasingType::Linear;
  EasingType EasingScale = EasingType::Linear;
  Engine::Vector3 EndScale = {1, 1, 1};
  // Each may be none.
  std::function<void()> EndCallback = {};
  Update UpdatePositionCallback = {};
  Update UpdateScaleCallback = {};
};

class DispatchSequence : public Engine::Component {
 public:
  void Setup(SequenceParameters parameters) { _parameters = std::move(parameters); }
  void StartSequence();

 private:
  static Engine::Routine Play(Engine::Ref<DispatchSequence> self);

  SequenceParameters _parameters;
};

}  // namespace Zal
