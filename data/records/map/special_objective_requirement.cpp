/*
 * Words a special objective and pairs the fields of the drone kinds with their data keys. Word
 * asks the virtual GetDynamicSubstrings for the values and passes them to Localize with the text
 * key; the drone kinds share one override of it.
 */
#include "data/records/map/special_objective_requirement.h"

#include "base/values/text.h"
#include "core/util/localize.h"

namespace Zal {

std::string SpecialObjectiveRequirementData::Word(const std::string& textKey) const {
  const std::vector<std::string> values = GetDynamicSubstrings();
  return Localize(textKey, std::vector<Orvex::FormatArgument>(values.begin(), values.end()));
}

void DroneCollectDnaRequirement::Describe(Fields& fields) { fields("da", DnaAmount); }

void DroneCollectDnaLimitedDartsRequirement::Describe(Fields& fields) {
  fields("da", DnaAmount);
  fields("md", MaxDarts);
}

void DroneConsecutiveDirectHitsRequirement::Describe(Fields& fields) { fields("cdh", ConsecutiveDirectHits); }

void DroneDirectHitsRequirement::Describe(Fields& fields) { fields("dh", DirectHits); }

void DroneDirectHitsLimitedDartsRequirement::Describe(Fields& fields) {
  fields("dh", DirectHits);
  fields("md", MaxDarts);
}

std::vector<std::string> DroneRequirement::GetDynamicSubstrings() const {
  std::vector<std::string> substrings;
  // The amount comes before the dart limit, and a zero is left out: 5 hits give {"5"}, and with at
  // most 8 darts {"5", "8"}.
  for (const int32_t number : {GetRequiredAmount(), GetMaxDarts()}) {
    if (number > 0) substrings.push_back(std::to_string(number));
  }
  return substrings;
}

}  // namespace Zal
