// The rules about creatures that live events carry: what the slots of a team ask for, and how a battle levels the
// playing field.
#pragma once
#include "base/liveops/glimra_event.h"
#include "data/records/battles/clamping_rules_data.h"
#include "features/constraints/constraints.h"

namespace Zal {

// --- Constraints

struct AbilityConstraintObject : Orvex::GlimraObject, AbilityConstraint {
  void Describe(Fields& fields) override;
};
struct ClassConstraintObject : Orvex::GlimraObject, ClassConstraint {
  void Describe(Fields& fields) override;
};
struct LevelConstraintObject : Orvex::GlimraObject, LevelConstraint {
  void Describe(Fields& fields) override;
};
struct RarityConstraintObject : Orvex::GlimraObject, RarityConstraint {
  void Describe(Fields& fields) override;
};
struct ResistanceConstraintObject : Orvex::GlimraObject, ResistanceConstraint {
  int32_t ResistanceValue = 0;  // in percent

  float GetResistanceValue() const override { return static_cast<float>(ResistanceValue) / 100; }
  void Describe(Fields& fields) override;
};
struct StatConstraintObject : Orvex::GlimraObject, StatConstraint {
  int32_t ArmorStatValue = 0;  // in percent, as the next one
  int32_t CriticalChanceStatValue = 0;
  int32_t AttackStatValue = 0;
  int32_t HealthStatValue = 0;
  int32_t SpeedStatValue = 0;

  float GetStatValue() const override;
  void Describe(Fields& fields) override;
};

enum class ConstraintType { Undefined, Ability, Class, Level, Rarity, Resistance, Stat };
EnumerationNames NamesOf(ConstraintType);

// One constraint of any kind.
struct ConstraintObject : Orvex::GlimraObject {
  Zal::ConstraintType ConstraintType = Zal::ConstraintType::Undefined;
  Ptr<AbilityConstraintObject> AbilityConstraint;
  Ptr<ClassConstraintObject> ClassConstraint;
  Ptr<LevelConstraintObject> LevelConstraint;
  Ptr<RarityConstraintObject> RarityConstraint;
  Ptr<ResistanceConstraintObject> ResistanceConstraint;
  Ptr<StatConstraintObject> StatConstraint;

  // The one that the type names, or none.
  Ptr<IConstraint> GetConstraint() const;
  bool IsValid(const std::string& errorPrefix) const;
  void Describe(Fields& fields) override;
};

// --- Modifiers

struct AbilityModifierObject : Orvex::GlimraObject {
  std::vector<DataLink<AbilityStaticData>> Abilities;  // a creature needs one of them

  void Describe(Fields& fields) override;
};
struct AEPModifierObject : Orvex::GlimraObject {
  AepTierData::AttributeType AEP = AepTierData::AttributeType::Invalid;
  int32_t MaxLevel = 20;

  void Describe(Fields& fields) override;
};
struct LevelClampModifierObject : Orvex::GlimraObject {
  int32_t MinLevel = 1;
  int32_t MaxLevel = 1;

  void Describe(Fields& fields) override;
};
struct RarityModifierObject : Orvex::GlimraObject {
  DataLink<RarityStaticData> Rarity;

  void Describe(Fields& fields) override;
};

enum class CreatureModifierType { Undefined, Ability, AEP, Level, Rarity, Stat };
EnumerationNames NamesOf(CreatureModifierType);

// One modifier of any kind.
struct CreatureModifierObject : Orvex::GlimraObject {
  Zal::CreatureModifierType CreatureModifierType = Zal::CreatureModifierType::Undefined;
  Ptr<AbilityModifierObject> AbilityModifier;
  Ptr<AEPModifierObject> AEPModifier;
  Ptr<LevelClampModifierObject> LevelModifier;
  Ptr<RarityModifierObject> RarityModifier;
  Ptr<StatConstraintObject> StatModifier;

  // What the type names, as authored battles have it, a new one each time; or none.
  Ptr<ICreatureModifier> GetCreatureModifier() const;
  bool IsValid(const std::string& errorPrefix) const;
  void Describe(Fields& fields) override;
};

struct ClampingRulesObject : Orvex::GlimraObject, IClampingRulesData {
  std::vector<Ptr<CreatureModifierObject>> CreatureModifiersList;

  std::vector<Ptr<ICreatureModifier>> GetAllModifiers() const override;
  bool HasModifiers() const override { return !CreatureModifiersList.empty(); }
  bool IsValidForModifiers(const ICreature& creature) const override;
  bool IsValid(const std::string& errorPrefix) const;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
