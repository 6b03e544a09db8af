/*
 * Turns the creature rules of live events into the constraints and modifiers that battles work
 * with. A wrapper object has a type and one pointer for each kind, and the type alone decides
 * which pointer is read. Constraint objects are constraints themselves and are handed out as they
 * are, while modifier objects are plain data from which a new modifier is built on request.
 * ClampingRulesObject gathers these modifiers: it skips entries that yield none, but its IsValid
 * rejects them.
 */
#include "commands/live_events/constraint_objects.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"

namespace Zal {

EnumerationNames NamesOf(ConstraintType) {
  // The names carry no numbers, so their order has to match the enum: LevelConstraint is at index
  // 3, as is ConstraintType::Level.
  static constexpr auto NAMES =
      NumberedNames("Undefined", "AbilityConstraint", "ClassConstraint", "LevelConstraint",
                    "RarityConstraint", "ResistanceConstraint", "StatConstraint");
  return NAMES;
}

EnumerationNames NamesOf(CreatureModifierType) {
  static constexpr auto NAMES = NumberedNames("Undefined", "AbilityModifier", "AEPModifier", "LevelModifier",
                                              "RarityModifier", "StatModifier");
  return NAMES;
}

void AbilityConstraintObject::Describe(Fields& fields) {
  fields("ard", Description);
  fields("ara", Abilities);
}

void ClassConstraintObject::Describe(Fields& fields) {
  fields("cls", Classes);
  fields("pvescso", Operator);
}

void LevelConstraintObject::Describe(Fields& fields) {
  fields("pvelclv", Level);
  fields("pvelclo", Operator);
}

void RarityConstraintObject::Describe(Fields& fields) {
  fields("r", Rarities);
  fields("cr", Operator);
}

void ResistanceConstraintObject::Describe(Fields& fields) {
  fields("pvercrt", Type);
  // A whole percent; GetResistanceValue divides it by 100, so 25 is compared as 0.25.
  fields("pvercrv", ResistanceValue);
  fields("pvercro", Operator);
}

void StatConstraintObject::Describe(Fields& fields) {
  fields("pvescst", Type);
  fields("pvescsvb", UseStatBoostToValidate);
  // Of these five values GetStatValue reads just the one that Type names.
  fields("arsv", ArmorStatValue);
  fields("ccsv", CriticalChanceStatValue);
  fields("atsv", AttackStatValue);
  fields("hsv", HealthStatValue);
  fields("ssv", SpeedStatValue);
  fields("pvescso", Operator);
}

void ConstraintObject::Describe(Fields& fields) {
  fields("ct", ConstraintType);
  fields("ac", AbilityConstraint);
  fields("cc", ClassConstraint);
  fields("lc", LevelConstraint);
  fields("rac", RarityConstraint);
  fields("rec", ResistanceConstraint);
  fields("sc", StatConstraint);
}

void AbilityModifierObject::Describe(Fields& fields) { fields("ara", Abilities); }
void RarityModifierObject::Describe(Fields& fields) { fields("r", Rarity); }
void ClampingRulesObject::Describe(Fields& fields) { fields("cm", CreatureModifiersList); }

void AEPModifierObject::Describe(Fields& fields) {
  fields("aep", AEP);
  fields("maxl", MaxLevel);
}

void LevelClampModifierObject::Describe(Fields& fields) {
  fields("minl", MinLevel);
  fields("maxl", MaxLevel);
}

void CreatureModifierObject::Describe(Fields& fields) {
  fields("cmt", CreatureModifierType);
  fields("am", AbilityModifier);
  fields("aepm", AEPModifier);
  fields("lm", LevelModifier);
  fields("rm", RarityModifier);
  fields("sm", StatModifier);
}

float StatConstraintObject::GetStatValue() const {
  switch (Type) {
    case StatType::Attack:
      return static_cast<float>(AttackStatValue);
    case StatType::Health:
      return static_cast<float>(HealthStatValue);
    case StatType::Speed:
      return static_cast<float>(SpeedStatValue);
    case StatType::Armor:
      // Armor and critical chance come as whole percents and leave as fractions, so 35 gives 0.35.
      // The cast has to come before the division, since 35 / 100 in integers is 0.
      return static_cast<float>(ArmorStatValue) / 100;
    case StatType::CriticalChance:
      return static_cast<float>(CriticalChanceStatValue) / 100;
  }
  // Reached when Type is none of the stats above.
  return 0;
}

// The result is null for Undefined, and also when the type names a kind whose pointer was not
// filled; the other pointers are not tried.
Ptr<IConstraint> ConstraintObject::GetConstraint() const {
  switch (ConstraintType) {
    // Within the struct the plain name means the field, so the enum needs its namespace.
    case Zal::ConstraintType::Ability:
      return AbilityConstraint;
    case Zal::ConstraintType::Class:
      return ClassConstraint;
    case Zal::ConstraintType::Level:
      return LevelConstraint;
    case Zal::ConstraintType::Rarity:
      return RarityConstraint;
    case Zal::ConstraintType::Resistance:
      return ResistanceConstraint;
    case Zal::ConstraintType::Stat:
      return StatConstraint;
    default:
      return nullptr;
  }
}

bool ConstraintObject::IsValid(const std::string& errorPrefix) const {
  const Ptr<IConstraint> constraint = GetConstraint();
  // No constraint counts as valid, so a type of Level with an empty LevelConstraint passes.
  // CreatureModifierObject::IsValid is stricter and fails when there is no modifier.
  return !constraint || constraint->IsValid(errorPrefix);
}

// Modifiers

namespace {

// Returns false so that a check can log its problem and fail in one statement.
bool Report(const std::string& problem) {
  LogWrapper::LogError(problem);
  return false;
}

// Lets only creatures take part that have one of some abilities.
struct AbilityModifier : ICreatureModifier {
  AbilityConstraint Constraint;

  bool IsValid(const std::string& errorPrefix) const override { return Constraint.IsValid(errorPrefix); }
  // This modifier changes no creature; its whole effect is in Filter.
  void Apply(ICreature&) const override {}
  bool CheckIfCanApply(const ICreature&) const override { return true; }
  bool Filter(const ICreature& creature) const override {
    return Constraint.IsCreatureValidForConstraint(creature);
  }
};

// Asks for a stat that a creature must still have when other modifiers are through with it.
struct StatModifier : ICreatureModifier {
  // Must not be null, because CheckIfCanApply dereferences it unchecked. GetCreatureModifier makes
  // sure of that before it builds one.
  Ptr<StatConstraintObject> Constraint;

  bool IsValid(const std::string&) const override { return true; }
  void Apply(ICreature&) const override {}
  bool CheckIfCanApply(const ICreature& creature) const override {
    return Constraint->IsCreatureValidForConstraint(creature);
  }
  // Lets everyone through, so a stat demand does not affect
  // ClampingRulesObject::IsValidForModifiers, which asks only Filter. The demand is tested in
  // CheckIfCanApply.
  bool Filter(const ICreature&) const override { return true; }
};

Ptr<ICreatureModifier> Make(const AbilityModifierObject& object) {
  const auto modifier = New<AbilityModifier>();
  modifier->Constraint.Abilities = object.Abilities;
  return modifier;
}

// The boost modifiers for attack, health and speed differ in type but share a MaxLevel field,
// which is all that is set here.
template <class Boost>
Ptr<ICreatureModifier> MakeBoost(int32_t maxLevel) {
  const auto modifier = New<Boost>();
  modifier->MaxLevel = maxLevel;
  return modifier;
}

// None for an attribute without boosts.
Ptr<ICreatureModifier> Make(const AEPModifierObject& object) {
  switch (object.AEP) {
    case AepTierData::AttributeType::Attack:
      return MakeBoost<AttackBoostClampModifierData>(object.MaxLevel);
    case AepTierData::AttributeType::Health:
      return MakeBoost<HealthBoostClampModifierData>(object.MaxLevel);
    case AepTierData::AttributeType::Speed:
      return MakeBoost<SpeedBoostClampModifierData>(object.MaxLevel);
    // Covers Invalid too, the value AEP starts with. CreatureModifierObject::IsValid relies on
    // this null to report a bad attribute.
    default:
      return nullptr;
  }
}

Ptr<ICreatureModifier> Make(const LevelClampModifierObject& object) {
  const auto modifier = New<LevelClampModifierData>();
  modifier->MinLevel = object.MinLevel;
  modifier->MaxLevel = object.MaxLevel;
  return modifier;
}

Ptr<ICreatureModifier> Make(const RarityModifierObject& object) {
  const auto modifier = New<RarityModifierData>();
  modifier->Rarity = object.Rarity;
  return modifier;
}

// The object's type picks the overload of Make. New overloads have to stand above this template,
// since lookup from here doesn't find ones declared later in the unnamed namespace.
template <class Object>
Ptr<ICreatureModifier> MakeIfThere(const Ptr<Object>& object) {
  return object ? Make(*object) : nullptr;
}

}  // namespace

Ptr<ICreatureModifier> CreatureModifierObject::GetCreatureModifier() const {
  switch (CreatureModifierType) {
    case Zal::CreatureModifierType::Ability:
      return MakeIfThere(AbilityModifier);
    case Zal::CreatureModifierType::AEP:
      return MakeIfThere(AEPModifier);
    case Zal::CreatureModifierType::Level:
      return MakeIfThere(LevelModifier);
    case Zal::CreatureModifierType::Rarity:
      return MakeIfThere(RarityModifier);
    case Zal::CreatureModifierType::Stat: {
      if (!StatModifier) return nullptr;
      // Zal:: reaches the struct from the unnamed namespace above; without it, StatModifier would
      // be the field.
      const auto modifier = New<Zal::StatModifier>();
      modifier->Constraint = StatModifier;
      return modifier;
    }
    default:
      return nullptr;
  }
}

bool CreatureModifierObject::IsValid(const std::string& errorPrefix) const {
  // Checked first to give a bad attribute its own message. With AEP at Invalid and AEPModifier
  // filled, this one is logged; with AEPModifier empty, the general one below is.
  if (CreatureModifierType == Zal::CreatureModifierType::AEP && AEPModifier && !Make(*AEPModifier))
    return Report(errorPrefix + " AEPModifierObject: AEP is invalid");
  const Ptr<ICreatureModifier> modifier = GetCreatureModifier();
  return modifier ? modifier->IsValid(errorPrefix)
                  : Report(errorPrefix + " CreatureModifierObject: Undefined constraint");
}

std::vector<Ptr<ICreatureModifier>> ClampingRulesObject::GetAllModifiers() const {
  std::vector<Ptr<ICreatureModifier>> modifiers;
  for (const auto& entry : CreatureModifiersList) {
    // Null entries and those without a modifier are left out, so callers may dereference what they
    // get. A list of one null, one Undefined and one filled Level entry yields one modifier.
    if (auto modifier = entry ? entry->GetCreatureModifier() : nullptr)
      modifiers.push_back(std::move(modifier));
  }
  return modifiers;
}

bool ClampingRulesObject::IsValidForModifiers(const ICreature& creature) const {
  // Stops at the first modifier that refuses the creature. Without modifiers, every creature
  // passes.
  return std::ranges::all_of(GetAllModifiers(),
                             [&creature](const auto& modifier) { return modifier->Filter(creature); });
}

bool ClampingRulesObject::IsValid(const std::string& errorPrefix) const {
  // Stops at the first bad entry, so later ones are not reported in the same run. A null entry
  // fails without a message of its own, and an empty list is valid.
  return std::ranges::none_of(CreatureModifiersList, [&errorPrefix](const auto& entry) {
    return !entry || !entry->IsValid(errorPrefix);
  });
}

}  // namespace Zal
