// Behaviours that take health or give it. Percentages are fractions: 0.25 is 25 %.
#pragma once
#include "data/records/abilities/behavior_data.h"

namespace Zal {

struct BehaviorHpBasedData : BehaviorData {
  bool IsTinyTresholdBypass = false;  // acts on tiny creatures in full

  void Describe(Fields& fields) override;
};

struct BehaviorDamageData : BehaviorHpBasedData {};

// The attacker's attack times the multiplier.
struct BehaviorDamageBasicData : BehaviorDamageData {
  enum class Damage { Minimal, Normal, Maximal };

  Damage DamageType = Damage::Normal;
  float DamageMultiplier = 1;
  bool AutomaticCriticalHit = false;
  bool DefenceBypass = false;
  bool DodgeBypass = false;

  bool CanGroupDescriptionWith(const BehaviorData& other) const override;
  float GetPercentage() const override { return DamageMultiplier; }

  void Describe(Fields& fields) override;

 protected:
  bool HasFlagsOf(const BehaviorDamageBasicData& other) const;
};
EnumerationNames NamesOf(BehaviorDamageBasicData::Damage);

// A share of the target's full health.
struct BehaviorDamageHpBasedData : BehaviorDamageBasicData {
  float DamagePercentage = 0;

  bool CanGroupDescriptionWith(const BehaviorData& other) const override;
  float GetPercentage() const override { return DamagePercentage; }

  void Describe(Fields& fields) override;
};

// Damage of which a share heals the attacker for some turns.
struct BehaviorDamageMetabolizeData : BehaviorDamageBasicData {
  float MetabolizePercentage = 0.2f;
  int32_t MetabolizeDuration = 4;

  bool CanGroupDescriptionWith(const BehaviorData&) const override { return false; }
  float GetPercentage() const override { return MetabolizePercentage; }

  void Describe(Fields& fields) override;
};

struct BehaviorHealData : BehaviorHpBasedData {};

enum class HealPercentageBase { TargetMaxHp, HealerBuffedAttack };
EnumerationNames NamesOf(HealPercentageBase);

struct BehaviorHealPercentageData : BehaviorHealData {
  float Percentage = 0;
  HealPercentageBase PercentageBase = HealPercentageBase::TargetMaxHp;
  bool DecreaseAttackCount = true;  // only when the healer's attack is the base

  float GetPercentage() const override { return Percentage; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
