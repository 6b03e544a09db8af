// Moves one value from a start to an end. Its owner advances it once per frame, as in
//
//   Tween<int64_t> tween(0.5f, shown, earned, Interpolation::Interpolate, Easing::QuartEaseOut);
//   tween.OnUpdate.Add(...);
//   while (tween.Play(world.Clock.Delta())) co_await NextFrame();
//
// Each step shows the value that the step before reached: the first one the start, whatever time has passed.
#pragma once
#include <algorithm>

#include "core/tween/easing.h"
#include "core/tween/interpolation.h"
#include "engine/core/event.h"

namespace Zal {

template <class T>
class Tween {
 public:
  using InterpolationFunction = T (*)(T first, T second, float scale);

  // Without a length it shows its start, then its end.
  Tween(float duration, T start, T end, InterpolationFunction interpolation, EasingFunction easing)
      : _duration(duration), _start(start), _end(end), _interpolation(interpolation), _easing(easing) {}

  Engine::Event<T /*value*/, float /*progress*/> OnUpdate;
  Engine::Event<> OnFinish;

  float Duration() const { return _duration; }

  // Advances by some seconds; false once the end has been shown. Reversed, the values run from the end to the
  // start.
  bool Play(float elapsed, bool reverse = false) {
    if (_finished) return false;
    const float eased = _easing(reverse ? 1 - _progress : _progress);
    OnUpdate.Raise(_interpolation(_start, _end, eased), _progress);
    if (_progress != 1) {
      _progress = _duration > 0 ? std::min(_progress + elapsed / _duration, 1.0f) : 1;
      return true;
    }
    _finished = true;
    OnFinish.Raise();
    return false;
  }

  // Goes to a progress from 0 to 1, and plays on from there even when it had ended.
  void Seek(float progress) {
    _finished = false;
    _progress = std::clamp(progress, 0.0f, 1.0f);
  }

 private:
  const float _duration;
  const T _start, _end;
  const InterpolationFunction _interpolation;
  const EasingFunction _easing;
  float _progress = 0;
  bool _finished = false;
};

}  // namespace Zal
