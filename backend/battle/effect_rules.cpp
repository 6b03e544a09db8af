#include "backend/battle/effect_rules.h"

#include <algorithm>

namespace Backend {

using namespace Zal;
using Kind = EffectKind;
using Resists = AfflictionResistance;

namespace {

// What keeps an effect off. Those that aren't listed can't be resisted.
struct Defence {
  Kind Effect;
  Resists Resistance;
  std::optional<Kind> Immunity;
};
constexpr Defence DEFENCES[] = {
    {Kind::Stun, Resists::Stun, Kind::StunImmune},
    {Kind::Daze, Resists::Daze, std::nullopt},
    {Kind::SwapPrevention, Resists::SwapPrevention, Kind::SwapPreventionImmune},
    {Kind::Lockdown, Resists::SwapPrevention, Kind::SwapPreventionImmune},
    {Kind::Taunt, Resists::Taunt, std::nullopt},
    {Kind::DebuffAttack, Resists::Distraction, Kind::DamageReductionImmune},
    {Kind::DebuffSpeed, Resists::SpeedDebuff, Kind::SpeedReductionImmune},
    {Kind::Decelerate, Resists::SpeedDebuff, Kind::SpeedReductionImmune},
    {Kind::DebuffCrit, Resists::CriticalChanceDebuff, std::nullopt},
    {Kind::DebuffArmor, Resists::ArmorDebuff, std::nullopt},
    {Kind::DebuffHeal, Resists::HealDebuff, Kind::HealDebuffImmune},
    {Kind::DamageOverTime, Resists::DoT, Kind::DotImmune},
    {Kind::Vulnerable, Resists::Vulnerability, Kind::VulnerableImmune},
};

// Those whose percentage is a chance, and those that have none: they hold in full or not at all.
bool IsChance(Kind kind) { return kind == Kind::Stun || kind == Kind::Daze || kind == Kind::CheatDeath; }
bool IsAllOrNothing(Kind kind) {
  return kind == Kind::SwapPrevention || kind == Kind::Lockdown || kind == Kind::Taunt ||
         kind == Kind::Decelerate;
}

// Word of an effect that didn't take hold.
Ptr<BattleEffect> Failure(Kind kind, const ActiveEffect& effect, bool isImmune = false) {
  const auto record = BattleEffect::Create(kind).As<BattleEffectInstant>();
  record->TargetId = effect.Target;
  record->EffectId = effect.Id;
  record->IsResisted = isImmune;
  record->SecondEffectType = TraitsOf(effect.Kind).Code;
  return record;
}

// Against what an opponent does. Answers the failure, or weakens the effect and answers none.
Ptr<BattleEffect> Resist(ActiveEffect& effect, const Fighter& target, Battlefield& field) {
  if (effect.IsDebuff() && target.Has(Kind::DebuffImmune)) return Failure(Kind::FailToDebuff, effect);
  const auto defence = std::ranges::find(DEFENCES, effect.Kind, &Defence::Effect);
  if (defence == std::end(DEFENCES)) return nullptr;
  const float resistance = std::max(target.Resistance(defence->Resistance), target.Resistance(Resists::All));
  if (resistance >= 1 || (defence->Immunity && target.Has(*defence->Immunity)))
    return Failure(Kind::InstantResisted, effect, true);
  if (IsAllOrNothing(effect.Kind)) {
    if (field.Succeeds(resistance)) return Failure(Kind::InstantResisted, effect);
  } else {
    effect.Percentage *= 1 - resistance;
    effect.Amount = static_cast<int32_t>(static_cast<float>(effect.Amount) * (1 - resistance));
  }
  return nullptr;
}

// Whether the turn, or the action, in which it comes is left out unless it can do something there.
bool BeginsLater(const ActiveEffect& effect, bool isByOpponent) {
  switch (effect.Handling) {
    case DurationHandlingOverride::NONE:
      return true;
    case DurationHandlingOverride::UNIT_NEXT_ACTION_END:
      return !isByOpponent;
    case DurationHandlingOverride::OPPONENT_ACTION_END:
      return isByOpponent;
    default:
      return false;
  }
}

// The same effect again begins anew instead of counting twice, unless it is one that grows.
bool IsRenewedBy(const ActiveEffect& old, const ActiveEffect& effect) {
  const bool staysBeside =
      effect.IsCumulative || effect.Is(Kind::DamageOverTime) || effect.Is(Kind::HealingOverTime);
  return !staysBeside && !old.IsPassive && old.Kind == effect.Kind && old.Resistance == effect.Resistance &&
         old.Percentage == effect.Percentage;
}

}  // namespace

Ptr<BattleEffect> Apply(ActiveEffect effect, Battlefield& field) {
  Fighter& target = *field.Find(effect.Target);
  const Fighter* caster = field.Find(effect.Caster);
  effect.Id = field.NextEffectId();
  const bool isByOpponent = caster && caster->Side != target.Side;
  effect.IsNew = BeginsLater(effect, isByOpponent);
  if (isByOpponent) {
    if (auto failure = Resist(effect, target, field)) return failure;
  } else if (!effect.IsDebuff() && !effect.IsPassive && target.Has(Kind::BuffPrevention)) {
    return Failure(Kind::FailToBuff, effect);
  }
  if (IsChance(effect.Kind) && !field.Succeeds(effect.Percentage))
    return Failure(Kind::FailedToApply, effect);
  std::erase_if(target.Effects, [&](const ActiveEffect& old) { return IsRenewedBy(old, effect); });
  target.Effects.push_back(effect);
  return effect.ToRecord();
}

std::vector<Ptr<BattleEffect>> Remove(Fighter& target,
                                      const std::function<bool(const ActiveEffect&)>& isMeant) {
  std::vector<Ptr<BattleEffect>> removed;
  std::erase_if(target.Effects, [&](const ActiveEffect& effect) {
    if (effect.IsPassive || !isMeant(effect)) return false;
    removed.push_back(effect.ToRecord());
    return true;
  });
  return removed;
}

}  // namespace Backend
