#include "devtools/menus/game/performance_overlay.h"

#include <algorithm>
#include <numeric>

#include "base/values/text.h"
#include "devtools/menus/game/overlay_text.h"
#include "engine/device/memory.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr float MOST_FRAMES = 60;
constexpr size_t TEN_SECONDS = 20;  // of updates
constexpr float MEGABYTE = 1 << 20;
constexpr Engine::Colour GREEN{0, 1, 0, 1}, YELLOW{1, 0.92156863f, 0.015686275f, 1}, RED{1, 0, 0, 1};

template <class T>
void Keep(std::deque<T>& samples, const T& sample, size_t most) {
  samples.push_back(sample);
  if (samples.size() > most) samples.pop_front();
}

}  // namespace

void PerformanceOverlay::Describe(Engine::Fields& fields) {
  fields("_textFps", _textFps);
  fields("_textMemory", _textMemory);
}

void PerformanceOverlay::ArrangeTemplate() {
  CoverScreen(*this);
  PutAtTop(*_textFps, 170, 40, 0, 1);
  PutAtTop(*_textMemory, 210, 40, 0, 1);
}

void PerformanceOverlay::OnFrame() {
  const Engine::Clock& clock = GetWorld().Clock;
  const float seconds = clock.UnscaledDelta();
  if (seconds <= 0) return;
  Keep(_frames, {seconds, std::min(clock.Scale / seconds, MOST_FRAMES)}, MaxFpsSamples);
  _timeToNextInterval -= seconds;
  if (_timeToNextInterval > 0) return;
  ShowRates(CurrentRate());
  ShowMemory();
  _timeToNextInterval = UpdateInterval;
}

// Of the latest frames that fill the interval, each by its length.
float PerformanceOverlay::CurrentRate() const {
  float total = 0, weighted = 0;
  for (auto frame = _frames.rbegin(); frame != _frames.rend() && total <= UpdateInterval; ++frame) {
    total += frame->Seconds;
    weighted += frame->Seconds * frame->Rate;
  }
  return weighted / total;
}

void PerformanceOverlay::ShowRates(float rate) {
  Keep(_averageRates, rate, MaxFpsSamples);
  const size_t count = std::min(_averageRates.size(), TEN_SECONDS);
  const float average =
      std::accumulate(_averageRates.end() - ptrdiff_t(count), _averageRates.end(), 0.0f) / float(count);
  _textFps->SetText(Orvex::Format("Frame rate: {0:F0} FPS, last 10 sec: {1:F0}", rate, average));
  _textFps->Colour = rate >= 40 ? GREEN : rate >= 25 ? YELLOW : RED;
}

void PerformanceOverlay::ShowMemory() {
  Keep(_memorySamples, float(Engine::Memory::AllocatedBytes()) / MEGABYTE, MaxMemorySamples);
  const auto [least, most] = std::ranges::minmax(_memorySamples);
  const float total = float(Engine::Memory::ProcessBytes()) / MEGABYTE;
  _textMemory->SetText(
      Orvex::Format("Memory: {0:F1} to {1:F1} MB, with files {2:F0} MB", least, most, total));
  _textMemory->Colour = total < 270 ? GREEN : total < 295 ? YELLOW : RED;
}

}  // namespace Zal
