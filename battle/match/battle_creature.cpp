#include "battle/match/battle_creature.h"

#include <algorithm>

#include "events/battle_animation_events.h"
#include "events/battle_effect_events.h"

namespace Zal {

void BattleCreature::Initialize() {
  for (SceneObject* child : Owner().Children()) {
    if (const auto animator = child->Get<Engine::Animator>())
      _bodies.push_back(std::make_unique<CreatureBody>(*this, *animator, TinyCount()));
  }
  Unit::Initialize();
  SetAliveCount(IsTiny() ? GetCurrentHighestAliveTinyIndex() + 1 : TinyCount());
}

void BattleCreature::OnFrame() {
  for (const auto& body : _bodies) body->OnFrame();
}

CreatureState BattleCreature::GetCurrentState() const {
  return _bodies.empty() ? CreatureState::None : _bodies.front()->State();
}

void BattleCreature::SetState(CreatureState state, int32_t number) {
  // A group that has lost all still has its first body, which shows the end.
  const int32_t count = std::min(std::max(_tinyAliveVisuallyCount, 1), TinyCount());
  for (int32_t i = 0; i < count; i++) {
    if (!IsReinforcing(i)) _bodies[i]->SetState(state, number);
  }
}

void BattleCreature::SetState(CreatureState state, int32_t body, int32_t number) {
  if (body >= 0 && body < TinyCount()) _bodies[body]->SetState(state, number);
}

bool BattleCreature::IsDying() const {
  const CreatureState state = GetCurrentState();
  return state == CreatureState::Death || state == CreatureState::DeathIdle ||
         state == CreatureState::DeathSlowMo || state == CreatureState::DeathSlowMoIdle;
}

// Bodies that have fallen stay hidden.
void BattleCreature::SetFaded(bool isFaded, VfxFadeType fading) {
  if (std::exchange(IsFaded, isFaded) == isFaded) return;
  for (int32_t i = 0; i < std::min(std::max(_tinyAliveVisuallyCount, 1), TinyCount()); i++) {
    if (isFaded) {
      _bodies[i]->Hide(fading);
    } else {
      _bodies[i]->Show(fading);
    }
  }
  EventDelegate::OnVfxStepSetVisible(Id, !isFaded);
  EventDelegate::OnVfxEffectSetVisible(Id, !isFaded);
}

// --- Tiny ones

bool BattleCreature::IsReinforcing(int32_t body) const {
  return body >= 0 && body < TinyCount() && _bodies[body]->State() == CreatureState::Reinforcement;
}

bool BattleCreature::IsReinforcing() const {
  return std::ranges::any_of(_bodies,
                             [](const auto& body) { return body->State() == CreatureState::Reinforcement; });
}

void BattleCreature::TriggerTinyDeath(int32_t body) {
  for (int32_t i = std::min(_tinyAliveVisuallyCount, TinyCount()) - 1; i >= std::max(body, 1); i--) {
    const CreatureState state = _bodies[i]->State();
    if (state == CreatureState::TinyDeath || state == CreatureState::TinyDeathIdle) continue;
    _bodies[i]->SetState(CreatureState::TinyDeath);
    return SetAliveCount(_tinyAliveVisuallyCount - 1);
  }
}

void BattleCreature::TriggerReinforcement(int32_t body) {
  if (body < 0 || body >= TinyCount()) return;
  _bodies[body]->SetState(CreatureState::Reinforcement);
  if (body == _tinyAliveVisuallyCount) SetAliveCount(body + 1);
}

void BattleCreature::SetAliveCount(int32_t count) {
  _tinyAliveVisuallyCount = count;
  if (IsTiny()) EventDelegate::FireTinyAliveVisualCountUpdated(Id, count);
}

// It comes to the board with as many bodies as live.
void BattleCreature::OnUnitSetEnable(int32_t unitId, bool isEnabled) {
  Unit::OnUnitSetEnable(unitId, isEnabled);
  if (unitId == Id && isEnabled) OnForceUpdate();
}

void BattleCreature::OnForceUpdate() {
  if (!IsTiny()) return;
  SetAliveCount(GetCurrentHighestAliveTinyIndex() + 1);
  for (int32_t i = 1; i < TinyCount(); i++) {
    if (i < _tinyAliveVisuallyCount) {
      _bodies[i]->Show(VfxFadeType::Instant);
    } else {
      _bodies[i]->Hide(VfxFadeType::Instant);
    }
  }
}

}  // namespace Zal
