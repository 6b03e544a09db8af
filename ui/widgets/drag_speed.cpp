#include "ui/widgets/drag_speed.h"

#include "base/values/text.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"

namespace Zal {

using Engine::Vector2;

void DragSpeed::OnFrame() {
  const Engine::InterfaceInput& input = Engine::InterfaceInput::Of(GetWorld());
  const Vector2 position = input.Position(), previous = std::exchange(_lastPosition, position);
  const bool isPressed = input.IsPressed(), wasPressed = std::exchange(_wasPressed, isPressed);
  if (isPressed && !wasPressed) return _speedHistory.clear();
  _speedHistory.push_front({GetWorld().Clock.Delta(), position - previous});
  float remembered = 0;
  for (const Frame& frame : _speedHistory) remembered += frame.Duration;
  while (remembered > QUEUE_TIME) {
    remembered -= _speedHistory.back().Duration;
    _speedHistory.pop_back();
  }
}

Vector2 DragSpeed::GetAverageLinearSpeed(float overDuration) const {
  if (overDuration > QUEUE_TIME) {
    throw Engine::ArgumentError(Orvex::Format(
        "GetAverageLinearSpeed(float overDuration), overDuration ({0}) has to be less or equals to queueTime "
        "({1})",
        overDuration, QUEUE_TIME));
  }
  float duration = 0;
  Vector2 way;
  for (const Frame& frame : _speedHistory) {
    if (duration > 0 && duration + frame.Duration > overDuration) break;
    duration += frame.Duration;
    way = way + frame.PositionOffset;
  }
  if (duration <= 0) return {};
  const Vector2 screen = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize;
  return {way.X / screen.X / duration, way.Y / screen.Y / duration};
}

}  // namespace Zal
