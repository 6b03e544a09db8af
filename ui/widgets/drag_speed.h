// How fast the finger or mouse has moved of late, for what keeps moving after a swipe. There once, on the map.
// Main thread only.
#pragma once
#include <deque>

#include "core/singleton/component_singleton.h"
#include "engine/math/vector.h"

namespace Zal {

class DragSpeed : public ComponentSingleton<DragSpeed> {
 public:
  static constexpr float QUEUE_TIME = 0.2f;  // so many seconds are remembered

  // Over the last seconds, in widths and heights of the screen per second; nothing right after a press.
  // Throws for more time than is remembered.
  Engine::Vector2 GetAverageLinearSpeed(float overDuration) const;

 private:
  struct Frame {
    float Duration;
    Engine::Vector2 PositionOffset;
  };
  void OnFrame() override;

  std::deque<Frame> _speedHistory;  // the newest first
  Engine::Vector2 _lastPosition;
  bool _wasPressed = false;
};

}  // namespace Zal
