// Shows a change over some seconds, once a frame:
//
//   Start(Animate(0.5f, Easing::BackEaseOut, [this](float progress) {
//     Owner().LocalScale = Vector3(1, 1, 1) * progress;
//   }));
#pragma once
#include <functional>

#include "core/tween/easing.h"
#include "engine/scene/routine.h"

namespace Zal {

// What is shown is told the eased progress: at once that of the start, in the end exactly that of the end.
Engine::Routine Animate(float seconds, EasingFunction easing, std::function<void(float progress)> show);

}  // namespace Zal
