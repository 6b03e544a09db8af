// A unit that can be seen: its model stands on the board and does what happens to it. Tiny creatures are groups of three
// bodies, which fall one by one as the group loses its health, and come back with it; the first one stays to the end.
// All others have one body.
//
// Its bodies are the children with an animator. AnimationController tells it what to do.
#pragma once
#include <memory>

#include "battle/match/creature_body.h"
#include "battle/match/unit.h"

namespace Zal {

class BattleCreature : public Unit {
 public:
  void Initialize() override;

  // --- What it is doing: that of its first body, which for most is the only one
  CreatureState GetCurrentState() const;
  // Of all bodies that are alive and not just coming back.
  void SetState(CreatureState state, int32_t number = -1);
  void SetState(CreatureState state, int32_t body, int32_t number);
  bool IsIdle() const override { return _isStarted && GetCurrentState() == CreatureState::Idle; }
  bool IsChargingUp() const override { return GetCurrentState() == CreatureState::ChargeUp; }
  bool IsDying() const;
  // For a while, it isn't to be seen.
  void SetFaded(bool isFaded, VfxFadeType fading);

  // --- The bodies of a tiny creature
  int32_t TinyCount() const { return static_cast<int32_t>(_bodies.size()); }
  int32_t TinyAliveVisuallyCount() const { return _tinyAliveVisuallyCount; }
  bool IsReinforcing() const;
  bool IsReinforcing(int32_t body) const;
  // The last body that is alive falls, if it isn't before the one that is named.
  void TriggerTinyDeath(int32_t body);
  void TriggerReinforcement(int32_t body);

 private:
  void OnFirstFrame() override { _isStarted = true; }
  void OnFrame() override;
  void OnUnitSetEnable(int32_t unitId, bool isEnabled) override;
  void OnForceUpdate() override;
  void SetAliveCount(int32_t count);

  std::vector<std::unique_ptr<CreatureBody>> _bodies;
  int32_t _tinyAliveVisuallyCount = 0;
  bool _isStarted = false;
};

}  // namespace Zal
