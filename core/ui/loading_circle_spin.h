// Turns what waits in steps, like a clockwork.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class LoadingScreenSpinningCircle : public Engine::Component {
 public:
  explicit LoadingScreenSpinningCircle(float step = 20) : _step(step) {}

 private:
  void OnFrame() override;
  const float _step;  // in degrees
  float _currentTime = 0;
};
class Loading_Circle_Spin : public LoadingScreenSpinningCircle {
 public:
  Loading_Circle_Spin() : LoadingScreenSpinningCircle(10) {}
};

}  // namespace Zal
