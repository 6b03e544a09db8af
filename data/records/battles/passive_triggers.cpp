#include "data/records/battles/passive_triggers.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/percent.h"
#include "data/records/creatures/creature_class.h"

namespace Zal {

EnumerationNames NamesOf(PassiveAbilityTriggerData::EvaluatingTimeType) {
  static constexpr auto NAMES = NumberedNames("StartOfTheTurn", "InBetweenActions", "EndOfTheTurn");
  return NAMES;
}

void PassiveAbilityTriggerData::Describe(Fields& fields) { fields("evt", EvaluatingTime); }

void CriticalHitPassiveTrigger::Describe(Fields& fields) {
  fields("exe", PlayerIsExecutor);
  PassiveAbilityTriggerData::Describe(fields);
}

void CurrentHpPassiveTrigger::Describe(Fields& fields) {
  fields("myhp", EvaluateMyUnitHp);
  fields("tp", TargetPercentage);
  fields("over", ShouldOverThePercentage);
  PassiveAbilityTriggerData::Describe(fields);
}

void EnemyClassPassiveTrigger::Describe(Fields& fields) {
  fields("class", EnemyCreatureClass);
  PassiveAbilityTriggerData::Describe(fields);
}

void EnemyHasEffectOnPassiveTrigger::Describe(Fields& fields) {
  fields("eff", TargetEffectType);
  PassiveAbilityTriggerData::Describe(fields);
}

void HaveEffectOnPassiveTrigger::Describe(Fields& fields) {
  fields("eff", TargetEffectType);
  PassiveAbilityTriggerData::Describe(fields);
}

void HaveShieldDestroyedPassiveTrigger::Describe(Fields& fields) {
  fields("myhp", EvaluateMyUnit);
  PassiveAbilityTriggerData::Describe(fields);
}

void ReceiveHealPassiveTrigger::Describe(Fields& fields) {
  fields("myhp", EvaluateMyUnit);
  PassiveAbilityTriggerData::Describe(fields);
}

void TakeDamagePassiveTrigger::Describe(Fields& fields) {
  fields("dd", IsDirectDamage);
  PassiveAbilityTriggerData::Describe(fields);
}

void TurnCounterPassiveTrigger::Describe(Fields& fields) {
  fields("am", TargetAmount);
  PassiveAbilityTriggerData::Describe(fields);
}

std::string PassiveAbilityTriggerData::GetEvaluatingTimeLocString() const {
  switch (EvaluatingTime) {
    case EvaluatingTimeType::StartOfTheTurn:
      return "IDS_START_OF_TURN";
    case EvaluatingTimeType::InBetweenActions:
      return "IDS_AFTER_ACTION_PHASE";
    case EvaluatingTimeType::EndOfTheTurn:
      return "IDS_END_OF_TURN";
  }
  return "";
}

namespace {

std::string DescribeEffect(std::string_view key, Effect effect) {
  return Localize(key, {Localize(EffectType::GetLocString(effect))});
}

}  // namespace

std::string CriticalHitPassiveTrigger::GetDynamicDescription() const {
  return Localize(PlayerIsExecutor ? "IDS_REACTIVE_DEALING_CRITICAL" : "IDS_REACTIVE_TAKING_CRITICAL");
}

std::string CurrentHpPassiveTrigger::GetDynamicDescription() const {
  std::string_view key;
  if (EvaluateMyUnitHp) {
    key = ShouldOverThePercentage ? "IDS_REACTIVE_HP_OVER" : "IDS_REACTIVE_HP_UNDER";
  } else {
    key = ShouldOverThePercentage ? "IDS_REACTIVE_OPPONENT_HP_OVER" : "IDS_REACTIVE_OPPONENT_HP_UNDER";
  }
  return Localize(key, {InPercent(TargetPercentage)});
}

std::string EnemyClassPassiveTrigger::GetDynamicDescription() const {
  const Ptr<CreatureClass> enemy = EnemyCreatureClass.GetNoWarning();
  return Localize("IDS_REACTIVE_OPPONENT_CLASS", {enemy ? Localize(enemy->NameLocId) : ""});
}

std::string EnemyHasEffectOnPassiveTrigger::GetDynamicDescription() const {
  return DescribeEffect("IDS_REACTIVE_OPPONENT_TAKING_STATUS_EFFECT", TargetEffectType);
}

std::string EnemyKilledPassiveTrigger::GetDynamicDescription() const {
  return Localize("IDS_REACTIVE_OPPONENT_DEFEATED");
}

std::string HaveEffectOnPassiveTrigger::GetDynamicDescription() const {
  return DescribeEffect("IDS_REACTIVE_TAKING_STATUS_EFFECT", TargetEffectType);
}

std::string HaveShieldDestroyedPassiveTrigger::GetDynamicDescription() const {
  return Localize(EvaluateMyUnit ? "IDS_REACTIVE_SHIELD_DESTROYED"
                                 : "IDS_REACTIVE_OPPONENT_SHIELD_DESTROYED");
}

std::string ReceiveHealPassiveTrigger::GetDynamicDescription() const {
  return Localize(EvaluateMyUnit ? "IDS_REACTIVE_HEALED" : "IDS_REACTIVE_OPPONENT_HEALED");
}

std::string TakeDamagePassiveTrigger::GetDynamicDescription() const {
  return Localize(IsDirectDamage ? "IDS_REACTIVE_TAKING_DIRECT_DAMAGE" : "IDS_REACTIVE_TAKING_DAMAGE");
}

std::string TurnCounterPassiveTrigger::GetDynamicDescription() const {
  return Localize("IDS_REACTIVE_TURN_COUNT", {TargetAmount});
}

}  // namespace Zal
