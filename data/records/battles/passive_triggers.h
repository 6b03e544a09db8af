// What makes a reactive passive act. The server decides when that is; the client words it for the player.
#pragma once
#include "data/records/battles/effect_type.h"
#include "data/records/record.h"

namespace Zal {

struct PassiveAbilityTriggerData : Record {
  enum class EvaluatingTimeType { StartOfTheTurn, InBetweenActions, EndOfTheTurn };

  EvaluatingTimeType EvaluatingTime = EvaluatingTimeType::StartOfTheTurn;

  // The localisation key of that moment.
  std::string GetEvaluatingTimeLocString() const;
  // The condition, in the player's language.
  virtual std::string GetDynamicDescription() const { return ""; }

  void Describe(Fields& fields) override;

 protected:
  PassiveAbilityTriggerData() = default;
};
EnumerationNames NamesOf(PassiveAbilityTriggerData::EvaluatingTimeType);

// "My" and "player" mean the creature that has the passive; where they are false, its opponent is meant.

struct CriticalHitPassiveTrigger : PassiveAbilityTriggerData {
  bool PlayerIsExecutor = false;

  std::string GetDynamicDescription() const override;
  void Describe(Fields& fields) override;
};

struct CurrentHpPassiveTrigger : PassiveAbilityTriggerData {
  bool EvaluateMyUnitHp = false;
  int64_t TargetPercentage = 0;
  bool ShouldOverThePercentage = false;

  std::string GetDynamicDescription() const override;
  void Describe(Fields& fields) override;
};

struct EnemyClassPassiveTrigger : PassiveAbilityTriggerData {
  DataLink<CreatureClass> EnemyCreatureClass;

  std::string GetDynamicDescription() const override;
  void Describe(Fields& fields) override;
};

struct EnemyHasEffectOnPassiveTrigger : PassiveAbilityTriggerData {
  Effect TargetEffectType = Effect::Unknown;

  std::string GetDynamicDescription() const override;
  void Describe(Fields& fields) override;
};

struct EnemyKilledPassiveTrigger : PassiveAbilityTriggerData {
  std::string GetDynamicDescription() const override;
};

struct HaveEffectOnPassiveTrigger : PassiveAbilityTriggerData {
  Effect TargetEffectType = Effect::Unknown;

  std::string GetDynamicDescription() const override;
  void Describe(Fields& fields) override;
};

struct HaveShieldDestroyedPassiveTrigger : PassiveAbilityTriggerData {
  bool EvaluateMyUnit = false;

  std::string GetDynamicDescription() const override;
  void Describe(Fields& fields) override;
};

struct ReceiveHealPassiveTrigger : PassiveAbilityTriggerData {
  bool EvaluateMyUnit = false;

  std::string GetDynamicDescription() const override;
  void Describe(Fields& fields) override;
};

struct TakeDamagePassiveTrigger : PassiveAbilityTriggerData {
  bool IsDirectDamage = false;  // leaves out damage over time, as the server always does

  std::string GetDynamicDescription() const override;
  void Describe(Fields& fields) override;
};

struct TurnCounterPassiveTrigger : PassiveAbilityTriggerData {
  int64_t TargetAmount = 0;  // of turns

  std::string GetDynamicDescription() const override;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
