/*
 * Binds the target amount to its key and turns a number into description values: none for 1, "2"
 * for 2.
 */
#include "data/records/achievements/counted_requirement.h"

namespace Zal {

std::vector<std::string> IfAboveOne(int64_t number) {
  if (number <= 1) return {};
  return {std::to_string(number)};
}

void CountedRequirement::Describe(Fields& fields) { fields("tgam", TargetAmount); }

void OptionalRetroactiveRequirementData::Describe(Fields& fields) {
  fields("isra", IsRetroactive);
  AmountRequirement::Describe(fields);
}

}  // namespace Zal
