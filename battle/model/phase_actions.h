// All kinds of phase actions. Each tells its event what its fields say.
#pragma once
#include "battle/model/ability_result.h"
#include "battle/model/phase_action.h"

namespace Zal {

namespace PhaseActionTypes {
constexpr std::string_view ADD_UNITS_TO_MATCH = "aum";
constexpr std::string_view ADD_UNIT_TO_BOARD = "au";
constexpr std::string_view ADD_UNIT_TO_BOARD_TOGETHER = "aut";
constexpr std::string_view REMOVE_UNIT_FROM_BOARD = "ru";
constexpr std::string_view SWAP_UNIT = "su";
constexpr std::string_view SWITCH_UNIT = "swu";
constexpr std::string_view ABILITY_PREVIEW = "ap";
constexpr std::string_view ABILITY_RESULT = "ar";
constexpr std::string_view PASSIVE_RESULT = "pr";
constexpr std::string_view STATUS_EFFECTS_RESULT = "ser";
constexpr std::string_view CURRENT_POINTS = "cp";
constexpr std::string_view ABILITY_COOLDOWNS_CHANGED = "acd";
constexpr std::string_view STATUS_EFFECT_CHANGED = "sedc";
constexpr std::string_view UNIT_SPEED = "us";
constexpr std::string_view WILL_SWAP = "uws";
constexpr std::string_view PRE_ON_ESCAPE = "preoe";
constexpr std::string_view POST_ON_ESCAPE = "posoe";
constexpr std::string_view ON_REVENGE = "rvg";
constexpr std::string_view UPDATE_UNIT_ROUND = "uur";
}  // namespace PhaseActionTypes

// All creatures of both sides.
class PhaseAction_AddUnitsToMatch : public PhaseAction {
 public:
  PhaseAction_AddUnitsToMatch() : PhaseAction(PhaseActionTypes::ADD_UNITS_TO_MATCH) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  std::vector<Ptr<UnitDescriptor>> Units;
};

class PhaseAction_AddUnitToBoard : public PhaseAction {
 public:
  PhaseAction_AddUnitToBoard() : PhaseAction(PhaseActionTypes::ADD_UNIT_TO_BOARD) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  int32_t UnitId = 0;
  int32_t PlayerSeatId = 0;
};

class PhaseAction_AddUnitToBoardTogether : public PhaseAction {
 public:
  PhaseAction_AddUnitToBoardTogether() : PhaseAction(PhaseActionTypes::ADD_UNIT_TO_BOARD_TOGETHER) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  std::vector<int32_t> UnitIds;
};

class PhaseAction_RemoveUnitFromBoard : public PhaseAction {
 public:
  PhaseAction_RemoveUnitFromBoard() : PhaseAction(PhaseActionTypes::REMOVE_UNIT_FROM_BOARD) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  int32_t UnitId = 0;
};

// A creature leaves for one from the hand.
class PhaseAction_SwapUnit : public PhaseAction {
 public:
  PhaseAction_SwapUnit() : PhaseAction(PhaseActionTypes::SWAP_UNIT) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  int32_t Swap_From = 0;
  int32_t Swap_To = 0;
};

// Two creatures on the board change places, or one of them was held.
class PhaseAction_SwitchUnit : public PhaseAction {
 public:
  PhaseAction_SwitchUnit() : PhaseAction(PhaseActionTypes::SWITCH_UNIT) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  Ptr<UnitDescriptor> Switch_From;
  Ptr<UnitDescriptor> Switch_To;
  bool IsPrevented = false;

 private:
  Ptr<Parameters> ParametersOf(int32_t unitId) const;
};

class PhaseAction_AbilityPreview : public PhaseAction {
 public:
  PhaseAction_AbilityPreview() : PhaseAction(PhaseActionTypes::ABILITY_PREVIEW) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  std::vector<Ptr<AbilityPreview>> AbilityPreviews;
};

class PhaseAction_AbilityResult : public PhaseAction {
 public:
  PhaseAction_AbilityResult() : PhaseAction(PhaseActionTypes::ABILITY_RESULT) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  Ptr<Zal::AbilityResult> AbilityResult;

 protected:
  void OnRead() override;
};

// What a server may send of passives. Nothing is to be seen of it.
class PhaseAction_PassiveResult : public PhaseAction {
 public:
  PhaseAction_PassiveResult() : PhaseAction(PhaseActionTypes::PASSIVE_RESULT) {}
  void Execute() const override {}
};

// Effects act at the start of a turn, such as a wound that bleeds.
class PhaseAction_StatusEffectResult : public PhaseAction {
 public:
  PhaseAction_StatusEffectResult() : PhaseAction(PhaseActionTypes::STATUS_EFFECTS_RESULT) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  Ptr<UnitDescriptor> Unit;
  Ptr<Result> ResultEffect;  // only a Result_Effect counts
  int64_t ResultHealingSum = 0;
};

class PhaseAction_CurrentPoints : public PhaseAction {
 public:
  PhaseAction_CurrentPoints() : PhaseAction(PhaseActionTypes::CURRENT_POINTS) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  int64_t PlayerSeatId = 0;
  int32_t Points = 0;  // the seat's new total
  bool Init = false;
};

class PhaseAction_AbilityCooldownsChanged : public PhaseAction {
 public:
  PhaseAction_AbilityCooldownsChanged() : PhaseAction(PhaseActionTypes::ABILITY_COOLDOWNS_CHANGED) {}
  void Describe(Fields& fields) override;
  // Raises an event for each ability.
  void Execute() const override;
  int32_t UnitId = 0;
  std::vector<Ptr<AbilityCooldownKeyValue>> AbilityCooldowns;
};

class PhaseAction_StatusEffectsChanged : public PhaseAction {
 public:
  PhaseAction_StatusEffectsChanged() : PhaseAction(PhaseActionTypes::STATUS_EFFECT_CHANGED) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  Ptr<BattleEffect> Effect;
  Ptr<UnitDescriptor> Unit;
};

class PhaseAction_UnitSpeed : public PhaseAction {
 public:
  PhaseAction_UnitSpeed() : PhaseAction(PhaseActionTypes::UNIT_SPEED) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  std::vector<Ptr<SpeedValueCause>> SpeedUnits;
  std::vector<int32_t> SpeedUnitsOld;  // an older form: the speeds of units 1, 2 and so on
  int64_t Delay = 0;                   // in milliseconds

 protected:
  void OnRead() override;
};

// About one creature, which is swapped out.
class PhaseActionOfUnit : public PhaseAction {
 public:
  void Describe(Fields& fields) override;
  int64_t UnitId = -1;

 protected:
  using PhaseAction::PhaseAction;
  Ptr<Parameters> ParametersOfUnit() const;
};

class PhaseAction_WillSwap : public PhaseActionOfUnit {
 public:
  PhaseAction_WillSwap() : PhaseActionOfUnit(PhaseActionTypes::WILL_SWAP) {}
  void Execute() const override;
};

// Before and after the ability with which an opponent answers an escape.
class PhaseAction_PreOnEscape : public PhaseActionOfUnit {
 public:
  PhaseAction_PreOnEscape() : PhaseActionOfUnit(PhaseActionTypes::PRE_ON_ESCAPE) {}
  void Execute() const override;
};
class PhaseAction_PostOnEscape : public PhaseActionOfUnit {
 public:
  PhaseAction_PostOnEscape() : PhaseActionOfUnit(PhaseActionTypes::POST_ON_ESCAPE) {}
  void Execute() const override;
};

// The seats that lost a creature and may take revenge in the coming turn.
class PhaseAction_OnRevenge : public PhaseAction {
 public:
  PhaseAction_OnRevenge() : PhaseAction(PhaseActionTypes::ON_REVENGE) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  std::vector<int64_t> PlayerSeatIds;
};

// A boss goes on with its next round.
class PhaseAction_UpdateUnitRound : public PhaseAction {
 public:
  PhaseAction_UpdateUnitRound() : PhaseAction(PhaseActionTypes::UPDATE_UNIT_ROUND) {}
  void Describe(Fields& fields) override;
  void Execute() const override;
  std::vector<Ptr<UnitDescriptor>> UnitsRound;
};

}  // namespace Zal
