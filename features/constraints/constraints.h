// What a slot of a team can ask of the creature in it: an ability, a class, a level, a rarity, a resistance or a
// stat. Authored battles and live events make them. Main thread only.
#pragma once
#include "data/records/battles/constraint.h"
#include "data/records/battles/constraint_data.h"
#include "data/records/battles/constraint_kinds.h"

namespace Zal {

using ConstraintOperator = ConstraintBaseData::ConstraintOperatorEnum;

// Any one of the abilities.
struct AbilityConstraint : IConstraint, IAbilityConstraint {
  std::string Description;  // a localisation key
  std::vector<DataLink<AbilityStaticData>> Abilities;

  std::vector<std::string> GetAbilityRestrictionGuids() const override;
  bool IsValid(const std::string& errorPrefix) const override;
  bool IsCreatureValidForConstraint(const ICreature& creature) const override;
  std::string GetConstraintTextLocalizedKey() const override;
};

// One of the classes, with all of its elements; or none of them, for NonEqual.
struct ClassConstraint : IConstraint, IClassConstraint {
  std::vector<DataLink<CreatureClass>> Classes;
  ConstraintOperator Operator = ConstraintOperator::Equal;

  std::vector<std::string> GetClassNames() const override;
  bool IsValid(const std::string& errorPrefix) const override;
  bool IsCreatureValidForConstraint(const ICreature& creature) const override;
  std::string GetConstraintTextLocalizedKey() const override;
};

struct LevelConstraint : IConstraint, ILevelConstraint {
  int32_t Level = 1;
  ConstraintOperator Operator = ConstraintOperator::Equal;

  int32_t GetLevel() const override { return Level; }
  ConstraintOperator GetConstraintOperator() const override { return Operator; }
  bool IsValid(const std::string& errorPrefix) const override;
  bool IsCreatureValidForConstraint(const ICreature& creature) const override;
  std::string GetConstraintTextLocalizedKey() const override;
};

// A rarity above several others is above the lowest of them, and one below is below the highest.
struct RarityConstraint : IConstraint, IRarityConstraint {
  std::vector<DataLink<RarityStaticData>> Rarities;
  ConstraintOperator Operator = ConstraintOperator::Equal;

  std::vector<Ptr<RarityStaticData>> GetRarityValues() const override;
  ConstraintOperator GetConstraintOperator() const override { return Operator; }
  bool IsValid(const std::string& errorPrefix) const override;
  bool IsCreatureValidForConstraint(const ICreature& creature) const override;
  std::string GetConstraintTextLocalizedKey() const override;

 private:
  std::vector<int32_t> GetRaritiesAsIntegers() const;
};

struct ResistanceConstraint : IConstraint, IResistanceConstraint {
  using ResistanceType = ResistanceConstraintData::ResistanceTypeEnum;

  ResistanceType Type = ResistanceType::Stun;
  float Value = 0;  // a fraction
  ConstraintOperator Operator = ConstraintOperator::Equal;

  ResistanceType GetResistanceType() const override { return Type; }
  float GetResistanceValue() const override { return Value; }
  ConstraintOperator GetConstraintOperator() const override { return Operator; }
  bool IsValid(const std::string& errorPrefix) const override;
  bool IsCreatureValidForConstraint(const ICreature& creature) const override;
  std::string GetConstraintTextLocalizedKey() const override;
};

struct StatConstraint : IConstraint, IStatConstraint {
  using StatType = StatConstraintData::StatTypeEnum;

  StatType Type = StatType::Attack;
  bool UseStatBoostToValidate = false;  // otherwise the species' own stats at the creature's level count
  float Value = 0;                      // armour and critical chance are fractions
  ConstraintOperator Operator = ConstraintOperator::Equal;

  StatType GetStatType() const override { return Type; }
  float GetStatValue() const override { return Value; }
  ConstraintOperator GetConstraintOperator() const override { return Operator; }
  bool GetUseStatBoostToValidate() const override { return UseStatBoostToValidate; }
  bool IsValid(const std::string& errorPrefix) const override;
  bool IsCreatureValidForConstraint(const ICreature& creature) const override;
  std::string GetConstraintTextLocalizedKey() const override;
  // What counts of the creature; none when its data lack it.
  std::optional<float> ValueOf(const ICreature& creature) const;
};

struct ConstraintHelper {
  // None for a record of no known kind, or without its list of abilities.
  static Ptr<IConstraint> MakeConstraint(const Ptr<ConstraintBaseData>& data);
  // Whether the list has one that asks for the same, so that screens needn't show it twice. Classes are the same whether they
  // are asked for or forbidden.
  static bool DoesConstraintExistInList(const Ptr<IConstraint>& constraint,
                                        const std::vector<Ptr<IConstraint>>& list);
  static std::string GetNoRestrictionsLocalized();
  // For omega creatures, where some rarities are asked for or forbidden by name: the creature level up to which their
  // milestones count. None elsewhere, also where a rarity is only to be higher or lower than another.
  static std::optional<int32_t> GetHighestMilestoneCreatureLevelAllowed(
      const std::vector<Ptr<IConstraint>>& constraints);
};

}  // namespace Zal
