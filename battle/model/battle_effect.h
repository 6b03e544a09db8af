// An effect on a creature of a battle: a buff, a debuff, or what an ability did at once, such as a removal. What
// all effects of a kind have in common stands in effect_kinds.cpp; the classes here add fields:
//
//   BattleEffect
//     BattleEffectInstant                    done at once: removals, and what was resisted
//     BattleEffectDuration                   lasts some turns
//       BattleEffectDamageOverTime, …HealingOverTime, …HealOnAttack, …LifeLeech
//       BattleEffectActivationCount          or some activations
//       BattleEffectAttackCount              or some attacks
//         BattleEffectBuffDebuff, …ResistanceBuffDebuff, …Shield, …Vulnerable, …Dodge
//           BattleEffectInvisible              a dodge, too
//
// Make one by its kind: BattleEffect::Create(EffectKind::Stun). It is shared by all who show it.
#pragma once
#include <unordered_map>

#include "battle/model/effect_kinds.h"
#include "battle/model/fixed_point.h"
#include "battle/model/record.h"

namespace Zal {

enum class AfflictionResistance;  // data/records/abilities/behavior_duration_data.h

class BattleEffect : public Engine::Object {
 public:
  explicit BattleEffect(EffectKind kind) : Kind(kind), EffectType(TraitsOf(kind).Code) {}
  void Describe(Fields& fields) override;

  static Ptr<BattleEffect> Create(EffectKind kind) { return TraitsOf(kind).Create(kind); }
  // As the server sends one; none, with a word in the log, for a kind that it doesn't use.
  static Ptr<BattleEffect> FromMap(const GameServerMap& map);

  const EffectKind Kind;
  std::string EffectType;   // the kind's code
  int32_t TargetId = 0;     // the unit that has it
  int32_t EffectId = 0;     // given anew with each application
  bool IsResisted = false;  // of a resisted attempt: the creature is immune

  bool Is(EffectKind kind) const { return Kind == kind; }
  bool IsDebuff() const { return TraitsOf(Kind).Nature == EffectNature::Debuff; }
  bool IsDefenseBuff() const { return TraitsOf(Kind).Nature == EffectNature::DefenseBuff; }
  bool IsPositive() const { return TraitsOf(Kind).Intent == EffectIntent::Help; }

  // --- How it is shown. The ids are localisation keys; empty for what has no text.
  virtual std::string GetEffectKey() const { return std::string(TraitsOf(Kind).Key); }
  virtual std::string GetLocId() const { return std::string(TraitsOf(Kind).NameId); }
  virtual std::string GetDescriptionLocId() const { return std::string(TraitsOf(Kind).DescriptionId); }
  virtual FloatingTextIcon GetTextIconType() const { return TraitsOf(Kind).Icon; }
};

class BattleEffectInstant : public BattleEffect {
 public:
  using BattleEffect::BattleEffect;
  void Describe(Fields& fields) override;

  // The code of the effects that were resisted, failed or cleansed; and of those that were nullified. "all" or
  // nothing for all.
  std::string SecondEffectType;
  std::string NullifyingEffectType;
  std::vector<Ptr<BattleEffect>> RemovedEffects;

  std::string GetEffectKey() const override;
  std::string GetLocId() const override;
  FloatingTextIcon GetTextIconType() const override;

 private:
  // The one kind that a cleansing or nullifying ability took away, such as "DebuffAttack"; otherwise empty.
  std::string_view RemovedName() const;
};

class BattleEffectDuration : public BattleEffect {
 public:
  using BattleEffect::BattleEffect;
  using LookupTable = std::unordered_map<std::string, std::string>;
  void Describe(Fields& fields) override;

  int32_t Duration = 0;    // turns
  bool IsPassive = false;  // its turns aren't counted
  bool DurationHandlingIsEndOfNextTurn = false;
  bool IsBrawlPerk = false;  // comes from the creature's place among four
  int32_t PlaceOfPerk = 0;   // that place; only set by tooltips

  virtual bool IsExpired() const { return Duration < 1; }
  StatusEffectPriority GetStatusEffectPriority() const;
  // Of several on one creature, a tooltip shows only the one that lasts longest.
  bool ShowLongestEffectOnly() const;

  // --- In the player's language
  std::string GetDescriptionLocId() const override;
  std::string GetLocalizedDescription() const;
  virtual std::string GetLocalizedDuration() const;
  // What the places of the description are filled with.
  virtual LookupTable CreateLookupTable() const;

  // --- Localisation keys for perks
  static std::string GetTitleForBrawlPerk() { return "IDS_PERK"; }
  std::string GetTitleDetailedForBrawlPerk() const;
  std::string GetDescriptionForBrawlPerk() const;

 protected:
  // The description has nothing to say of a number of attacks.
  virtual bool HasShortDescription() const { return false; }
};

class BattleEffectDamageOverTime : public BattleEffectDuration {
 public:
  using BattleEffectDuration::BattleEffectDuration;
  void Describe(Fields& fields) override;
  int32_t DamagePerTick = 0;
  FixedPoint PercentagePerTick;
  LookupTable CreateLookupTable() const override;
};

class BattleEffectHealingOverTime : public BattleEffectDuration {
 public:
  using BattleEffectDuration::BattleEffectDuration;
  void Describe(Fields& fields) override;
  int32_t HealingPerTick = 0;
  LookupTable CreateLookupTable() const override;
};

class BattleEffectHealOnAttack : public BattleEffectDuration {
 public:
  using BattleEffectDuration::BattleEffectDuration;
  void Describe(Fields& fields) override;
  int32_t HealOnAttack = 0;
};

class BattleEffectLifeLeech : public BattleEffectDuration {
 public:
  using BattleEffectDuration::BattleEffectDuration;
  void Describe(Fields& fields) override;
  int32_t Percentage = 0;  // 25 is a quarter
};

class BattleEffectActivationCount : public BattleEffectDuration {
 public:
  using BattleEffectDuration::BattleEffectDuration;
  void Describe(Fields& fields) override;
  int32_t ActivationCount = 0;
  bool IgnoreActivationCount = false;
  bool IgnoreDuration = false;

  bool IsExpired() const override;
  std::string GetLocalizedDuration() const override;
  LookupTable CreateLookupTable() const override;
  std::string GetColoredActivationCount() const;
  std::string GetLocalizedActivationCount() const;
};

class BattleEffectAttackCount : public BattleEffectDuration {
 public:
  using BattleEffectDuration::BattleEffectDuration;
  void Describe(Fields& fields) override;
  int32_t AttackCount = 0;
  bool IgnoreAttackCount = false;

  LookupTable CreateLookupTable() const override;
  std::string GetColoredAttackCount() const;
  std::string GetLocalizedAttackCount() const;

 protected:
  bool HasShortDescription() const override { return IsBrawlPerk || AttackCount <= 0; }
};

class BattleEffectBuffDebuff : public BattleEffectAttackCount {
 public:
  using BattleEffectAttackCount::BattleEffectAttackCount;
  void Describe(Fields& fields) override;
  FixedPoint Percentage;
  bool IsCumulative = false;       // a tooltip adds up those of the same kind and percentage
  int32_t StackedEffectCount = 1;  // how many this one stands for there

  LookupTable CreateLookupTable() const override;
  std::string GetColoredBuffDebuffPercentage() const;
};

class BattleEffectResistanceBuffDebuff : public BattleEffectAttackCount {
 public:
  using BattleEffectAttackCount::BattleEffectAttackCount;
  void Describe(Fields& fields) override;
  FixedPoint Percentage;
  FixedPoint UnitPercentage;  // what players read
  bool IsConstant = false;
  AfflictionResistance AffectedResistance{};
  int32_t StackedEffectCount = 1;

  std::string GetDescriptionLocId() const override;
  LookupTable CreateLookupTable() const override;
  std::string GetColoredBuffDebuffPercentage() const;
};

class BattleEffectShield : public BattleEffectAttackCount {
 public:
  using BattleEffectAttackCount::BattleEffectAttackCount;
  void Describe(Fields& fields) override;
  FixedPoint ShieldLevel;  // nothing passes through 1

  std::string GetLocId() const override;
  FloatingTextIcon GetTextIconType() const override;
  LookupTable CreateLookupTable() const override;
};

class BattleEffectDodge : public BattleEffectAttackCount {
 public:
  using BattleEffectAttackCount::BattleEffectAttackCount;
  void Describe(Fields& fields) override;
  FixedPoint PercentageChanceToDodge;
  FixedPoint PercentageDamageReduction;
  LookupTable CreateLookupTable() const override;
};

class BattleEffectInvisible : public BattleEffectDodge {
 public:
  using BattleEffectDodge::BattleEffectDodge;
  void Describe(Fields& fields) override;
  FixedPoint DamageMultiplier;  // of its own next attack
  LookupTable CreateLookupTable() const override;
};

class BattleEffectVulnerable : public BattleEffectAttackCount {
 public:
  using BattleEffectAttackCount::BattleEffectAttackCount;
  void Describe(Fields& fields) override;
  FixedPoint DamageVulnerability;
  LookupTable CreateLookupTable() const override;
};

}  // namespace Zal
