// A sanctuary's level, and how far it is from the next one. Points that care brings run up the bar. In the sanctuary, a
// tap tells the numbers for a moment.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "fx/interface/confetti.h"

namespace Zal {

class SanctuaryLevelController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // While it is set, new points are only kept: they show when the reward has flown here.
  bool WaitingForPointsAnimation = false;
  // One that is closed has no level.
  void InitSanctuaryLevel(int64_t sanctuaryPoint, bool isActive, bool fromAnimation);
  bool IsLevelMax() const;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

  int32_t TargetLevel() const;
  void SetLevel();
  void Celebrate();
  void SetSanctuaryLevelText();
  void ShowExperience();

  Engine::Ref<Engine::Button> _expBarButton;
  Engine::Ref<Engine::Text> _textLevel, _textExp;
  Engine::Ref<Engine::Slider> _progressLevel;
  Engine::Ref<Confetti> _confetti;

  int64_t _targetSancPoints = 0;
  bool _isActive = false;
  int32_t _shownLevel = -1;
  float _shown = 0, _target = 0;  // the bar, from 0 to 1; it goes up to 2 when it passes a level on its way
  bool _passesLevel = false;
  float _experienceFor = 0;  // seconds that the numbers are still seen
};

}  // namespace Zal
