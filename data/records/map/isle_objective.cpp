/*
 * Answers what kind of goal an objective is, how much it asks for and how it is worded, by asking
 * the requirement it holds. The drone getters go through GetDroneRequirement, whose null result
 * stands both for a battle's requirement and for none, and turn it into 0.
 */
#include "data/records/map/isle_objective.h"

#include "core/util/localize.h"

namespace Zal {

void IOTSpecialObjectiveData::Describe(Fields& fields) {
  fields("DevName", DevNameKey);
  fields("Desc", DescriptionKey);
  fields("srd", SpecialObjectiveRequirementData);
}

void RequirementJsonObject::Describe(Fields& fields) {
  fields("n_points_dna_collected", CollectedDna);
  fields("n_points_dna_collected_within_n_darts", CollectedDnaWithinDarts);
  fields("n_direct_hits_in_a_row", HitDirectlyInARow);
  fields("n_direct_hits", HitDirectly);
  fields("n_direct_hits_within_n_dart", HitDirectlyWithinDarts);
}

const DroneRequirement* IOTSpecialObjectiveData::GetDroneRequirement() const {
  // A dynamic_cast of null gives null, so a missing requirement needs no test of its own. The
  // pointer is borrowed from the objective and must not outlive its requirement.
  return dynamic_cast<const DroneRequirement*>(SpecialObjectiveRequirementData.Get());
}

SpecialObjectiveKind IOTSpecialObjectiveData::GetKind() const {
  return SpecialObjectiveRequirementData ? SpecialObjectiveRequirementData->GetKind()
                                         : SpecialObjectiveKind::Other;
}

IOTSpecialObjectiveData::SpecialObjectiveType IOTSpecialObjectiveData::GetSpecialObjectiveType() const {
  // An objective without a requirement therefore counts as one of a battle.
  return GetDroneRequirement() ? SpecialObjectiveType::Drone : SpecialObjectiveType::Battle;
}

int32_t IOTSpecialObjectiveData::GetDroneRequiredAmount() const {
  const DroneRequirement* const requirement = GetDroneRequirement();
  return requirement ? requirement->GetRequiredAmount() : 0;
}

int32_t IOTSpecialObjectiveData::GetDroneMaxDarts() const {
  const DroneRequirement* const requirement = GetDroneRequirement();
  return requirement ? requirement->GetMaxDarts() : 0;
}

std::string IOTSpecialObjectiveData::GetDynamicDescription() const {
  // Without a requirement there are no numbers to fill in, so the text is used as it stands.
  if (!SpecialObjectiveRequirementData) return Localize(DescriptionKey);
  const auto& requirement = *SpecialObjectiveRequirementData;
  // The objective's own key wins over the requirement's default.
  return requirement.Word(DescriptionKey.empty() ? requirement.GetDescriptionKey() : DescriptionKey);
}

}  // namespace Zal
