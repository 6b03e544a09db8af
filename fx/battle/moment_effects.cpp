#include "fx/battle/moment_effects.h"

#include "battle/model/ability_result.h"
#include "battle/model/result_parameters.h"
#include "battle/model/speed_bar_trigger.h"
#include "engine/core/contains.h"
#include "events/battle_effect_events.h"
#include "events/battle_playback_events.h"
#include "events/health_bar_events.h"
#include "fx/effects/blood_manager.h"

namespace Zal {

namespace Keys = ResultParameters;

// --- From animations

void VfxFromAnimComponent::Listen() {
  using namespace EventDelegate;
  for (auto* event : {&TriggerVfxAttack, &TriggerVfxChargingUp, &TriggerVfxStep}) {
    _listeners.Add(*event, [this](int32_t unitId, const Ptr<Parameters>& wishes) {
      if (IsMine(unitId) && _unit->IsVisible && !_unit->IsFaded) PlayAll(*wishes);
    });
  }
}

void VfxFromAnimComponent::PlayAll(const Parameters& wishes) {
  if (!wishes.hasParam(Keys::VFX_NAMES)) return;
  Manner manner{.IsCritical = wishes.getParam(Keys::IS_CRITICAL)};
  if (wishes.hasParam(Keys::COLOR_BLOOD)) manner.Blood = wishes.getParam(Keys::COLOR_BLOOD);
  const bool showsBlood = wishes.getParam(Keys::SHOULD_SHOW_BLOOD);
  for (const std::string& name : wishes.getParam(Keys::VFX_NAMES)) {
    const Ptr<VfxData> data = FindData(name);
    if (!data || (data->IsBlood && !showsBlood)) continue;
    manner.Comes = data->IsBlood ? Vfx::Comes::Seldom : Vfx::Comes::Often;
    Play(data, manner, nullptr);
  }
}

// --- Hits and heals

void VfxHitReactComponent::Listen() {
  Initialize();
  TreatTypes({VfxTypes::Damages, VfxTypes::Heal});
  _listeners.Add(EventDelegate::VfxHitReactSet, [this](const Ptr<HitResult>& hit) {
    if (hit && IsMine(hit->TargetedUnitId))
      _isHitFromRight = hit->HitReact == HitResult::HitReactDirection::Right;
  });
}

bool VfxHitReactComponent::ExecuteVfx(int32_t vfxKey) {
  const auto result = GetVfxParameters(vfxKey);
  if (!result) return false;
  const bool isHeal = result->getParam(Keys::RESULT_TYPE) == Result::HEAL;
  const Manner manner{
      .VfxKey = vfxKey, .IsCritical = result->getParam(Keys::IS_CRITICAL), .Comes = Vfx::Comes::Often};
  const bool isShown = isHeal ? bool(Play("Heal", manner)) : ShowHit(*result, manner);
  // Nobody may wait for what can't be seen.
  if (!isShown) ConsumeVfx(vfxKey);
  return isShown;
}

bool VfxHitReactComponent::ShowHit(const Parameters& hit, const Manner& manner) {
  const bool isOfHealth = hit.getParam(Keys::HIT_REACT_TYPE) == HitResult::HP_BASED_DAMAGE;
  const bool isShown{Play(isOfHealth ? "DamageMaxHP" : "Hit", manner)};
  const auto special = hit.getParam(Keys::SPECIAL_EFFECTS);
  if (Engine::Contains(special, HitResult::BY_DODGE)) Play("Evade");
  const bool bleeds =
      hit.getParam(Keys::AMOUNT) < 0 && !BloodManager::IsBloodDisabledForUnit(_unit->CreatureId);
  if (bleeds) Play(_isHitFromRight ? "HitBloodR" : "HitBloodL", {.IsCritical = manner.IsCritical});
  return isShown;
}

// --- Everything else

void VfxCustomComponent::Listen() {
  using namespace EventDelegate;
  const auto on = [this](Engine::LastingEvent<int32_t>& event, std::function<void()> act) {
    _listeners.Add(event, [this, act](int32_t unitId) {
      if (IsMine(unitId)) act();
    });
  };
  on(DazeActivatedEvent, [this] { Play("DazeActivation"); });
  on(TriggerVfxSwap, [this] { Play("ReturnToHand", {.Comes = Vfx::Comes::Often}); });
  on(TriggerAddVfxOnEscape, [this] { Begin(_escape, "OnEscape"); });
  on(TriggerRemoveVfxOnEscape, [this] { End(_escape); });
  on(TriggerAddVfxOnRevenge, [this] { Begin(_revenge, "Revenge"); });
  on(TriggerRemoveVfxOnRevenge, [this] { End(_revenge); });
  _listeners.Add(RemoveUnitFromBoardCompletedEvent, [this](const Ref<Unit>& unit) {
    if (unit == _unit) End(_revenge);
  });
  _listeners.Add(HealthChangeOverTimeEvent, [this](int32_t unitId, int32_t amount) {
    if (IsMine(unitId)) OnHealthChange(amount);
  });
  _listeners.Add(TriggerVfxSpeed, [this](int32_t unitId, SpeedBarTrigger trigger) {
    if (IsMine(unitId) && trigger == SpeedBarTrigger::PriorityIn && !_unit->IsDead())
      Play("ActFirst", {.Comes = Vfx::Comes::Often});
  });
}

// Who stands before the camera dissolves, with all that surrounds him.
void VfxCustomComponent::OnFrame() {
  VfxComponent::OnFrame();
  for (const Ptr<Vfx>& vfx : {_escape, _revenge}) {
    if (vfx && !vfx->IsOver()) vfx->SetShown(_unit->IsVisible && !_unit->IsFaded);
  }
}

void VfxCustomComponent::OnHealthChange(int32_t amount) {
  if (!IsOnBoard() || amount == 0) return;
  if (amount > 0) {
    Play("Heal");
  } else if (!BloodManager::IsBloodDisabledForUnit(_unit->CreatureId)) {
    Play("DotBlood");
  }
}

void VfxCustomComponent::Begin(Ptr<Vfx>& vfx, std::string_view vfxName) {
  if (IsOnBoard() && !(vfx && !vfx->IsOver())) vfx = Play(vfxName, {.Lasts = Vfx::Lasts::UntilEnded});
}

void VfxCustomComponent::End(Ptr<Vfx>& vfx) {
  if (vfx) vfx->End();
  vfx = nullptr;
}

}  // namespace Zal
