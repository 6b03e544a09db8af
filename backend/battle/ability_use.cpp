#include "backend/battle/ability_use.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "backend/battle/effect_rules.h"
#include "battle/model/tiny_creature.h"
#include "data/records/abilities/behavior_instant_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;
using Kind = EffectKind;
using Groups = BehaviorData::TargetGroupType;
using Rule = BehaviorData::TargetRuleType;

namespace {

constexpr float MORE_FOR_THE_WOUNDED = 1.25F;

// Clients show how much came through, and why not all of it.
constexpr const char* REDUCED = "rd";
constexpr const char* BLOCKED = "bl";
constexpr const char* BY_ARMOR = "ar";
constexpr const char* BY_SHIELD = "sh";
constexpr const char* BY_DODGE = "dd";
constexpr const char* BY_SIZE = "ta";
constexpr const char* DODGE_BYPASSED = "ddb";
constexpr const char* CHEATED_DEATH = "cd";

// By which the rule ranks creatures; the highest comes first.
float RankOf(const Fighter& fighter, Rule rule) {
  const auto countOf = [&](bool isDebuff) {
    return static_cast<float>(std::ranges::count_if(
        fighter.Effects, [&](const ActiveEffect& e) { return e.IsDebuff() == isDebuff; }));
  };
  switch (rule) {
    case Rule::LowestHP:
      return -static_cast<float>(fighter.Hp) / static_cast<float>(fighter.MaxHp());
    case Rule::LowestHPIgnoringMaxHP:
      return -static_cast<float>(fighter.Hp);
    case Rule::HighestHP:
      return static_cast<float>(fighter.Hp);
    case Rule::LowestDamage:
      return -fighter.Attack();
    case Rule::HighestDamage:
      return fighter.Attack();
    case Rule::LowestSpeed:
      return -fighter.Speed();
    case Rule::HighestSpeed:
      return fighter.Speed();
    case Rule::LowestCrit:
      return -fighter.CriticalChance();
    case Rule::HighestCrit:
      return fighter.CriticalChance();
    case Rule::MostBuffed:
      return countOf(false);
    case Rule::MostDebuffed:
      return countOf(true);
    default:
      return 0;
  }
}

}  // namespace

Ptr<AbilityResult> AbilityUse::Resolve(const AbilityStaticData& ability, int32_t index,
                                       const std::string& reactivePassiveGuid) {
  const auto result = New<AbilityResult>();
  result->AbilityIndex = index;
  _isOwnAction = index >= 0 && AbilityIndexes::IsMainAbility(index);
  result->ReactivePassiveGuid = reactivePassiveGuid;
  result->AbilityResultStatus = AbilityResult::OK;
  for (const BehaviorItem& item : ability.BehaviorList) {
    const auto behavior = item.Behavior.GetNoWarning();
    if (!behavior || _actor.IsDead()) continue;
    const auto outcome = New<BehaviourResult>();
    _used.clear();
    outcome->Results = Act(*behavior, FindTargets(item, *behavior));
    outcome->EffectAttackCounts = _used;
    result->BehaviourResults.push_back(outcome);
  }
  if (_affected.empty()) result->AbilityResultStatus = AbilityResult::NO_TARGET;
  result->Attacker = _actor.Snapshot();
  for (const Fighter* fighter : _affected) {
    result->AffectedUnits.push_back(fighter->Snapshot());
    if (fighter->IsDead()) result->DyingUnits.push_back(result->AffectedUnits.back());
  }
  _field.Log.Abilities.push_back({&_actor, &ability, result});
  return result;
}

void AbilityUse::Touch(Fighter& fighter) {
  if (!Engine::Contains(_affected, &fighter)) _affected.push_back(&fighter);
}

// --- On whom

AbilityUse::Targets AbilityUse::FindTargets(const BehaviorItem& item, const BehaviorData& behavior) {
  if (item.TargetsOverride == TargetsOverrideType::UseSavedTargets) {
    std::erase_if(_saved, [](const Fighter* fighter) { return fighter->IsDead(); });
    return _saved;
  }
  Targets targets = AimOf(behavior);
  if (item.TargetsOverride == TargetsOverrideType::SaveTargets) _saved = targets;
  return targets;
}

bool AbilityUse::Aim::IsOf(const BehaviorData& behavior) const {
  const auto rules = [](const BehaviorData& one) {
    return std::tuple(one.TargetGroup, one.TargetRule, one.TargetCount, one.TargetLine, one.TargetLineIndex,
                      one.TargetLineGroup);
  };
  return rules(*Behavior) == rules(behavior);
}

AbilityUse::Targets AbilityUse::AimOf(const BehaviorData& behavior) {
  const auto taken = std::ranges::find_if(_aims, [&](const Aim& aim) { return aim.IsOf(behavior); });
  // Chance chooses anew each time.
  if (taken != _aims.end() && behavior.TargetRule != Rule::Random) {
    std::erase_if(taken->At, [](const Fighter* fighter) { return fighter->IsDead(); });
    return taken->At;
  }
  const bool hasLines = _field.Mode == GameMode::Brawl;
  Targets targets = hasLines && behavior.TargetLine != BehaviorData::TargetLineType::None
                        ? Line(behavior)
                        : Choose(behavior, Group(behavior.TargetGroup));
  _aims.push_back({&behavior, targets});
  return targets;
}

AbilityUse::Targets AbilityUse::Group(Groups group) const {
  switch (group) {
    case Groups::Self:
      return {&_actor};
    case Groups::Contextual:
      if (_other && !_other->IsDead()) return {_other};
      return Group(Groups::Enemy);
    case Groups::Enemy:
      return _field.OnBoard(1 - _actor.Side);
    case Groups::Ally:
      return _field.OnBoard(_actor.Side);
    default:
      return _field.OnBoard();
  }
}

// Four fight on each side, two by two: the places 0 and 1 are the front row, 0 and 2 the left column.
AbilityUse::Targets AbilityUse::Line(const BehaviorData& behavior) const {
  const auto lineOf = [&](const Fighter& fighter) {
    const int32_t place = fighter.FieldPlace;
    return behavior.TargetLine == BehaviorData::TargetLineType::Row ? place / 2 : place % 2;
  };
  Targets among = Group(behavior.TargetLineGroup == Groups::Ally ? Groups::Ally : Groups::Enemy);
  if (among.empty()) return among;
  int64_t line = behavior.TargetLineIndex;
  // Nobody left there: the other line.
  if (std::ranges::none_of(among, [&](const Fighter* fighter) { return lineOf(*fighter) == line; }))
    line = lineOf(*among.front());
  std::erase_if(among, [&](const Fighter* fighter) { return lineOf(*fighter) != line; });
  return among;
}

AbilityUse::Targets AbilityUse::Choose(const BehaviorData& behavior, Targets among) {
  const auto count = static_cast<size_t>(std::max(behavior.TargetCount, 1));
  if (among.size() <= count) return among;
  const bool isAttack = behavior.TargetGroup == Groups::Enemy || behavior.TargetGroup == Groups::Contextual;
  if (isAttack && count == 1) {
    const auto taunting = std::ranges::find_if(among, [](const Fighter* f) { return f->Has(Kind::Taunt); });
    if (taunting != among.end()) return {*taunting};
  }
  if (behavior.TargetRule == Rule::Random) {
    IsLeftToChance = true;
    for (size_t i = among.size() - 1; i > 0; --i)
      std::swap(among[i], among[_field.Random.Next(0, static_cast<int32_t>(i) + 1)]);
  } else {
    std::ranges::stable_sort(among, std::greater(),
                             [&](const Fighter* fighter) { return RankOf(*fighter, behavior.TargetRule); });
  }
  among.resize(count);
  return among;
}

// --- What

AbilityUse::Results AbilityUse::Act(const BehaviorData& behavior, const Targets& targets) {
  Results results;
  if (targets.empty()) return results;
  for (Fighter* target : targets) Touch(*target);
  if (const auto* damage = dynamic_cast<const BehaviorDamageBasicData*>(&behavior)) {
    Damage(*damage, targets, results);
  } else if (const auto* heal = dynamic_cast<const BehaviorHealPercentageData*>(&behavior)) {
    Heal(*heal, targets, results);
  } else {
    PutEffects(behavior, targets, results);
  }
  return results;
}

void AbilityUse::Damage(const BehaviorDamageBasicData& damage, const Targets& targets, Results& results) {
  const auto result = New<Result_Damage>();
  int32_t dealt = 0;
  // What the same ability has put on them before.
  if (_isOwnAction) _actor.Reach(Moment::OwnAction);
  for (Fighter* target : targets) {
    if (target->IsDead()) continue;
    if (_isOwnAction) target->Reach(Moment::OpponentsAction);
    result->HitResults.push_back(Hit(damage, *target));
    dealt += result->HitResults.back()->Amount;
    Attacked.push_back(target);
  }
  results.push_back(result);
  for (const Kind kind :
       {Kind::BuffAttack, Kind::DebuffAttack, Kind::BuffCrit, Kind::DebuffCrit, Kind::Invisible})
    CountAttack(_actor, kind);
  GainByAttack(damage, dealt, results);
}

Ptr<HitResult> AbilityUse::Hit(const BehaviorDamageBasicData& damage, Fighter& target) {
  const auto hit = New<HitResult>();
  hit->TargetedUnitId = target.Id;
  hit->IsTinyTresholdBypass = damage.IsTinyTresholdBypass;
  const auto reduce = [&](float& amount, float share, const char* reason) {
    if (share <= 0) return;
    amount *= 1 - share;
    hit->SpecialEffect.push_back(reason);
  };

  // Whole, as the ability's description counts it.
  float amount = std::floor(std::floor(_actor.Attack()) * damage.DamageMultiplier);
  if (damage.DamageType == BehaviorDamageBasicData::Damage::Minimal) amount *= _actor.WeakestAttack();
  const auto* byHealth = dynamic_cast<const BehaviorDamageHpBasedData*>(&damage);
  if (byHealth) {
    amount = static_cast<float>(target.MaxHp()) * byHealth->DamagePercentage *
             (1 - target.Resistance(AfflictionResistance::Rend));
  } else if (damage.AutomaticCriticalHit || _field.Succeeds(_actor.CriticalChance())) {
    hit->IsCritical = true;
    HitCritically.push_back(&target);
    amount *= _actor.CriticalMultiplier();
  }
  hit->HitReactType = byHealth ? HitResult::HP_BASED_DAMAGE : HitResult::DEFAULT;
  if (const ActiveEffect* cloak = _actor.Find(Kind::Invisible); cloak && cloak->NextAttack > 0)
    amount *= cloak->NextAttack;

  for (const Kind kind : {Kind::Invisible, Kind::Dodge}) {
    const ActiveEffect* dodge = target.Find(kind);
    if (!dodge) continue;
    if (damage.DodgeBypass) {
      hit->SpecialEffect.push_back(DODGE_BYPASSED);
    } else if (_field.Succeeds(dodge->Percentage)) {
      reduce(amount, dodge->Reduction, BY_DODGE);
    }
    if (kind == Kind::Dodge) CountAttack(target, kind);  // a cloak counts the attacks from under it
    break;
  }
  if (!damage.DefenceBypass) reduce(amount, target.Armor(), BY_ARMOR);
  if (const ActiveEffect* shield = target.Find(Kind::Shield)) {
    reduce(amount, shield->Percentage, BY_SHIELD);
    CountAttack(target, Kind::Shield);
  }
  if (const ActiveEffect* weakness = target.Find(Kind::Vulnerable)) {
    amount *= 1 + weakness->Percentage;
    CountAttack(target, Kind::Vulnerable);
  }

  const int32_t whole =
      amount < 0.5F && !hit->SpecialEffect.empty() ? 0 : std::max<int32_t>(std::lround(amount), 1);
  hit->Amount = Limit(damage, target, whole, *hit);
  target.Hp -= hit->Amount;
  _actor.Damage += hit->Amount;
  Strength += target.Hp <= target.RoundLimit() ? whole : hit->Amount;
  if (target.IsDead()) _actor.Takedowns++;
  if (!hit->SpecialEffect.empty() && hit->SpecialEffect.front() != CHEATED_DEATH)
    hit->SpecialEffect.insert(hit->SpecialEffect.begin(), hit->Amount == 0 ? BLOCKED : REDUCED);
  return hit;
}

// Where the health of some creatures stops for a moment.
int32_t AbilityUse::Limit(const BehaviorDamageBasicData& damage, Fighter& target, int32_t amount,
                          HitResult& hit) {
  amount = std::min(amount, target.Hp - target.RoundLimit());
  if (target.Species->IsTiny && !damage.IsTinyTresholdBypass) {
    const int32_t highest = GetHighestAliveTinyIndex(target.Hp, target.MaxHp());
    const auto next = static_cast<int32_t>(GetTinyUpperHpLimit(highest - 1, target.MaxHp()));
    if (target.Hp - amount < next) {
      amount = target.Hp - next;
      hit.SpecialEffect.push_back(BY_SIZE);
    }
  }
  if (amount >= target.Hp && target.Has(Kind::CheatDeath)) {
    CountAttack(target, Kind::CheatDeath);
    hit.SpecialEffect = {CHEATED_DEATH};
    amount = target.Hp - 1;
  }
  return amount;
}

// Some creatures live on their attacks.
void AbilityUse::GainByAttack(const BehaviorDamageBasicData& damage, int32_t dealt, Results& results) {
  if (dealt <= 0 || _actor.IsDead()) return;
  float gain = 0;
  if (const ActiveEffect* leech = _actor.Find(Kind::LifeLeech))
    gain += static_cast<float>(dealt) * leech->Percentage;
  if (const ActiveEffect* feast = _actor.Find(Kind::HealOnAttack)) gain += static_cast<float>(feast->Amount);
  if (gain > 0) {
    const auto healing = New<Result_Heal>();
    healing->HitResults.push_back(HealBy(gain, _actor));
    results.push_back(healing);
  }
  if (const auto* feeding = dynamic_cast<const BehaviorDamageMetabolizeData*>(&damage)) {
    ActiveEffect effect{.Kind = Kind::HealingOverTime, .Target = _actor.Id, .Caster = _actor.Id};
    effect.Duration = feeding->MetabolizeDuration;
    effect.Amount = static_cast<int32_t>(static_cast<float>(dealt) * feeding->MetabolizePercentage);
    const auto put = New<Result_Effect>();
    put->Effects.push_back(Apply(effect, _field));
    results.push_back(put);
    Touch(_actor);
  }
}

void AbilityUse::Heal(const BehaviorHealPercentageData& heal, const Targets& targets, Results& results) {
  const bool isByAttack = heal.PercentageBase == HealPercentageBase::HealerBuffedAttack;
  const auto result = New<Result_Heal>();
  for (Fighter* target : targets) {
    if (target->IsDead()) continue;
    const float base = isByAttack ? _actor.Attack() : static_cast<float>(target->MaxHp());
    result->HitResults.push_back(HealBy(base * heal.Percentage, *target));
  }
  results.push_back(result);
  if (isByAttack && heal.DecreaseAttackCount) CountAttack(_actor, Kind::BuffAttack);
}

Ptr<HitResult> AbilityUse::HealBy(float amount, Fighter& target) {
  for (ActiveEffect& effect : target.Effects) {
    if (effect.Is(Kind::BuffHeal) || effect.Is(Kind::DebuffHeal)) effect.IsNew = false;
  }
  const auto hit = New<HitResult>();
  hit->TargetedUnitId = target.Id;
  hit->HitReactType = HitResult::DEFAULT;
  const auto whole = static_cast<int32_t>(std::lround(amount * target.HealingFactor()));
  hit->Amount = std::clamp(whole, 0, target.RoundLimit() + target.RoundMaxHp() - target.Hp);
  target.Hp += hit->Amount;
  _actor.Healing += hit->Amount;
  if (hit->Amount > 0) Healed.push_back(&target);
  Touch(target);
  return hit;
}

void AbilityUse::PutEffects(const BehaviorData& behavior, const Targets& targets, Results& results) {
  const auto result = New<Result_Effect>();
  for (Fighter* target : targets) {
    if (target->IsDead()) continue;
    auto effect = ActiveEffect::Of(behavior);
    if (!effect) {
      if (auto done = ActAtOnce(behavior, *target)) result->Effects.push_back(std::move(done));
      continue;
    }
    effect->Target = target->Id;
    effect->Caster = _actor.Id;
    if (const auto* bleeding = dynamic_cast<const BehaviorEffectDurationDotData*>(&behavior)) {
      const float more = bleeding->IsWounded == 1 ? MORE_FOR_THE_WOUNDED : 1;
      effect->Amount =
          static_cast<int32_t>(std::lround(_actor.Attack() * bleeding->PercentagePerTick * more));
    } else if (effect->Is(Kind::HealOnAttack)) {
      effect->Amount =
          static_cast<int32_t>(std::lround(static_cast<float>(target->MaxHp()) * effect->Percentage));
    }
    result->Effects.push_back(Apply(*effect, _field));
  }
  if (!result->Effects.empty()) results.push_back(result);
}

namespace {

// Which effects a cleansing takes away, and how clients call them.
std::optional<Kind> KindOf(CleansingEffect effect) {
  switch (effect) {
    case CleansingEffect::DamageOverTime:
      return Kind::DamageOverTime;
    case CleansingEffect::DebuffAttack:
      return Kind::DebuffAttack;
    case CleansingEffect::DebuffCrit:
      return Kind::DebuffCrit;
    case CleansingEffect::DebuffSpeed:
      return Kind::DebuffSpeed;
    case CleansingEffect::Lockdown:
      return Kind::Lockdown;
    case CleansingEffect::SwapPrevention:
      return Kind::SwapPrevention;
    case CleansingEffect::Vulnerable:
      return Kind::Vulnerable;
    case CleansingEffect::DebuffArmor:
      return Kind::DebuffArmor;
    case CleansingEffect::DebuffHeal:
      return Kind::DebuffHeal;
    case CleansingEffect::Daze:
      return Kind::Daze;
    default:
      return std::nullopt;
  }
}

std::optional<Kind> KindOf(NullifyingEffect effect) {
  switch (effect) {
    case NullifyingEffect::Cloak:
      return Kind::Invisible;
    case NullifyingEffect::Dodge:
      return Kind::Dodge;
    case NullifyingEffect::BuffAttack:
      return Kind::BuffAttack;
    case NullifyingEffect::BuffCrit:
      return Kind::BuffCrit;
    case NullifyingEffect::BuffSpeed:
      return Kind::BuffSpeed;
    case NullifyingEffect::BuffArmor:
      return Kind::BuffArmor;
    case NullifyingEffect::Taunt:
      return Kind::Taunt;
    case NullifyingEffect::BuffHeal:
      return Kind::BuffHeal;
    case NullifyingEffect::CheatDeath:
      return Kind::CheatDeath;
    default:
      return std::nullopt;
  }
}

std::string CodeOf(std::optional<Kind> kind) { return std::string(kind ? TraitsOf(*kind).Code : "all"); }

}  // namespace

Ptr<BattleEffect> AbilityUse::ActAtOnce(const BehaviorData& behavior, Fighter& target) {
  const auto tell = [&](Kind kind) {
    const auto done = BattleEffect::Create(kind).As<BattleEffectInstant>();
    done->TargetId = target.Id;
    done->EffectId = _field.NextEffectId();
    return done;
  };
  // All of a nature, or those of one kind.
  const auto remove = [&](std::optional<Kind> only, bool isDebuff) {
    return Remove(target, [=](const ActiveEffect& effect) {
      return only ? effect.Is(*only) : effect.IsDebuff() == isDebuff;
    });
  };
  // Nobody reads of what wasn't there.
  const auto unlessIdle = [](const Ptr<BattleEffectInstant>& done) -> Ptr<BattleEffect> {
    if (done->RemovedEffects.empty()) return nullptr;
    return done;
  };
  if (const auto* cleanse = dynamic_cast<const BehaviorEffectInstantCleansedData*>(&behavior)) {
    const auto done = tell(Kind::Cleanse);
    done->SecondEffectType = CodeOf(KindOf(cleanse->CleanseEffect));
    done->RemovedEffects = remove(KindOf(cleanse->CleanseEffect), true);
    return unlessIdle(done);
  }
  if (const auto* nullify = dynamic_cast<const BehaviorEffectInstantNullifyData*>(&behavior)) {
    const auto done = tell(Kind::Nullify);
    done->NullifyingEffectType = CodeOf(KindOf(nullify->NullifyEffect));
    done->RemovedEffects = remove(KindOf(nullify->NullifyEffect), false);
    return unlessIdle(done);
  }
  if (dynamic_cast<const BehaviorEffectInstantDestroyShieldsData*>(&behavior)) {
    const auto done = tell(Kind::DestroyShields);
    done->RemovedEffects = remove(Kind::Shield, false);
    if (!done->RemovedEffects.empty()) Unshielded.push_back(&target);
    return unlessIdle(done);
  }
  if (dynamic_cast<const BehaviorEffectInstantRemoveDebuffDamageData*>(&behavior)) {
    const auto done = tell(Kind::RemoveDebuffDamage);
    done->RemovedEffects = remove(Kind::DebuffAttack, true);
    return unlessIdle(done);
  }
  if (dynamic_cast<const BehaviorEffectInstantScrubbedData*>(&behavior)) {
    const auto done = tell(Kind::Scrub);
    done->RemovedEffects = Remove(target, [](const ActiveEffect&) { return true; });
    return unlessIdle(done);
  }
  if (dynamic_cast<const BehaviorEffectInstantReturnHandData*>(&behavior)) {
    if (!target.CanLeave() || _field.InHand(target.Seat).empty()) return nullptr;
    Driven.push_back(&target);
    return tell(Kind::ReturnToHand);
  }
  return nullptr;
}

void AbilityUse::CountAttack(Fighter& fighter, Kind kind) {
  for (ActiveEffect& effect : fighter.Effects) {
    if (!effect.Is(kind) || !effect.Attacks) continue;
    --*effect.Attacks;
    if (&fighter == &_actor) _used.push_back(effect.ToRecord());
  }
  std::erase_if(fighter.Effects, [](const ActiveEffect& effect) { return effect.IsOver(); });
}

}  // namespace Backend
