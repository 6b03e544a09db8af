// Measures how smoothly the game runs, and how much memory it takes, in each of its large parts. When the player goes on to the
// next one, or leaves the game, the maker's analytics get the figures of the last. There once, and in every scene.
#pragma once
#include <limits>
#include <map>
#include <optional>
#include <string>

#include "core/singleton/component_singleton.h"
#include "events/forward.h"

namespace Zal {

enum class GameSection { Bootstrap, Map, Drone, Lab, Store, Battle, IOT };

// Of the samples that were taken.
class Samples {
 public:
  void Add(double value);
  int32_t Count() const { return _count; }
  double Average() const { return _count ? _total / _count : 0; }
  double Least() const { return _least; }
  double Most() const { return _most; }

 private:
  double _least = std::numeric_limits<double>::max(), _most = std::numeric_limits<double>::lowest();
  double _total = 0;
  int32_t _count = 0;
};

struct SectionMetrics {
  GameSection Section;
  Samples FramesPerSecond = {}, AppMemory = {}, SystemMemory = {}, DrawCalls = {};  // memory in gigabytes
  double Seconds = 0;
};

class PerformanceMonitor : public ComponentSingleton<PerformanceMonitor> {
 public:
  static constexpr const char* EVENT = "PerformanceMonitor";

  // Ends the one before.
  void StartSection(GameSection section);
  // As analytics get them.
  static std::map<std::string, std::string> TextsOf(const SectionMetrics& metrics);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnPauseChanged(bool isPaused) override;
  void FollowState(GameState next);
  void TakeSample();
  void EndSection();

  std::optional<SectionMetrics> _metrics;
  double _frameSeconds = 0, _framesPerSecond = 0;  // smoothed
  double _sinceSample = 0;
};

}  // namespace Zal
