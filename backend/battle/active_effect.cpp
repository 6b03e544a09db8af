#include "backend/battle/active_effect.h"

#include <typeindex>

namespace Backend {

using namespace Zal;

namespace {

// Passives last as long as the creature. Clients refuse what has no turns left.
constexpr int32_t TURNS_OF_A_PASSIVE = 99;

using Buff = BehaviorEffectDurationBuffDebuffData;

EffectKind KindOf(const Buff& buff) {
  const bool isBuff = buff.Percentage >= 0;
  switch (buff.AffectedAttribute) {
    case Buff::Attribute::AttackPower:
      return isBuff ? EffectKind::BuffAttack : EffectKind::DebuffAttack;
    case Buff::Attribute::Speed:
      return isBuff ? EffectKind::BuffSpeed : EffectKind::DebuffSpeed;
    case Buff::Attribute::CriticalHitChance:
      return isBuff ? EffectKind::BuffCrit : EffectKind::DebuffCrit;
    case Buff::Attribute::Armor:
      return isBuff ? EffectKind::BuffArmor : EffectKind::DebuffArmor;
    default:
      return isBuff ? EffectKind::BuffHeal : EffectKind::DebuffHeal;
  }
}

// Behaviours that have no number of their own.
std::optional<EffectKind> PlainKindOf(const BehaviorData& behavior) {
  static const std::unordered_map<std::type_index, EffectKind> KINDS = {
      {typeid(BehaviorEffectDurationBuffPreventionData), EffectKind::BuffPrevention},
      {typeid(BehaviorEffectDurationCounterAttackData), EffectKind::CounterAttack},
      {typeid(BehaviorEffectDurationLockdownData), EffectKind::Lockdown},
      {typeid(BehaviorEffectDurationOnOpponentEscapeData), EffectKind::OnOpponentEscape},
      {typeid(BehaviorEffectDurationSwapPreventionData), EffectKind::SwapPrevention},
      {typeid(BehaviorEffectDurationTauntData), EffectKind::Taunt},
      {typeid(BehaviorEffectDurationDamageReductionImmuneData), EffectKind::DamageReductionImmune},
      {typeid(BehaviorEffectDurationDebuffImmuneData), EffectKind::DebuffImmune},
      {typeid(BehaviorEffectDurationDoTImmuneData), EffectKind::DotImmune},
      {typeid(BehaviorEffectDurationSpeedReductionImmuneData), EffectKind::SpeedReductionImmune},
      {typeid(BehaviorEffectDurationStunImmuneData), EffectKind::StunImmune},
      {typeid(BehaviorEffectDurationSwapPreventionImmuneData), EffectKind::SwapPreventionImmune},
      {typeid(BehaviorEffectDurationVulnerableImmuneData), EffectKind::VulnerableImmune},
      {typeid(BehaviorEffectDurationHealDebuffImmuneData), EffectKind::HealDebuffImmune},
  };
  const auto kind = KINDS.find(typeid(behavior));
  return kind == KINDS.end() ? std::nullopt : std::optional(kind->second);
}

// The kind, and what is special about it. Answers whether the behaviour puts anything on a creature.
bool FillKind(ActiveEffect& effect, const BehaviorData& behavior) {
  const auto is = [&]<class T>(const T** found) {
    *found = dynamic_cast<const T*>(&behavior);
    return *found != nullptr;
  };
  effect.Percentage = behavior.GetPercentage();
  if (const Buff * buff; is(&buff)) {
    effect.Kind = KindOf(*buff);
    effect.IsCumulative = buff->IsCumulative;
  } else if (const BehaviorEffectDurationResistanceBuffDebuffData * resistance; is(&resistance)) {
    effect.Kind = resistance->Percentage >= 0 ? EffectKind::BuffResistance : EffectKind::DebuffResistance;
    effect.Resistance = resistance->AffectedResistance;
    effect.IsConstant = resistance->IsConstant;
  } else if (const BehaviorEffectDurationAccelerateDecelerateData * pace; is(&pace)) {
    effect.Kind = pace->IsAccelerate ? EffectKind::Accelerate : EffectKind::Decelerate;
  } else if (const BehaviorEffectDurationDodgeData * dodge; is(&dodge)) {
    effect.Kind = EffectKind::Dodge;
    effect.Reduction = dodge->PercentageDamageReduction;
  } else if (const BehaviorEffectDurationInvisibleData * cloak; is(&cloak)) {
    effect.Kind = EffectKind::Invisible;
    effect.Percentage = cloak->PercentageDodge;
    effect.Reduction = cloak->PercentageDamageReduction;
    effect.NextAttack = cloak->MultiplierNextAttack;
  } else if (dynamic_cast<const BehaviorEffectDurationDotData*>(&behavior)) {
    effect.Kind = EffectKind::DamageOverTime;
  } else if (dynamic_cast<const BehaviorEffectDurationHealOnAttackData*>(&behavior)) {
    effect.Kind = EffectKind::HealOnAttack;
  } else if (dynamic_cast<const BehaviorEffectDurationLifeLeechData*>(&behavior)) {
    effect.Kind = EffectKind::LifeLeech;
  } else if (dynamic_cast<const BehaviorEffectDurationShieldData*>(&behavior)) {
    effect.Kind = EffectKind::Shield;
  } else if (dynamic_cast<const BehaviorEffectDurationVulnerableData*>(&behavior)) {
    effect.Kind = EffectKind::Vulnerable;
  } else if (dynamic_cast<const BehaviorEffectDurationStunData*>(&behavior)) {
    effect.Kind = EffectKind::Stun;
  } else if (const BehaviorEffectDurationDazeData * daze; is(&daze)) {
    effect.Kind = EffectKind::Daze;
    effect.EndsWithCaster = daze->RemoveOnCasterDeparture;
  } else if (dynamic_cast<const BehaviorEffectDurationCheatDeathData*>(&behavior)) {
    effect.Kind = EffectKind::CheatDeath;
  } else if (const auto kind = PlainKindOf(behavior)) {
    effect.Kind = *kind;
  } else {
    return false;
  }
  return true;
}

// --- What clients are told. Each writes the fields of its class, and does nothing for others.

void Write(const ActiveEffect& effect, BattleEffectAttackCount* record) {
  if (!record) return;
  record->AttackCount = effect.Attacks.value_or(0);
  record->IgnoreAttackCount = !effect.Attacks;
}

void Write(const ActiveEffect& effect, BattleEffectActivationCount* record) {
  if (!record) return;
  record->ActivationCount = effect.Activations.value_or(0);
  record->IgnoreActivationCount = !effect.Activations;
}

void Write(const ActiveEffect& effect, BattleEffectBuffDebuff* record) {
  if (!record) return;
  record->Percentage = effect.Percentage;
  record->IsCumulative = effect.IsCumulative;
}

void Write(const ActiveEffect& effect, BattleEffectResistanceBuffDebuff* record) {
  if (!record) return;
  record->Percentage = record->UnitPercentage = effect.Percentage;
  record->IsConstant = effect.IsConstant;
  record->AffectedResistance = effect.Resistance;
}

void Write(const ActiveEffect& effect, BattleEffectDodge* record) {
  if (!record) return;
  record->PercentageChanceToDodge = effect.Percentage;
  record->PercentageDamageReduction = effect.Reduction;
  if (auto* cloak = dynamic_cast<BattleEffectInvisible*>(record)) cloak->DamageMultiplier = effect.NextAttack;
}

void Write(const ActiveEffect& effect, BattleEffectDamageOverTime* record) {
  if (!record) return;
  record->DamagePerTick = effect.Amount;
  record->PercentagePerTick = effect.Percentage;
}

template <class Record, class Field, class Value>
void Write(BattleEffect& effect, Field Record::* field, const Value& value) {
  if (auto* record = dynamic_cast<Record*>(&effect)) record->*field = value;
}

}  // namespace

std::optional<ActiveEffect> ActiveEffect::Of(const BehaviorData& behavior) {
  const auto* lasting = dynamic_cast<const BehaviorEffectDurationData*>(&behavior);
  ActiveEffect effect;
  if (!lasting || !FillKind(effect, behavior)) return std::nullopt;
  effect.Duration = lasting->Duration;
  effect.Handling = lasting->DurationHandlingOverride;
  if (const auto* attacks = dynamic_cast<const BehaviorEffectAttackCountData*>(&behavior);
      attacks && attacks->AttackCount > 0)
    effect.Attacks = attacks->AttackCount;
  if (const auto* activations = dynamic_cast<const BehaviorEffectActivationCountData*>(&behavior);
      activations && activations->ActivationCount > 0)
    effect.Activations = activations->ActivationCount;
  return effect;
}

Moment ActiveEffect::ActsAt() const {
  switch (Kind) {
    case EffectKind::DamageOverTime:
    case EffectKind::HealingOverTime:
      return Moment::Start;
    // Who acts when, and who may leave, is settled before anybody acts.
    case EffectKind::BuffSpeed:
    case EffectKind::DebuffSpeed:
    case EffectKind::Accelerate:
    case EffectKind::Decelerate:
    case EffectKind::SwapPrevention:
    case EffectKind::Lockdown:
    case EffectKind::OnOpponentEscape:
      return Moment::Order;
    case EffectKind::BuffAttack:
    case EffectKind::DebuffAttack:
    case EffectKind::BuffCrit:
    case EffectKind::DebuffCrit:
    case EffectKind::BuffHeal:
    case EffectKind::DebuffHeal:
    case EffectKind::BuffPrevention:
    case EffectKind::LifeLeech:
    case EffectKind::HealOnAttack:
    case EffectKind::Stun:
    case EffectKind::Daze:
      return Moment::OwnAction;
    default:
      return Moment::OpponentsAction;
  }
}

Engine::Ptr<BattleEffect> ActiveEffect::ToRecord() const {
  const auto record = BattleEffect::Create(Kind);
  record->EffectId = Id;
  record->TargetId = Target;
  BattleEffect& any = *record;
  Write(any, &BattleEffectDuration::Duration, IsBrawlPerk ? 0 : IsPassive ? TURNS_OF_A_PASSIVE : Duration);
  Write(any, &BattleEffectDuration::IsPassive, IsPassive);
  Write(any, &BattleEffectDuration::IsBrawlPerk, IsBrawlPerk);
  Write(any, &BattleEffectDuration::DurationHandlingIsEndOfNextTurn,
        Handling == DurationHandlingOverride::END_OF_NEXT_TURN);
  Write(*this, dynamic_cast<BattleEffectAttackCount*>(&any));
  Write(*this, dynamic_cast<BattleEffectActivationCount*>(&any));
  Write(*this, dynamic_cast<BattleEffectBuffDebuff*>(&any));
  Write(*this, dynamic_cast<BattleEffectResistanceBuffDebuff*>(&any));
  Write(*this, dynamic_cast<BattleEffectDodge*>(&any));
  Write(*this, dynamic_cast<BattleEffectDamageOverTime*>(&any));
  Write(any, &BattleEffectShield::ShieldLevel, FixedPoint(Percentage));
  Write(any, &BattleEffectVulnerable::DamageVulnerability, FixedPoint(Percentage));
  Write(any, &BattleEffectHealingOverTime::HealingPerTick, Amount);
  Write(any, &BattleEffectHealOnAttack::HealOnAttack, Amount);
  Write(any, &BattleEffectLifeLeech::Percentage, static_cast<int32_t>(std::lround(Percentage * 100)));
  return record;
}

}  // namespace Backend
