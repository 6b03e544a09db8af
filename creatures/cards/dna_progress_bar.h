// Counts a creature's DNA up to what its next level takes, and down again once that is paid. What is more than
// needed is counted on while the bar stays full.
//
//   fields("_dnaBar", _dnaBar);                                   // a Ref<DnaProgressBar>
//   _dnaBar->MaxVisual = resource->GetVisualMax();
//   _dnaBar->GoUp({.Current = 40, .Max = 100, .FinalValue = 120});
#pragma once
#include "core/tween/easing.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"

namespace Zal {

class DnaProgressBar : public Engine::Component {
 public:
  using Callback = std::function<void()>;
  struct Increase {
    int32_t Current = 0, Max = 0;
    bool IsMaxLevel = false;
    int32_t FinalValue = 0;
    bool WasThere = false;  // only the bar is new, as after GoDown with what is left
    Callback WhenDone = nullptr;
    Callback WhenFull = nullptr;  // called on the way, if it becomes full
  };

  void Describe(Engine::Fields& fields) override;

  // Without any movement.
  void Show(int32_t value, int32_t max, bool isMaxLevel);
  // The latest movement counts. One that is replaced calls nobody.
  void GoUp(const Increase& increase);
  // What is left once that is paid stays in the text.
  void GoDown(int32_t max, Callback whenDone, int32_t left = 0);

  int64_t MaxVisual = 0;  // greater amounts are shown as this and a plus

 private:
  struct Movement {
    float Delay, Duration;
    EasingType Easing;
  };
  enum class Shows { Text, Bar, All };
  Engine::Routine Rise(Increase increase);
  Engine::Routine Fall(Callback whenDone);
  Engine::Routine Lerp(int32_t from, int32_t to, Movement movement, Shows shows);
  void UpdateText(float value);

  Engine::Ref<Engine::Slider> _slider;
  Engine::Ref<Engine::Text> _text;
  float _durationGoUp = 0.6f, _delayUp = 0, _durationGoDown = 0.5f, _delayDown = 0, _durationExtra = 0.4f;
  EasingType _easingUp = EasingType::Linear, _easingDown = EasingType::Linear,
             _easingExtra = EasingType::Linear;

  int32_t _max = 0, _currentValue = 0, _left = 0;
  bool _isMaxLevel = false;
  Engine::RoutineHandle _movement;
};

}  // namespace Zal
