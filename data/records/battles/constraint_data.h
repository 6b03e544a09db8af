// The records of constraints: by ability, class, level, rarity, resistance and stat. Resistances, armour and
// critical chances are fractions.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct ConstraintBaseData : Record {
  enum class ConstraintOperatorEnum { Equal, NonEqual, Greater, GreaterOrEqual, Lower, LowerOrEqual };

 protected:
  ConstraintBaseData() = default;
};
EnumerationNames NamesOf(ConstraintBaseData::ConstraintOperatorEnum);

// A named set of abilities.
struct AbilityRestrictionData : Record {
  std::string Description;  // localisation keys
  std::string ShortDescription;
  std::string AnalyticName;
  std::vector<DataLink<AbilityStaticData>> Abilities;

  void Describe(Fields& fields) override;
};
using AbilityRestrictionDataWrapper = AuthoredObjectWrapper<AbilityRestrictionData>;

struct AbilityConstraintData : ConstraintBaseData {
  DataLink<AbilityRestrictionData> AbilityRestriction;

  void Describe(Fields& fields) override;
};

struct ClassConstraintData : ConstraintBaseData {
  std::vector<DataLink<CreatureClass>> ClassRestriction;
  ConstraintOperatorEnum ConstraintOperator = ConstraintOperatorEnum::Equal;

  void Describe(Fields& fields) override;
};

struct LevelConstraintData : ConstraintBaseData {
  int32_t LevelValue = 0;
  ConstraintOperatorEnum ConstraintOperator = ConstraintOperatorEnum::Equal;

  void Describe(Fields& fields) override;
};

struct RarityConstraintData : ConstraintBaseData {
  std::vector<DataLink<RarityStaticData>> RarityValues;
  ConstraintOperatorEnum ConstraintOperator = ConstraintOperatorEnum::Equal;

  void Describe(Fields& fields) override;
};

struct ResistanceConstraintData : ConstraintBaseData {
  enum class ResistanceTypeEnum {
    Stun,
    SwapPrevention,
    Rend,
    Dot,
    Distraction,
    SpeedDebuff,
    CritDebuff,
    Taunt,
    Vulnerability,
    ArmorDebuff,
    ResistanceAffliction,
    ResistanceHealDebuff,
    ResistanceDaze
  };
  static constexpr float EPSILON = 0.001f;  // values closer than this are equal

  ResistanceTypeEnum ResistanceType = ResistanceTypeEnum::Stun;
  float ResistanceValue = 0;
  ConstraintOperatorEnum ConstraintOperator = ConstraintOperatorEnum::Equal;

  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(ResistanceConstraintData::ResistanceTypeEnum);

struct StatConstraintData : ConstraintBaseData {
  enum class StatTypeEnum { Attack, Health, Speed, Armor, CriticalChance };
  static constexpr float EPSILON = 0.001f;

  StatTypeEnum StatType = StatTypeEnum::Attack;
  bool UseStatBoostToValidate = false;  // the stat counts with all boosts
  float StatValue = 0;
  ConstraintOperatorEnum ConstraintOperator = ConstraintOperatorEnum::Equal;

  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(StatConstraintData::StatTypeEnum);

}  // namespace Zal
