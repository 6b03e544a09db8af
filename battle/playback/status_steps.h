// Steps that take a moment of their own: effects that bleed or heal at the start of a turn, and the order of the turn.
#pragma once
#include "battle/match/intended_action.h"
#include "battle/model/ability_result.h"

namespace Zal {

// The effect's name rises over the creature, and then what it does to its health.
class IntendedStatusEffectResult : public IntendedAction {
 public:
  explicit IntendedStatusEffectResult(const Ptr<Parameters>& given);

 protected:
  void Execute() override;
  void UpdateExecution() override;
  void ForceCompletionImpl() override;

 private:
  void AddUp(const Result_Effect& effects);
  void ShowChange() const;

  const Ptr<UnitDescriptor> _unit;  // afterwards
  const int32_t _healed;            // what was really healed
  Ptr<BattleEffect> _effect;        // the first one that has something to show
  int32_t _damage = 0;
  std::optional<int32_t> _healing;  // what the effects would heal
  float _timer = 0;
};

// The interface shows who acts when.
class IntendedUnitSpeed : public IntendedAction {
 public:
  explicit IntendedUnitSpeed(const Ptr<Parameters>& given);

 protected:
  void Execute() override;
  void UpdateExecution() override;
  void ForceCompletionImpl() override;

 private:
  const std::vector<Ptr<SpeedValueCause>> _speeds;
  const float _duration;
  float _timer = 0;
};

}  // namespace Zal
