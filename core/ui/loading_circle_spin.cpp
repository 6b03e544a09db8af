/*
 * Gathers frame time and turns its owner once 0.05 seconds are reached; the surplus is dropped, so
 * frames of 0.03 turn it every 0.06.
 */
#include "core/ui/loading_circle_spin.h"

#include "engine/scene/world.h"

namespace Zal {

void LoadingScreenSpinningCircle::OnFrame() {
  constexpr float SECONDS_A_STEP = 0.05f;
  _currentTime += GetWorld().Clock.Delta();
  if (_currentTime < SECONDS_A_STEP) return;
  _currentTime = 0;
  Owner().LocalRotation = Owner().LocalRotation * Engine::Quaternion::FromEuler(0, 0, -_step);
}

}  // namespace Zal
