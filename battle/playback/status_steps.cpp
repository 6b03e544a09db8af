#include "battle/playback/status_steps.h"

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/match/unit_helper.h"
#include "battle/model/phase_action_parameters.h"
#include "battle/model/speed_value_cause.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "events/health_bar_events.h"

namespace Zal {

namespace Keys = PhaseActionParameters;

namespace {

constexpr float TIME_OF_EFFECT_NAME = 1.2f;  // seconds

}  // namespace

// --- Bleeding and healing

IntendedStatusEffectResult::IntendedStatusEffectResult(const Ptr<Parameters>& given)
    : _unit(given->getParam(Keys::UNIT)), _healed(static_cast<int32_t>(given->getParam(Keys::HEALING_SUM))) {
  const auto effects = given->getParam(Keys::STATUS_EFFECT_RESULT);
  if (_unit && effects) AddUp(*effects);
}

void IntendedStatusEffectResult::AddUp(const Result_Effect& effects) {
  const float buff = _unit->GetHealReceivedBuff();
  for (const auto& effect : effects.Effects) {
    if (const auto wound = effect.As<BattleEffectDamageOverTime>()) {
      _damage += wound->DamagePerTick;
    } else if (const auto healing = effect.As<BattleEffectHealingOverTime>()) {
      const float amount = static_cast<float>(healing->HealingPerTick) * (1 + buff);
      _healing = _healing.value_or(0) + static_cast<int32_t>(amount);
    } else {
      continue;
    }
    if (!_effect) _effect = effect;
  }
}

void IntendedStatusEffectResult::Execute() {
  EventDelegate::FireOnStatusEffectApplied();
  if (_damage > 0 || _healing) return EventDelegate::FireGenerateEffectText(_effect, _effect->TargetId);
  ForceCompletionImpl();
  FinalizeExecution();
}

void IntendedStatusEffectResult::UpdateExecution() {
  _timer += Engine::World::Current().Clock.Delta();
  if (_timer < TIME_OF_EFFECT_NAME) return;
  ShowChange();
  FinalizeExecution();
}

void IntendedStatusEffectResult::ShowChange() const {
  const int32_t unitId = _effect->TargetId;
  const Ref<Unit> unit = MatchController::Instance().GetUnit(_unit->UnitId);
  const int32_t bodiesBefore = unit ? unit->GetCurrentHighestAliveTinyIndex() : -1;
  if (_healing) {
    // Of a tiny creature that has lost bodies, only what was really healed is told.
    const bool isHeldBack = unit && unit->IsTiny() && bodiesBefore + 1 < TINY_CREATURE_COUNT;
    EventDelegate::FireGenerateHealingText(isHeldBack ? _healed : *_healing, unitId);
  }
  if (_damage > 0) EventDelegate::FireGenerateDamageText(_damage, unitId, false, false);
  EventDelegate::OnUpdateStatusUnit(_unit);
  EventDelegate::FireHealthChangeOverTimeEvent(unitId, (_healing ? _healed : 0) - _damage);
  if (!unit) return;
  if (unit->IsDead()) return EventDelegate::FireDyingUnitEvent(_unit);
  if (unit->IsTiny())
    UnitHelper::TriggerTinyCountChangeEvents(bodiesBefore, unit->GetCurrentHighestAliveTinyIndex(), unit->Id);
}

void IntendedStatusEffectResult::ForceCompletionImpl() {
  if (!_unit) return;
  EventDelegate::OnUpdateStatusUnit(_unit);
  const Ref<Unit> unit = MatchController::Instance().GetUnit(_unit->UnitId);
  if (unit && unit->IsDead() && unit->State == UnitState::ON_BOARD)
    EventDelegate::FireRemoveUnitFromBoardEvent(unit->Id, false, true);
}

// --- The order of the turn

IntendedUnitSpeed::IntendedUnitSpeed(const Ptr<Parameters>& given)
    : _speeds(given->getParam(Keys::SPEED_UNITS)),
      _duration(static_cast<float>(given->getParam(Keys::DELAY)) / 1000) {}

void IntendedUnitSpeed::Execute() {
  for (const auto& speed : _speeds) {
    if (speed->GetSpeedCause() == SpeedValueCause::SpeedCauseEnum::ActFirst)
      EventDelegate::FireUnitSpeedPriority(speed->UnitId);
  }
  ForceCompletionImpl();
}

void IntendedUnitSpeed::UpdateExecution() {
  _timer += Engine::World::Current().Clock.Delta();
  if (_timer > _duration) FinalizeExecution();
}

void IntendedUnitSpeed::ForceCompletionImpl() { EventDelegate::FireUnitSpeedChanged(Id, _speeds); }

}  // namespace Zal
