#include "battle/model/ability_result.h"

#include <algorithm>

#include "engine/core/contains.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

void HitResult::Describe(Fields& fields) {
  fields("a", Amount);
  fields("iscrit", IsCritical);
  fields("target", TargetedUnitId);
  fields("spee", SpecialEffect);
  fields("hrt", HitReactType);
  fields("isttb", IsTinyTresholdBypass);
}

float HitResult::ShareOfHealth() const {
  const int32_t health = AffectedUnitBeforeAbility ? AffectedUnitBeforeAbility->MaxHp : 0;
  return health > 0 ? static_cast<float>(Amount) / static_cast<float>(health) : 0;
}

Ptr<Result> Result::FromMap(const GameServerMap& map) {
  const auto type = map.Get<std::string>("result_type");
  Ptr<Result> result;
  if (type == DAMAGE) result = New<Result_Damage>();
  if (type == HEAL) result = New<Result_Heal>();
  if (type == EFFECT) result = New<Result_Effect>();
  if (result) OrvexNet::SfcSerializer::InitializeObject(*result, map);
  return result;
}

void Result::Describe(Fields& fields) { fields("result_type", ResultType); }

void HitsResult::Describe(Fields& fields) {
  fields("hits", HitResults);
  Result::Describe(fields);
}

std::vector<int32_t> HitsResult::GetTargets() const {
  std::vector<int32_t> targets;
  for (const Ptr<HitResult>& hit : HitResults) targets.push_back(hit->TargetedUnitId);
  return targets;
}

int32_t HitsResult::SumOf(int32_t targetUnitId) const {
  int32_t sum = 0;
  for (const Ptr<HitResult>& hit : HitResults) {
    if (hit->TargetedUnitId == targetUnitId) sum += hit->Amount;
  }
  return sum;
}

void Result_Effect::Describe(Fields& fields) {
  fields("effects", Effects);
  Result::Describe(fields);
}

bool Result_Effect::IsPositive() const {
  return std::all_of(Effects.begin(), Effects.end(), [](const auto& effect) { return effect->IsPositive(); });
}

std::vector<int32_t> Result_Effect::GetTargets() const {
  std::vector<int32_t> targets;
  for (const Ptr<BattleEffect>& effect : Effects) targets.push_back(effect->TargetId);
  return targets;
}

std::string Result_Effect::ToString() const {
  std::string text;
  for (const Ptr<BattleEffect>& effect : Effects) text += (text.empty() ? "" : "|") + effect->EffectType;
  return text;
}

void BehaviourResult::Describe(Fields& fields) {
  fields("results", Results);
  fields("eac", EffectAttackCounts, Optional{});
}

void AbilityResult::Describe(Fields& fields) {
  fields("br", BehaviourResults);
  fields("ab_id", AbilityIndex);
  fields("rp_guid", ReactivePassiveGuid);
  fields("unit", Attacker);
  fields("affunit", AffectedUnits);
  fields("dyingunit", DyingUnits, Optional{});
  fields("s", AbilityResultStatus, Optional{});
}

void AbilityResult::Settle() {
  if (AbilityResultStatus.empty()) AbilityResultStatus = BehaviourResults.empty() ? UNKNOWN : OK;
  if (!Attacker) return;
  Attacker->StatusEffects.clear();
  for (const Ptr<BehaviourResult>& behaviour : BehaviourResults) {
    for (const Ptr<BattleEffect>& effect : behaviour->EffectAttackCounts) {
      if (effect.As<BattleEffectAttackCount>() && effect->TargetId == Attacker->UnitId)
        Attacker->StatusEffects.push_back(effect);
    }
  }
}

void AbilityPreview::Describe(Fields& fields) {
  fields("unit", Unit);
  fields("ab_id", AbilityId);
  fields("aaui", AffectedUnitIds);
  fields("pbr", BehaviourResults);
  fields("da", DamageAmount);
  fields("ha", HealAmount);
}

void AbilityPreview::ParseBehaviourResults() {
  PositiveAffectedUnitIds.clear();
  NegativeAffectedUnitIds.clear();
  for (const Ptr<BehaviourResult>& behaviour : BehaviourResults) {
    for (const Ptr<Result>& result : behaviour->Results) {
      std::vector<int32_t>& units = result->IsPositive() ? PositiveAffectedUnitIds : NegativeAffectedUnitIds;
      const std::vector<int32_t> targets = result->GetTargets();
      units.insert(units.end(), targets.begin(), targets.end());
    }
  }
}

bool AbilityPreview::Contains(int32_t unitId) const {
  for (const auto* units : {&AffectedUnitIds, &NegativeAffectedUnitIds, &PositiveAffectedUnitIds}) {
    if (Engine::Contains(*units, unitId)) return true;
  }
  return false;
}

template <class Hits>
int32_t AbilityPreview::SumOf(int32_t targetUnitId) const {
  int32_t sum = 0;
  for (const Ptr<BehaviourResult>& behaviour : BehaviourResults) {
    for (const Ptr<Result>& result : behaviour->Results) {
      if (const auto hits = result.As<Hits>()) sum += hits->SumOf(targetUnitId);
    }
  }
  return sum;
}

int32_t AbilityPreview::GetDamageDone(int32_t targetUnitId) const {
  return SumOf<Result_Damage>(targetUnitId);
}
int32_t AbilityPreview::GetHealDone(int32_t targetUnitId) const { return SumOf<Result_Heal>(targetUnitId); }

}  // namespace Zal
