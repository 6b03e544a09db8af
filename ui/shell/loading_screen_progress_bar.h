// A progress bar in stages, each of which fills its own part of the bar. Within a stage it only moves back
// when there is more to do than before.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/interface/slider.h"

namespace Zal {

class LoadingScreenProgressBar : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Shows how much of the stage is left to do. Nothing moves any more once all stages are over.
  void UpdateBar(int64_t togo, int64_t max);
  void PushStage();
  void FillBar() { _slider->SetValue(1); }

  // Hiding it takes it back to its beginning.
  void SetActive(bool visible);
  bool IsActive() const { return Owner().IsActiveSelf(); }

 private:
  Engine::Ref<Engine::Slider> _slider;
  std::vector<float> _stageMaxList{1};  // where each stage ends, from 0 to 1
  size_t _stage = 0;
  int64_t _maxValue = 0;
  int64_t _currentValue = 0;
};

}  // namespace Zal
