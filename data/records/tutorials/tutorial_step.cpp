/*
 * Ties the names used in authored tutorial records to the members that hold their values. Each
 * override passes its own record's fields on by name.
 */
#include "data/records/tutorials/tutorial_step.h"

namespace Zal {

void FTUEStepSequence::Describe(Fields& fields) { fields("Steps", Steps); }

void FTUEConcurrentSteps::Describe(Fields& fields) {
  fields("Steps", Steps);
  fields("completionType", CompletionType);
}

void FTUEConditionalStep::Describe(Fields& fields) {
  fields("Conditions", Conditions);
  fields("FTUEStep", FTUEStep);
  fields("MustAllConditionsBeTrue", MustAllConditionsBeTrue);
}

void TrackingStep::Describe(Fields& fields) {
  // The authored name is FTUEStep although the member is called Step. Records are written with the
  // quoted name, so the two can't be made alike here alone.
  fields("FTUEStep", Step);
  fields("TrackingKey", TrackingKey);
}

void FTUEData::Describe(Fields& fields) {
  fields("TrackingKey", TrackingKey);
  fields("Steps", Steps);
  fields("CampaignMissionData", CampaignMissionData);
  fields("DroneConfigMode", DroneConfigMode);
  fields("DinoToRemove", DinoToRemove);
}

}  // namespace Zal
