#include "battle/match/animation_controller.h"

#include "battle/match/match_controller.h"
#include "battle/model/ability_result.h"
#include "data/records/battles/reactive_passive_static_data.h"
#include "engine/core/contains.h"
#include "events/battle_animation_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_playback_events.h"

namespace Zal {

namespace {

bool IsHit(CreatureState state) {
  return state == CreatureState::HitReactLeft || state == CreatureState::HitReactRight;
}

// What a creature goes on with after a hit, and what its animator's return to rest doesn't end.
bool Lasts(CreatureState state) { return state == CreatureState::ChargeUp || state == CreatureState::Stun; }

}  // namespace

void AnimationController::OnEnabled() {
  _creature = Sibling<BattleCreature>();
  ListenToPlayback();
  ListenToAnimations();
}

void AnimationController::Do(Engine::LastingEvent<int32_t>& event, CreatureState state) {
  _listeners.Add(event, [this, state](int32_t unitId) {
    if (unitId == _creature->Id) SetState(state);
  });
}

void AnimationController::ListenToPlayback() {
  using namespace EventDelegate;
  Do(TriggerChargeUp, CreatureState::ChargeUp);
  Do(TriggerStun, CreatureState::Stun);
  Do(TriggerSwapOut, CreatureState::SwapOut);
  _listeners.Add(AddUnitOnTheBoard, [this](const Ref<Unit>& unit, bool isSwapping, bool instantly) {
    if (unit == _creature) OnAddedToBoard(isSwapping, instantly);
  });
  _listeners.Add(PlayAbility, [this](int32_t unitId, int32_t, int32_t ability, const std::string& passive) {
    if (unitId == _creature->Id) OnPlayAbility(ability, passive);
  });
  _listeners.Add(TriggerDamage, [this](const Ptr<HitResult>& hit) {
    if (hit->TargetedUnitId == _creature->Id && hit->Amount > 0) OnDamage(*hit);
  });
  _listeners.Add(TriggerDeath, [this](int32_t unitId) {
    if (unitId != _creature->Id) return;
    SetState(IsBossOfRaid() ? CreatureState::DeathSlowMo : CreatureState::Death);
  });
  _listeners.Add(TriggerVictory, [this](int32_t unitId) {
    const MatchController& match = MatchController::Instance();
    if (unitId != _creature->Id) return;
    if (IsBossOfRaid()) return SetState(CreatureState::VictorySlowMo);
    if (!match.Settings.IsTeamMode() || !match.IsUnitInMyTeam(unitId)) SetState(CreatureState::Victory);
  });
  _listeners.Add(UpdateUnitRound, [this](const std::vector<Ptr<UnitDescriptor>>& units) {
    for (const auto& unit : units) {
      if (unit->UnitId == _creature->Id && unit->RoundIndex > 0) SetState(CreatureState::NextRound);
    }
  });
  _listeners.Add(FadeCreatureMaterialEvent, [this](const std::vector<int32_t>& toFade,
                                                   const std::vector<int32_t>& toShow, VfxFadeType fading) {
    const auto has = [this](const std::vector<int32_t>& units) {
      return Engine::Contains(units, _creature->Id);
    };
    if (has(toFade) || has(toShow)) _creature->SetFaded(has(toFade), fading);
  });
  _listeners.Add(TriggerTinyDeath, [this](int32_t unitId, int32_t body) {
    if (unitId == _creature->Id) _creature->TriggerTinyDeath(body);
  });
  _listeners.Add(TriggerTinyReinforcement, [this](int32_t unitId, int32_t body) {
    if (unitId == _creature->Id) _creature->TriggerReinforcement(body);
  });
}

void AnimationController::ListenToAnimations() {
  using namespace EventDelegate;
  _listeners.Add(TriggerDeathIdleEvent, [this](int32_t unitId) {
    if (unitId != _creature->Id) return;
    SetState(IsBossOfRaid() ? CreatureState::DeathSlowMoIdle : CreatureState::DeathIdle);
  });
  _listeners.Add(TriggerVictoryIdle, [this](int32_t unitId) {
    if (unitId != _creature->Id) return;
    SetState(IsBossOfRaid() ? CreatureState::VictorySlowMoIdle : CreatureState::VictoryIdle);
  });
  _listeners.Add(StateCompleted, [this](int32_t unitId, int32_t body) {
    if (unitId == _creature->Id) OnStateCompleted(body);
  });
  _listeners.Add(UnitAnimationEnter, [this](int32_t unitId, const std::string& animation, int32_t body) {
    if (unitId == _creature->Id) OnAnimationEnter(animation, body);
  });
  _listeners.Add(UnitAnimationDone, [this](int32_t unitId, const std::string& animation, int32_t) {
    if (unitId != _creature->Id) OnOtherAnimationDone(unitId, animation);
  });
}

void AnimationController::SetState(CreatureState state, int32_t number) {
  const CreatureState present = _creature->GetCurrentState();
  if (state != present) _previousState = present;
  _creature->SetState(state, number);
}

bool AnimationController::IsBossOfRaid() const {
  const MatchController& match = MatchController::Instance();
  return match.IsInRaidWithBoss() && match.GetBossUnit() == _creature;
}

void AnimationController::OnAddedToBoard(bool isSwapping, bool instantly) {
  _creature->SetFaded(false, VfxFadeType::Instant);
  if (instantly) {
    SetState(CreatureState::None);
    return SetState(_creature->State == UnitState::DEAD ? CreatureState::Death : CreatureState::Idle);
  }
  if (MatchController::Instance().Settings.IsBossMode()) {
    if (_creature->IsBoss) return SetState(CreatureState::Spawn);
    if (_creature->IsMinion()) SetState(CreatureState::MinionSpawn);
    return;  // the player's side comes when the boss is there
  }
  if (!isSwapping) return SetState(CreatureState::Spawn);
  const bool hasAbility{_creature->Abilities().GetAbilityItem(AbilityIndexes::SWAP_IN)};
  SetState(CreatureState::SwapIn, hasAbility);
}

void AnimationController::OnOtherAnimationDone(int32_t unitId, const std::string& animation) {
  const MatchController& match = MatchController::Instance();
  if (!Engine::Contains(animation, "Spawn") || !match.IsInRaidWithBoss()) return;
  if (match.GetBossUnit()->Id == unitId && match.IsInMyTeam(_creature->PlayerId) &&
      _creature->State == UnitState::ON_BOARD)
    SetState(CreatureState::PlayerSpawn);
}

void AnimationController::OnDamage(const HitResult& hit) {
  const bool isRight = hit.HitReact == HitResult::HitReactDirection::Right;
  SetState(isRight ? CreatureState::HitReactRight : CreatureState::HitReactLeft);
}

// --- Abilities

void AnimationController::OnPlayAbility(int32_t abilityIndex, const std::string& reactivePassiveGuid) {
  const UnitAbilities abilities = _creature->Abilities();
  if (!abilities.CanExecuteAbility(abilityIndex, reactivePassiveGuid)) return;
  int32_t animation = abilityIndex;
  if (abilityIndex < 0)
    animation = abilities.GetReactivePassiveData(reactivePassiveGuid)->GetAnimationAbilityIndex();
  if (!_creature->IsReinforcing()) return SetState(CreatureState::Ability, animation);
  Start(PlayAbilityWhenComplete(animation));
}

Engine::Routine AnimationController::PlayAbilityWhenComplete(int32_t animation) {
  while (_creature->IsReinforcing()) co_await Engine::NextFrame();
  SetState(CreatureState::Ability, animation);
}

// --- Back to rest

void AnimationController::OnStateCompleted(int32_t body) {
  if (_creature->IsReinforcing(body)) _creature->SetState(CreatureState::Idle, body, -1);
  const CreatureState present = _creature->GetCurrentState();
  if (IsHit(present)) return SetState(Lasts(_previousState) ? _previousState : CreatureState::Idle);
  // Abilities end when their creature comes to rest.
  if (!_creature->IsDying() && present != CreatureState::Ability) SetState(CreatureState::Idle);
}

void AnimationController::OnAnimationEnter(const std::string& animation, int32_t body) {
  if (animation != "Idle" || _creature->IsDying() || Lasts(_creature->GetCurrentState())) return;
  if (_creature->IsReinforcing(body)) {
    _creature->SetState(CreatureState::Idle, body, -1);
  } else if (body == 0) {
    SetState(CreatureState::Idle);
  }
}

}  // namespace Zal
