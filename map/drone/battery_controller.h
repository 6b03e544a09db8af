// The drone's battery: it runs down from the first shot on, warns, and ends the game.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class BatteryController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // How long a full battery lasts, in seconds, and how full it is at the start.
  void SetLife(float seconds, int32_t percent);
  // One that never runs down.
  void SetEndless();

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void Show();
  void CountDown(int32_t secondsLeft);
  void Pulse();

  Engine::Ref<Engine::GradientImage> _memberFrame;  // around the battery of members, which lasts longer
  Engine::Ref<Engine::Image> _batteryBar;
  Engine::Ref<Engine::Text> _countdown, _symbol, _memberSign;
  float _life = 60, _drained = 0;  // seconds
  int32_t _shownSeconds = -1;
  bool _isActive = false, _isEndless = false, _isLow = false;
};

}  // namespace Zal
