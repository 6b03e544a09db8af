// Slows the whole game down for a moment, with the creatures' sounds, and brings it back to its pace: while
// the boss of a raid falls, and while it rejoices.
#pragma once
#include "core/singleton/component_singleton.h"
#include "core/tween/easing.h"

namespace Zal {

class TimescaleController : public ComponentSingleton<TimescaleController> {
 public:
  // Refused while a slow motion goes on.
  void BeginTimescale(float target, float seconds, EasingFunction easing);
  void EndTimescale(float seconds, EasingFunction easing);

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  void ChangeTo(float target, float seconds, EasingFunction easing);
  void Apply(float scale);
  void Finish();
  void OnAnimation(int32_t unitId, const std::string& animation, bool hasBegun);

  std::vector<int32_t> _audioEventIds;
  bool _timescaleInProgress = false;
  Engine::RoutineHandle _change;
};

}  // namespace Zal
