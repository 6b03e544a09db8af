#include "backend/battle/reactions.h"

#include <algorithm>

#include "data/records/creatures/creature_static_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// Records call effects otherwise than battles do.
std::optional<EffectKind> KindOf(Effect effect) {
  static const std::unordered_map<Effect, EffectKind> KINDS = {
      {Effect::Stun, EffectKind::Stun},
      {Effect::BuffAttack, EffectKind::BuffAttack},
      {Effect::BuffCrit, EffectKind::BuffCrit},
      {Effect::BuffSpeed, EffectKind::BuffSpeed},
      {Effect::BuffArmor, EffectKind::BuffArmor},
      {Effect::BuffHeal, EffectKind::BuffHeal},
      {Effect::DebuffAttack, EffectKind::DebuffAttack},
      {Effect::DebuffCrit, EffectKind::DebuffCrit},
      {Effect::DebuffSpeed, EffectKind::DebuffSpeed},
      {Effect::DebuffArmor, EffectKind::DebuffArmor},
      {Effect::DebuffHeal, EffectKind::DebuffHeal},
      {Effect::DamageOverTime, EffectKind::DamageOverTime},
      {Effect::HealingOverTime, EffectKind::HealingOverTime},
      {Effect::SwapPrevention, EffectKind::SwapPrevention},
      {Effect::Lockdown, EffectKind::Lockdown},
      {Effect::Invisible, EffectKind::Invisible},
      {Effect::Dodge, EffectKind::Dodge},
      {Effect::Shield, EffectKind::Shield},
      {Effect::Vulnerable, EffectKind::Vulnerable},
      {Effect::Taunt, EffectKind::Taunt},
      {Effect::Daze, EffectKind::Daze},
      {Effect::CheatDeath, EffectKind::CheatDeath},
      {Effect::CounterAttack, EffectKind::CounterAttack},
  };
  const auto kind = KINDS.find(effect);
  return kind == KINDS.end() ? std::nullopt : std::optional(kind->second);
}

bool Has(const Fighter& fighter, Effect effect) {
  const auto kind = KindOf(effect);
  return kind && fighter.Has(*kind);
}

bool IsAmong(const std::vector<Fighter*>& fighters, const Fighter& fighter) {
  return Engine::Contains(fighters, &fighter);
}

}  // namespace

bool Holds(const PassiveAbilityTriggerData& trigger, const Fighter& fighter, const Battlefield& field,
           const Happening& happening) {
  const auto opponents = field.OnBoard(1 - fighter.Side);
  const auto anyOpponent = [&](auto fits) { return std::ranges::any_of(opponents, fits); };
  const AbilityUse* use = happening.Use;
  const auto isMine = [&](const Fighter* other) { return other == &fighter; };

  if (const auto* health = dynamic_cast<const CurrentHpPassiveTrigger*>(&trigger)) {
    const auto fits = [&](const Fighter* one) {
      const int64_t share = int64_t{one->Hp} * 100 / std::max(one->MaxHp(), 1);
      return health->ShouldOverThePercentage ? share > health->TargetPercentage
                                             : share <= health->TargetPercentage;
    };
    return health->EvaluateMyUnitHp ? fits(&fighter) : anyOpponent(fits);
  }
  if (const auto* ofClass = dynamic_cast<const EnemyClassPassiveTrigger*>(&trigger)) {
    return anyOpponent([&](const Fighter* one) {
      return one->Species->CreatureClassLink.Guid == ofClass->EnemyCreatureClass.Guid;
    });
  }
  if (const auto* enemy = dynamic_cast<const EnemyHasEffectOnPassiveTrigger*>(&trigger))
    return anyOpponent([&](const Fighter* one) { return Has(*one, enemy->TargetEffectType); });
  if (const auto* own = dynamic_cast<const HaveEffectOnPassiveTrigger*>(&trigger))
    return Has(fighter, own->TargetEffectType);
  if (const auto* turns = dynamic_cast<const TurnCounterPassiveTrigger*>(&trigger))
    return turns->TargetAmount > 0 && field.Turn % turns->TargetAmount == 0;

  if (!use) return false;
  if (const auto* critical = dynamic_cast<const CriticalHitPassiveTrigger*>(&trigger)) {
    return critical->PlayerIsExecutor ? isMine(happening.Actor) && !use->HitCritically.empty()
                                      : IsAmong(use->HitCritically, fighter);
  }
  if (dynamic_cast<const EnemyKilledPassiveTrigger*>(&trigger)) {
    return isMine(happening.Actor) && std::ranges::any_of(use->Attacked, [&](const Fighter* one) {
             return one->IsDead() && one->Side != fighter.Side;
           });
  }
  const auto happenedTo = [&](const std::vector<Fighter*>& fighters, bool isOwn) {
    return std::ranges::any_of(
        fighters, [&](const Fighter* one) { return isOwn ? isMine(one) : one->Side != fighter.Side; });
  };
  if (const auto* shield = dynamic_cast<const HaveShieldDestroyedPassiveTrigger*>(&trigger))
    return happenedTo(use->Unshielded, shield->EvaluateMyUnit);
  if (const auto* healing = dynamic_cast<const ReceiveHealPassiveTrigger*>(&trigger))
    return happenedTo(use->Healed, healing->EvaluateMyUnit);
  if (dynamic_cast<const TakeDamagePassiveTrigger*>(&trigger)) return IsAmong(use->Attacked, fighter);
  return false;
}

}  // namespace Backend
