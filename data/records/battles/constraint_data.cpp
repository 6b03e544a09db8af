#include "data/records/battles/constraint_data.h"

namespace Zal {

EnumerationNames NamesOf(ConstraintBaseData::ConstraintOperatorEnum) {
  static constexpr auto NAMES = NumberedNames("pscoe", "pscone", "pscog", "pscogoe", "pscol", "pscoloe");
  return NAMES;
}

EnumerationNames NamesOf(ResistanceConstraintData::ResistanceTypeEnum) {
  static constexpr auto NAMES = NumberedNames("stu", "swa", "ren", "dot", "dis", "spe", "cri", "tau", "vul",
                                              "arm", "raff", "rhd", "rdaze");
  return NAMES;
}

EnumerationNames NamesOf(StatConstraintData::StatTypeEnum) {
  static constexpr auto NAMES = NumberedNames("sta", "sth", "sts", "star", "stcc");
  return NAMES;
}

void AbilityRestrictionData::Describe(Fields& fields) {
  fields("ard", Description);
  fields("arsd", ShortDescription);
  fields("aran", AnalyticName);
  fields("ara", Abilities);
}

void AbilityConstraintData::Describe(Fields& fields) { fields("tssacar", AbilityRestriction); }

void ClassConstraintData::Describe(Fields& fields) {
  fields("cls", ClassRestriction);
  fields("pvescso", ConstraintOperator);
}

void LevelConstraintData::Describe(Fields& fields) {
  fields("pvelclv", LevelValue);
  fields("pvelclo", ConstraintOperator);
}

void RarityConstraintData::Describe(Fields& fields) {
  fields("RarityConstraintValues", RarityValues);
  fields("RarityConstraintOperator", ConstraintOperator);
}

void ResistanceConstraintData::Describe(Fields& fields) {
  fields("pvercrt", ResistanceType);
  fields("pvercrv", ResistanceValue);
  fields("pvercro", ConstraintOperator);
}

void StatConstraintData::Describe(Fields& fields) {
  fields("pvescst", StatType);
  fields("pvescsvb", UseStatBoostToValidate);
  fields("pvescsv", StatValue);
  fields("pvescso", ConstraintOperator);
}

}  // namespace Zal
