#include "map/world/radar_pheromone_animation_controller.h"

namespace Zal {

void RadarPheromoneAnimationController::TriggerAnim() {
  _isActive = true;
  _normalizedTime = 0;
  _animator->SetEnabled(true);
  _animator->SetTrigger("Reveal");
}

void RadarPheromoneAnimationController::ClearAnim() {
  _isActive = false;
  _animator->SetEnabled(false);
}

void RadarPheromoneAnimationController::OnEnabled() {
  if (!_isActive) return;
  _animator->SetEnabled(true);
  _animator->Play(STATE, _normalizedTime);
}

void RadarPheromoneAnimationController::OnFrame() {
  if (_isActive) _normalizedTime = _animator->NormalisedTime();
}

}  // namespace Zal
