#include "ui/battle/parts/health_follower.h"

#include <algorithm>

#include "battle/model/result_parameters.h"
#include "events/battle_playback_events.h"
#include "events/health_bar_events.h"
#include "events/match_events.h"

namespace Zal {

void HealthFollower::SetUnit(const Engine::Ref<Zal::Unit>& unit) {
  VfxInterfaceListener::SetUnit(unit);
  ReadUnit();
}

void HealthFollower::FollowHealth() {
  Initialize();
  TreatTypes({VfxTypes::Damages, VfxTypes::Heal});
  using namespace EventDelegate;
  _listeners.Add(ForceUpdate, this, &HealthFollower::ReadUnit);
  // Whatever was seen or missed of the last turn, the next one begins with what the server says.
  _listeners.Add(MatchPhaseActionChoiceEnter, this, &HealthFollower::ReadUnit);
  _listeners.Add(HealthChangeOverTimeEvent, [this](int32_t unitId, int32_t amount) {
    if (_unit && _unit->Id == unitId) ChangeHp(amount);
  });
  ReadUnit();
}

void HealthFollower::ReadUnit() {
  if (_unit) _hp = std::max(_unit->IsBoss ? _unit->CurrentRoundHp() : _unit->CurrentHp, 0);
}

void HealthFollower::ChangeHp(int32_t amount) {
  const bool isSpent = _unit->IsBoss ? _unit->CurrentRoundHp() < 1 : _unit->IsDead();
  const bool stays = _unit->HasEffect(EffectKind::CheatDeath) || !isSpent;
  _hp = std::clamp(_hp + amount, stays ? 1 : 0, MaxHp());
  OnHealthChanged(amount);
}

bool HealthFollower::ExecuteVfx(int32_t vfxKey) {
  const auto result = GetVfxParameters(vfxKey);
  if (!result || !_unit) return false;
  ChangeHp(result->getParam(ResultParameters::AMOUNT));
  ConsumeVfx(vfxKey);
  return true;
}

}  // namespace Zal
