#include "battle/scene/battle_slot.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "battle/model/ability_phase.h"
#include "battle/model/ability_result.h"
#include "core/logging/log_wrapper.h"
#include "core/tween/animate.h"
#include "data/records/abilities/ability_static_data.h"
#include "events/battle_animation_events.h"
#include "events/battle_playback_events.h"
#include "events/match_events.h"
#include "fx/creatures/remains.h"

namespace Zal {

namespace {

constexpr float ROTATION_DURATION = 0.5f;
constexpr float SIZE_OF_BOSS = 1.8f;  // the others stand before it, and are to look small all the same

MatchController& Match() { return MatchController::Instance(); }

// Whom the ability is aimed at on the other side. None when it is for many, or for friends.
Ref<Unit> OpponentIn(const AbilityResult& result, const Unit& attacker) {
  const auto ability = attacker.Abilities().GetNormalOrReactivePassiveAbilityStaticData(
      result.AbilityIndex, result.ReactivePassiveGuid);
  if (ability && ability->IsAoe() && !ability->IsSingleTargetDamage()) return nullptr;
  for (const auto& affected : result.AffectedUnits) {
    const Ref<Unit> unit = Match().GetUnit(affected->UnitId);
    if (unit && !Match().AreInSameTeam({unit->PlayerId, attacker.PlayerId})) return unit;
  }
  return nullptr;
}

}  // namespace

void BattleSlot::OnCreated() {
  _place = Owner().AddChild("Place");
  _ahead = _target = _place->Rotation();
}

void BattleSlot::OnEnabled() {
  if (!Match().Settings.IsTeamMode()) return;
  using namespace EventDelegate;
  _listeners.Add(IntendedAbilityPhaseChanged,
                 [this](const Ptr<AbilityResult>& result, const auto&, const auto&, AbilityPhase phase) {
                   if (phase == AbilityPhase::PreCameraWindUpPhase) FaceAction(*result);
                   if (phase == AbilityPhase::CameraTargetPhase) Turn();
                 });
  _listeners.Add(IntendedWaitStartEvent, [this](const Ptr<AbilityResult>& result) { FaceAction(*result); });
  _listeners.Add(IntendedWaitEndEvent, [this](const Ptr<AbilityResult>&) { Turn(); });
  _listeners.Add(MatchPhaseActionChoiceEnter, this, &BattleSlot::FaceOpponents);
  _listeners.Add(UpdateUnitRound, [this](const auto&) { FaceOpponents(); });
  _listeners.Add(UnitAnimationDone, [this](int32_t, const std::string& animation, int32_t) {
    if (animation.starts_with("Raid")) FaceOpponents();  // somebody has come
  });
}

// --- Its creature

void BattleSlot::SpawnCreature(const Ref<Zal::Unit>& unit) {
  _unit = unit;
  SceneObject& creature = unit->Owner();
  if (IsBossSlot && Match().Settings.IsTeamMode()) unit->IsBoss = true;
  creature.SetParent(_place.Get(), Engine::KeepPlace::Local);
  if (unit->IsBoss) creature.LocalScale = Engine::Vector3(1, 1, 1) * SIZE_OF_BOSS;
  creature.LocalPosition = {};
  creature.LocalRotation = {};
  EventDelegate::OnUnitSetEnable(unit->Id, true);
}

bool BattleSlot::RemoveCreature(const Ref<Zal::Unit>& unit) {
  if (!unit) {
    LogWrapper::LogError("Asked to remove a unit that is null");
    return false;
  }
  if (unit->Owner().Parent() != _place.Get()) return false;
  // In a duel, the next one is seen alone and from near: they would lie large before it.
  if (unit->IsDead() && Match().Settings.IsTeamMode()) LeaveRemains(unit->Owner(), *_place);
  unit->Owner().SetParent(nullptr);
  EventDelegate::OnUnitSetEnable(unit->Id, false);
  return true;
}

// --- Turning

void BattleSlot::Face(const Ref<Zal::Unit>& other) {
  if (!other || other == _unit) return;
  Engine::Vector3 way = other->Owner().Position() - _place->Position();
  way.Y = 0;
  if (way.Length() > 0.1f) _target = Engine::Quaternion::LookRotation(way);
}

// When nobody on the other side is meant alone.
void BattleSlot::FaceOtherSide() {
  if (Match().IsInMyTeam(_unit->PlayerId)) return Face(Match().GetBossUnit());
  if (_target == _ahead) Face(Match().Units().GetFirstUnitOnBoardForAccountId(Match().MyAccountId));
}

void BattleSlot::FaceOpponents() {
  if (!_unit) return;
  _target = _ahead;
  if (Match().IsInMyTeam(_unit->PlayerId)) Face(Match().GetBossUnit());
  Turn();
}

void BattleSlot::FaceAction(const AbilityResult& result) {
  const Ref<Zal::Unit> attacker = result.Attacker ? Match().GetUnit(result.Attacker->UnitId) : nullptr;
  if (!_unit || !attacker) return;
  const bool isDying = std::ranges::any_of(result.DyingUnits,
                                           [this](const auto& dying) { return dying->UnitId == _unit->Id; });
  if (_unit->IsDead() && !isDying) return;
  if (Match().AreInSameTeam({_unit->PlayerId, attacker->PlayerId})) {
    const Ref<Zal::Unit> opponent = OpponentIn(result, *attacker);
    if (opponent) {
      Face(opponent);
    } else {
      FaceOtherSide();
    }
  } else {
    Face(attacker);
  }
}

void BattleSlot::Turn() {
  const Engine::Quaternion from = _place->Rotation(), to = _target;
  if (from == to) return;
  _turning.Stop();
  _turning = Start(Animate(ROTATION_DURATION, Easing::SineEaseInOut, [this, from, to](float progress) {
    _place->SetRotation(Engine::Lerp(from, to, progress));
  }));
}

}  // namespace Zal
