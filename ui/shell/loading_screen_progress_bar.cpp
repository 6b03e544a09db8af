#include "ui/shell/loading_screen_progress_bar.h"

#include <algorithm>

namespace Zal {

void LoadingScreenProgressBar::Describe(Engine::Fields& fields) {
  fields("_slider", _slider, Engine::OnSameObject{});
  fields("_stageMaxList", _stageMaxList);
}

void LoadingScreenProgressBar::UpdateBar(int64_t togo, int64_t max) {
  if (_stage >= _stageMaxList.size()) return;
  _maxValue = std::max(_maxValue, max);
  if (_maxValue <= 0) return;
  _currentValue = std::max(_currentValue, _maxValue - togo);
  const float low = _stage > 0 ? _stageMaxList[_stage - 1] : 0;
  const float high = _stageMaxList[_stage];
  _slider->SetValue(low + static_cast<float>(_currentValue) / static_cast<float>(_maxValue) * (high - low));
}

void LoadingScreenProgressBar::PushStage() {
  if (_stage >= _stageMaxList.size()) return;
  _maxValue = _currentValue = 0;
  _stage++;
}

void LoadingScreenProgressBar::SetActive(bool visible) {
  Owner().SetActive(visible);
  if (visible) return;
  _maxValue = _currentValue = 0;
  _stage = 0;
  _slider->SetValue(0);
}

}  // namespace Zal
