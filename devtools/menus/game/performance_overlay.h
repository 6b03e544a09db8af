// How smoothly the game runs and how much memory it takes, over everything else. Green is good, yellow passable.
#pragma once
#include <deque>

#include "engine/interface/text.h"

namespace Zal {

class PerformanceOverlay : public Engine::Component {
 public:
  static constexpr float UpdateInterval = 0.5f;  // seconds
  static constexpr size_t MaxFpsSamples = 100, MaxMemorySamples = 100;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override { _timeToNextInterval = UpdateInterval; }
  void OnFrame() override;
  float CurrentRate() const;
  void ShowRates(float rate);
  void ShowMemory();

  struct Frame {
    float Seconds, Rate;
  };
  Engine::Ref<Engine::Text> _textFps, _textMemory;
  std::deque<Frame> _frames;
  std::deque<float> _averageRates, _memorySamples;  // in MB
  float _timeToNextInterval = 0;
};

}  // namespace Zal
