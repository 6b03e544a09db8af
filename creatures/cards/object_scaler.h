// Lets an object grow or shrink, as a card does that was chosen.
#pragma once
#include "core/tween/easing.h"
#include "engine/scene/component.h"

namespace Zal {

class ObjectScaler : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  void SetLimits(float min, float max) {
    _minScale = min;
    _maxScale = max;
  }
  void ScaleUp() { ScaleTo(_maxScale); }
  void ScaleDown() { ScaleTo(_minScale); }
  void Reset();

 private:
  void ScaleTo(float scale);

  EasingType _easing = EasingType::Linear;
  float _duration = 0.1f, _minScale = 0.8f, _maxScale = 1.2f;
  Engine::RoutineHandle _scaling;
};

}  // namespace Zal
