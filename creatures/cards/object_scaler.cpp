#include "creatures/cards/object_scaler.h"

#include "core/tween/animate.h"

namespace Zal {

void ObjectScaler::Describe(Engine::Fields& fields) {
  fields("_easing", _easing);
  fields("_duration", _duration);
  fields("_minScale", _minScale);
  fields("_maxScale", _maxScale);
}

void ObjectScaler::Reset() {
  _scaling.Stop();
  Owner().LocalScale = {_minScale, _minScale, 1};
}

// The latest one counts.
void ObjectScaler::ScaleTo(float scale) {
  _scaling.Stop();
  const Engine::Vector3 from = Owner().LocalScale, to{scale, scale, 1};
  _scaling = Start(Animate(_duration, TweenUtil::GetEasingFunction(_easing), [=, this](float progress) {
    Owner().LocalScale = from + (to - from) * progress;
  }));
}

}  // namespace Zal
