// Plays the waves of a scent around the player, and goes on with them where they were after the map was hidden.
#pragma once
#include "engine/animation/animator.h"

namespace Zal {

class RadarPheromoneAnimationController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_animator", _animator); }

  void TriggerAnim();
  void ClearAnim();
  bool IsActive() const { return _isActive; }

 private:
  static constexpr const char* STATE = "Anim_Vfx_Radar_Pheromone";

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _animator->SetEnabled(false); }

  Engine::Ref<Engine::Animator> _animator;
  bool _isActive = false;
  float _normalizedTime = 0;  // of the present state; 1 is its end
};

}  // namespace Zal
