#include "battle/playback/ability_execution.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit_helper.h"
#include "battle/match/unit_manager.h"
#include "battle/match/unit_snapshot.h"
#include "battle/model/banner_action.h"
#include "battle/model/result_parameters.h"
#include "core/logging/log_wrapper.h"
#include "data/manager/data_manager.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/creatures/family_static_data.h"
#include "events/battle_animation_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "fx/effects/blood_manager.h"

namespace Zal {

namespace Keys = ResultParameters;

namespace {

Ref<Unit> UnitOf(int32_t unitId) { return MatchController::Instance().GetUnit(unitId); }

int32_t AddPlace(int32_t key, size_t place, int32_t level) {
  return static_cast<int32_t>(static_cast<uint32_t>(key) | (static_cast<uint32_t>(place + 1) & 0xff)
                                                               << 8 * level);
}

// What a hit does to the health of its target.
int32_t ChangeOf(const HitResult& hit, bool isDamage) { return isDamage ? -hit.Amount : hit.Amount; }

bool IsRemoval(const BattleEffect& effect) {
  return effect.Is(EffectKind::Cleanse) || effect.Is(EffectKind::Scrub) || effect.Is(EffectKind::Nullify) ||
         effect.Is(EffectKind::RemoveDebuffDamage) || effect.Is(EffectKind::DestroyShields);
}

}  // namespace

AbilityExecution::AbilityExecution(Ptr<AbilityResult> result, int32_t number)
    : _result(std::move(result)), _number(number) {}

// --- Before anything is seen

void AbilityExecution::Prepare() {
  if (std::exchange(_isPrepared, true)) return;
  _listeners.Add(EventDelegate::AbilityVfxDone, this, &AbilityExecution::OnVisualOver);
  _listeners.Add(EventDelegate::AutoCompleteVfx, this, &AbilityExecution::OnVisualOver);
  TakeSnapshots();
  SetHealthBeforeHits();
  AnnounceVisuals();
  const auto update = [this](const Ptr<UnitDescriptor>& afterwards) {
    if (const Ref<Unit> unit = UnitOf(afterwards->UnitId)) unit->AddPendingAbility(Id());
    EventDelegate::OnSetUnitStatus(afterwards);
  };
  update(_result->Attacker);
  for (const auto& target : _result->AffectedUnits) update(target);
}

void AbilityExecution::TakeSnapshots() {
  const Ref<Unit> attacker = UnitOf(_result->Attacker->UnitId);
  _attackerBefore = attacker ? SnapshotOf(*attacker) : _result->Attacker;
  for (const auto& afterwards : _result->AffectedUnits) {
    const Ref<Unit> unit = UnitOf(afterwards->UnitId);
    if (!unit) continue;
    const Ptr<UnitDescriptor> before = SnapshotOf(*unit);
    before->RealHealthPoint = afterwards->Hp;
    _targetsBefore[unit->Id] = before;
  }
}

// The server tells the health at the end. Each hit begins where the one before it left off.
void AbilityExecution::SetHealthBeforeHits() const {
  std::map<int32_t, int32_t> health;
  for (const auto& [unitId, before] : _targetsBefore) health[unitId] = before->RealHealthPoint;
  const auto forEachHit = [this](const auto& visit) {
    for (const auto& behaviour : _result->BehaviourResults) {
      for (const auto& result : behaviour->Results) {
        const auto hits = result.template As<HitsResult>();
        if (!hits) continue;
        for (const auto& hit : hits->HitResults) visit(*hit, ChangeOf(*hit, !hits->IsPositive()));
      }
    }
  };
  forEachHit([&](const HitResult& hit, int32_t change) { health[hit.TargetedUnitId] -= change; });
  if (const auto own = _targetsBefore.find(_attackerBefore->UnitId); own != _targetsBefore.end())
    health[own->first] = own->second->Hp;
  forEachHit([&](HitResult& hit, int32_t change) {
    const auto before = _targetsBefore.find(hit.TargetedUnitId);
    if (before == _targetsBefore.end()) return;
    hit.AffectedUnitBeforeAbility = New<UnitDescriptor>(*before->second);
    hit.AffectedUnitBeforeAbility->Hp = health[hit.TargetedUnitId];
    health[hit.TargetedUnitId] += change;
  });
}

void AbilityExecution::AnnounceVisuals() {
  for (size_t behaviour = 0; behaviour < _result->BehaviourResults.size(); ++behaviour) {
    const auto& results = _result->BehaviourResults[behaviour]->Results;
    for (size_t place = 0; place < results.size(); ++place) {
      const int32_t key = AddPlace(AddPlace(Id(), behaviour, 1), place, 2);
      if (const auto hits = results[place].As<HitsResult>()) Announce(*hits, key);
      if (const auto effects = results[place].As<Result_Effect>()) Announce(*effects, key);
    }
  }
}

void AbilityExecution::Announce(const HitsResult& hits, int32_t key) {
  const bool isDamage = !hits.IsPositive();
  for (size_t place = 0; place < hits.HitResults.size(); ++place) {
    const HitResult& hit = *hits.HitResults[place];
    const Ptr<Parameters> visual = AddLeaf(hit, AddPlace(key, place, 3), hits, hit.TargetedUnitId);
    if (hit.AffectedUnitBeforeAbility) {
      visual->addParam(Keys::FROM_AMOUNT, hit.AffectedUnitBeforeAbility->Hp);
      visual->addParam(Keys::UNIT_DESCRIPTION, hit.AffectedUnitBeforeAbility);
    }
    visual->addParam(Keys::AMOUNT, ChangeOf(hit, isDamage));
    if (isDamage) {
      visual->addParam(Keys::IS_CRITICAL, hit.IsCritical);
      visual->addParam(Keys::IS_SACRIFICE, hit.TargetedUnitId == _attackerBefore->UnitId);
      visual->addParam(Keys::SPECIAL_EFFECTS, hit.SpecialEffect);
      visual->addParam(Keys::HIT_REACT_TYPE, hit.HitReactType);
    } else {
      visual->addParam(Keys::IS_REINFORCEMENT, hit.IsTinyTresholdBypass);
    }
    EventDelegate::OnPushVfx(visual);
  }
}

void AbilityExecution::Announce(const Result_Effect& effects, int32_t key) {
  for (size_t place = 0; place < effects.Effects.size(); ++place) {
    const Ptr<BattleEffect>& effect = effects.Effects[place];
    const Ptr<Parameters> visual = AddLeaf(*effect, AddPlace(key, place, 3), effects, effect->TargetId);
    if (const auto before = _targetsBefore.find(effect->TargetId); before != _targetsBefore.end())
      visual->addParam(Keys::UNIT_DESCRIPTION, before->second);
    visual->addParam(Keys::EFFECT_ID, effect->EffectId);
    visual->addParam(Keys::EFFECT_TYPE, effect->EffectType);
    visual->addParam(Keys::BATTLE_EFFECT, effect);
    EventDelegate::OnPushVfx(visual);
  }
}

Ptr<Parameters> AbilityExecution::AddLeaf(const Engine::Object& leaf, int32_t key, const Result& result,
                                          int32_t unitId) {
  _leaves[&leaf].Key = key;
  const auto parameters = New<Parameters>();
  parameters->addParam(Keys::VFX_KEY, key);
  parameters->addParam(Keys::ATTACKER_DESCRIPTION, _attackerBefore);
  parameters->addParam(Keys::RESULT_TYPE, result.ResultType);
  parameters->addParam(Keys::TARGETED_UNIT_ID, unitId);
  return parameters;
}

// --- The attacker's animation

void AbilityExecution::PlayAnimation() {
  _listeners.Add(EventDelegate::ApplyVisualForAttack, this, &AbilityExecution::OnAnimationHits);
  EventDelegate::OnPlayAbility(_result->Attacker->UnitId, Id(), _result->AbilityIndex,
                               _result->ReactivePassiveGuid);
}

// Each strike of the animation shows the next hit. The target reacts by the side from which it is struck.
void AbilityExecution::OnAnimationHits(int32_t unitId, const Ptr<Parameters>& strike) {
  if (unitId != _result->Attacker->UnitId || !strike) return;
  const Ptr<HitResult> hit = NextHitToShow(strike->getParam(Keys::HIT_BLOOD_CAM));
  if (!hit) return;
  hit->VisualApplied = true;
  strike->setParam(Keys::IS_CRITICAL, hit->IsCritical);
  if (strike->getParam(Keys::HIT_BLOOD_CAM)) AddBloodOf(*hit, *strike);
  EventDelegate::OnTriggerVfxAttack(unitId, strike);
  if (strike->hasParam(Keys::HIT_REACT) && hit->HitReact == HitResult::HitReactDirection::Invalid) {
    const auto side = strike->getParam(Keys::HIT_REACT);
    hit->HitReact = side == "HitReactLeft"    ? HitResult::HitReactDirection::Left
                    : side == "HitReactRight" ? HitResult::HitReactDirection::Right
                                              : HitResult::HitReactDirection::Default;
    if (hit->HitReact == HitResult::HitReactDirection::Default) {
      LogWrapper::LogError(LogGroup::Battle,
                           "Miss spelled HitReact(Left/Right) in tag animation, use default hit react.");
    }
  }
  EventDelegate::TriggerVfxHitReactSet(hit);
}

// Nobody sees it of those who only enter, nor of abilities without a scene of their own.
void AbilityExecution::AddBloodOf(const HitResult& hit, Parameters& strike) const {
  const Ref<Unit> attacker = UnitOf(_result->Attacker->UnitId), target = UnitOf(hit.TargetedUnitId);
  const auto ability = attacker ? attacker->Abilities().GetNormalOrReactivePassiveAbilityStaticData(
                                      _result->AbilityIndex, _result->ReactivePassiveGuid)
                                : nullptr;
  const bool hasScene = ability && ability->UseCutscene && _result->AbilityIndex != AbilityIndexes::SWAP_IN;
  strike.setParam(Keys::SHOULD_SHOW_BLOOD, hasScene && BloodManager::IsValid() &&
                                               BloodManager::Instance().ShouldShowBloodForCrit(hit));
  if (target) strike.setParam(Keys::COLOR_BLOOD, target->CreatureData()->Family()->BloodType);
}

// The camera that comes close always looks at the first one.
Ptr<HitResult> AbilityExecution::NextHitToShow(bool isAlwaysFirst) const {
  for (const auto& behaviour : _result->BehaviourResults) {
    for (const auto& result : behaviour->Results) {
      const auto damage = result.As<Result_Damage>();
      if (!damage) continue;
      for (const auto& hit : damage->HitResults) {
        if (isAlwaysFirst || !hit->VisualApplied) return hit;
      }
    }
  }
  return nullptr;
}

// --- Results, one after the other

float AbilityExecution::Play(const Result& result) {
  const float perEffect =
      static_cast<float>(
          DataManager::Instance().Data.BattleConfiguration->MillisecondesPerAdditionalEffects) /
      1000;
  if (const auto* effects = dynamic_cast<const Result_Effect*>(&result)) {
    for (const auto& effect : effects->Effects) PlayEffect(effect);
    return perEffect;
  }
  const auto& hits = dynamic_cast<const HitsResult&>(result);
  const bool isDamage = !hits.IsPositive();
  float longest = isDamage ? 0 : perEffect;
  for (const auto& hit : hits.HitResults) {
    PlayHit(hit, isDamage);
    if (!isDamage) continue;
    const bool isOwn = hit->TargetedUnitId == _result->Attacker->UnitId;
    longest = std::max(longest, isOwn ? perEffect : GetReactionTime(hit->TargetedUnitId));
  }
  return longest;
}

float AbilityExecution::GetReactionTime(int32_t unitId) {
  const Ref<Unit> unit = UnitOf(unitId);
  if (!unit || !unit->CreatureData()) return 0;
  const CreatureStaticData& creature = *unit->CreatureData();
  return static_cast<float>(unit->IsDead() ? creature.DeathReactionLength : creature.HitReactionLength) /
         1000;
}

void AbilityExecution::PlayHit(const Ptr<HitResult>& hit, bool isDamage) {
  const Ref<Unit> target = UnitOf(hit->TargetedUnitId);
  if (const auto& before = hit->AffectedUnitBeforeAbility; before && target && target->IsTiny()) {
    const auto bodies = [&](int32_t hp) { return GetHighestAliveTinyIndex(hp, target->BaseHp); };
    UnitHelper::TriggerTinyCountChangeEvents(bodies(before->Hp),
                                             bodies(before->Hp + ChangeOf(*hit, isDamage)), target->Id);
  }
  const bool isOwn = hit->TargetedUnitId == _result->Attacker->UnitId;
  if (isDamage && !isOwn && target && !target->IsDead()) EventDelegate::OnTriggerDamage(hit);
  PlayVisual(*hit);
}

void AbilityExecution::PlayEffect(const Ptr<BattleEffect>& effect) {
  const Ref<Unit> target = UnitOf(effect->TargetId);
  if (!target || target->State != UnitState::ON_BOARD) return;
  target->AddEffect(effect);
  PlayVisual(*effect);
  if (effect->Is(EffectKind::Stun) || effect->Is(EffectKind::Vulnerable))
    EventDelegate::OnTriggerStun(target->Id);
  if (effect->Is(EffectKind::Stun))
    EventDelegate::FireShowDeactiveBanner(target->PlayerSeatId, BannerAction::Stun, 0);
  if (const auto removal = effect.As<BattleEffectInstant>(); removal && IsRemoval(*effect))
    RemoveEffects(*removal);
  const auto healing = effect.As<BattleEffectHealingOverTime>();
  if (healing && healing->HealingPerTick < 1) return;
  EventDelegate::FireStatusEffectAddedEvent(effect);
  EventDelegate::OnTriggerAddEffectVfx(target->Id, effect);
  EventDelegate::FireAddMaterialVfx(target->Id, effect);
}

void AbilityExecution::RemoveEffects(const BattleEffectInstant& removal) const {
  const Ref<Unit> target = UnitOf(removal.TargetId);
  for (const auto& removed : removal.RemovedEffects) {
    std::erase_if(target->Effects, [&](const auto& kept) {
      return kept->EffectId == removed->EffectId && kept->Kind == removed->Kind;
    });
    EventDelegate::FireStatusEffectChangedEvent(Id(), removed);
    if (removal.Is(EffectKind::DestroyShields)) {
      EventDelegate::OnTriggerBreakEffectVfx(target->Id, removed);
    } else {
      EventDelegate::OnTriggerRemoveEffectVfx(target->Id, removed);
    }
    EventDelegate::FireRemoveMaterialVfx(target->Id, removed);
  }
}

void AbilityExecution::TakeOverEffects() const {
  for (const auto& target : _result->AffectedUnits) EventDelegate::OnUpdateStatusUnit(target);
}

void AbilityExecution::LetFall() {
  if (std::exchange(_hasFallen, true)) return;
  for (const auto& unit : _result->DyingUnits) EventDelegate::FireDyingUnitEvent(unit);
}

// --- The end

void AbilityExecution::PlayVisual(const Engine::Object& leaf) {
  const auto place = _leaves.find(&leaf);
  if (place == _leaves.end()) return;
  place->second.IsPlayed = true;
  EventDelegate::OnPlayAbilityVFX(place->second.Key);
  ReleaseWhenSeen();
}

// Also before it is played, where there is nothing to be seen.
void AbilityExecution::OnVisualOver(int32_t key) {
  for (auto& [object, leaf] : _leaves) {
    if (leaf.Key == key) leaf.IsOver = true;
  }
  ReleaseWhenSeen();
}

void AbilityExecution::ReleaseWhenSeen() {
  const auto isSeen = [](const auto& entry) { return entry.second.IsPlayed && entry.second.IsOver; };
  if (std::ranges::all_of(_leaves, isSeen)) RemoveFromPending();
}

void AbilityExecution::RemoveFromPending() const {
  const auto release = [this](const Ptr<UnitDescriptor>& afterwards) {
    if (const Ref<Unit> unit = UnitOf(afterwards->UnitId)) unit->RemovePendingAbility(Id());
  };
  release(_result->Attacker);
  for (const auto& target : _result->AffectedUnits) release(target);
}

void AbilityExecution::Finish() {
  _listeners.Clear();
  const Ref<Unit> attacker = UnitOf(_result->Attacker->UnitId);
  if (attacker && attacker->IsChargingUp()) EventDelegate::OnStateCompleted(attacker->Id, 0);
  RemoveFromPending();
}

void AbilityExecution::CompleteAtOnce() {
  Prepare();
  TakeOverEffects();
  if (!std::exchange(_hasFallen, true)) {
    for (const auto& unit : _result->DyingUnits)
      EventDelegate::FireRemoveUnitFromBoardEvent(unit->UnitId, false, true);
  }
}

}  // namespace Zal
