#include "map/drone/camera_swing.h"

#include <algorithm>

namespace Zal {

namespace {

constexpr float PULL = 40;         // back to rest, for each degree
constexpr float LEVER = 10'000;    // degrees a second², for each metre a second² of a mass of 1
constexpr float AIR = 0.05f;       // of the drag
constexpr float LONGEST = 0.025f;  // seconds: larger steps would shake it
constexpr float FARTHEST = 8;      // degrees

}  // namespace

void CameraSwing::Step(float speedBefore, float speed, float seconds) {
  if (seconds <= 0) return;
  const float push = ((speed - speedBefore) / seconds + AIR * _drag * speed) * LEVER / std::max(_mass, 1.0f);
  for (float left = seconds; left > 0; left -= LONGEST) {
    const float step = std::min(left, LONGEST);
    _turn += (-push - PULL * _angle - _angularDrag * _turn) * step;
    _angle = std::clamp(_angle + _turn * step, -FARTHEST, FARTHEST);
  }
}

}  // namespace Zal
