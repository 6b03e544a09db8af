// Carries the picture of the ability that the player has tapped to his banner at the top, which then says what he will do.
// Once in a turn, unless the choice fails.
#pragma once
#include "creatures/abilities/ability_icon_controller.h"

namespace Zal {

class AbilityTraveler : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Where the flight ends.
  void SetTarget(const Engine::Component& target) { _end = target.Owner(); }

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  void StartTravel(const Engine::Ref<Engine::SceneObject>& start, int64_t playerSeatId, int32_t abilityId);
  void Arrive();

  Engine::Ref<AbilityIconController> _icon;
  Engine::Ref<Engine::SceneObject> _end;
  Engine::Vector3 _startPosition;
  float _time = -1;  // seconds since the start; below 0 for no flight
  bool _locked = false;
  int64_t _playerSeatId = 0;
  int32_t _abilityId = 0;
};

}  // namespace Zal
