#include "creatures/cards/dna_progress_bar.h"

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "content/audio/audio_manager.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "creatures/cards/dna_slider.h"

namespace Zal {

void DnaProgressBar::Describe(Engine::Fields& fields) {
  fields("_dnaSlider", _slider);
  fields("_dnaText", _text);
  fields("_durationGoUp", _durationGoUp);
  fields("_delayUp", _delayUp);
  fields("_easingUp", _easingUp);
  fields("_durationGoDown", _durationGoDown);
  fields("_delayDown", _delayDown);
  fields("_easingDown", _easingDown);
  fields("_durationExtra", _durationExtra);
  fields("_easingExtra", _easingExtra);
}

void DnaProgressBar::Show(int32_t value, int32_t max, bool isMaxLevel) {
  _movement.Stop();
  _max = max;
  _isMaxLevel = isMaxLevel;
  UpdateText(float(value));
  _slider->SetNormalisedValue(max > 0 ? float(value) / float(max) : 1);
}

void DnaProgressBar::GoUp(const Increase& increase) {
  _movement.Stop();
  _max = increase.Max;
  _currentValue = increase.Current;
  _isMaxLevel = increase.IsMaxLevel;
  _left = 0;
  _movement = Start(Rise(increase));
}

void DnaProgressBar::GoDown(int32_t max, Callback whenDone, int32_t left) {
  _movement.Stop();
  _max = max;
  _isMaxLevel = false;
  _left = left;
  _movement = Start(Fall(std::move(whenDone)));
}

Engine::Routine DnaProgressBar::Rise(Increase increase) {
  const int32_t full = std::min(increase.Max, increase.FinalValue);
  if (increase.Current < increase.Max) {
    if (increase.FinalValue >= increase.Max) AudioManager::Instance().PlayPointIncreaseSound();
    if (increase.WasThere) UpdateText(float(increase.FinalValue));
    const Shows shows = increase.WasThere ? Shows::Bar : Shows::All;
    co_await Lerp(increase.Current, full, {_delayUp, _durationGoUp, _easingUp}, shows);
    if (increase.FinalValue >= increase.Max && increase.WhenFull) increase.WhenFull();
  }
  if (increase.Current >= increase.Max || increase.FinalValue >= increase.Max) {
    const int32_t from = increase.WasThere ? increase.FinalValue : std::max(increase.Current, full);
    co_await Lerp(from, increase.FinalValue, {0, _durationExtra, _easingExtra}, Shows::Text);
  }
  if (increase.WhenDone) increase.WhenDone();
}

Engine::Routine DnaProgressBar::Fall(Callback whenDone) {
  co_await Lerp(_max, 0, {_delayDown, _durationGoDown, _easingDown}, Shows::All);
  if (whenDone) whenDone();
}

Engine::Routine DnaProgressBar::Lerp(int32_t from, int32_t to, Movement movement, Shows shows) {
  const std::function<void(float)> show = [=, this](float progress) {
    const float value = float(from) + float(to - from) * progress;
    if (shows != Shows::Bar) UpdateText(value + float(_left));
    if (shows != Shows::Text) _slider->SetNormalisedValue(_max > 0 ? value / float(_max) : 1);
  };
  show(0);
  if (movement.Delay > 0) co_await Engine::Seconds(movement.Delay);
  co_await Animate(movement.Duration, TweenUtil::GetEasingFunction(movement.Easing), show);
}

void DnaProgressBar::UpdateText(float value) {
  _currentValue = Orvex::ToInteger<int32_t>(value);
  const std::string shown = DnaText(_currentValue, MaxVisual);
  _text->SetText(_isMaxLevel ? Localize("IDS_RATIO_MAX", {shown}) : Orvex::Format("{0}/{1}", shown, _max));
}

}  // namespace Zal
