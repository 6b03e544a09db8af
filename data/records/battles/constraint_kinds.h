// What constraints of each kind tell about themselves. A constraint has one of these beside IConstraint.
#pragma once
#include "data/records/battles/constraint_data.h"

namespace Zal {

struct IAbilityConstraint {
  virtual ~IAbilityConstraint() = default;
  virtual std::vector<std::string> GetAbilityRestrictionGuids() const = 0;
};

struct IClassConstraint {
  virtual ~IClassConstraint() = default;
  virtual std::vector<std::string> GetClassNames() const = 0;
};

struct ILevelConstraint {
  virtual ~ILevelConstraint() = default;
  virtual int32_t GetLevel() const = 0;
  virtual ConstraintBaseData::ConstraintOperatorEnum GetConstraintOperator() const = 0;
};

struct IRarityConstraint {
  virtual ~IRarityConstraint() = default;
  virtual std::vector<Ptr<RarityStaticData>> GetRarityValues() const = 0;
  virtual ConstraintBaseData::ConstraintOperatorEnum GetConstraintOperator() const = 0;
};

struct IResistanceConstraint {
  virtual ~IResistanceConstraint() = default;
  virtual ResistanceConstraintData::ResistanceTypeEnum GetResistanceType() const = 0;
  virtual float GetResistanceValue() const = 0;
  virtual ConstraintBaseData::ConstraintOperatorEnum GetConstraintOperator() const = 0;
};

struct IStatConstraint {
  virtual ~IStatConstraint() = default;
  virtual StatConstraintData::StatTypeEnum GetStatType() const = 0;
  virtual float GetStatValue() const = 0;
  virtual ConstraintBaseData::ConstraintOperatorEnum GetConstraintOperator() const = 0;
  virtual bool GetUseStatBoostToValidate() const = 0;
};

}  // namespace Zal
