// The steps of the first-time tutorial. Steps are made of other steps; what they do stands with the features
// that they show.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct FTUEStep : Record {
 protected:
  FTUEStep() = default;
};

// One after the other.
struct FTUEStepSequence : FTUEStep {
  std::vector<DataLink<FTUEStep>> Steps;

  void Describe(Fields& fields) override;
};
using FTUEStepSequenceWrapper = AuthoredObjectWrapper<FTUEStepSequence>;

// All at once.
struct FTUEConcurrentSteps : FTUEStep {
  enum class ConcurrentStepsCompletionType { WhenAll, WhenAny };

  std::vector<DataLink<FTUEStep>> Steps;
  ConcurrentStepsCompletionType CompletionType = ConcurrentStepsCompletionType::WhenAll;

  void Describe(Fields& fields) override;
};
using FTUEConcurrentStepsWrapper = AuthoredObjectWrapper<FTUEConcurrentSteps>;

// A step for some players only.
struct FTUEConditionalStep : FTUEStep {
  std::vector<DataLink<Condition>> Conditions;
  DataLink<Zal::FTUEStep> FTUEStep;
  // Otherwise the step is played once for each condition that is true, up to the first that isn't.
  bool MustAllConditionsBeTrue = false;

  void Describe(Fields& fields) override;
};
using FTUEConditionalStepWrapper = AuthoredObjectWrapper<FTUEConditionalStep>;

// A step with its name in analytics. The first-time tutorial saves the link's GUID when the player has completed it.
struct TrackingStep : Record {
  DataLink<FTUEStep> Step;
  std::string TrackingKey;

  void Describe(Fields& fields) override;
};

// The first-time tutorial.
struct FTUEData : Record {
  std::string TrackingKey;  // the tutorial's version in analytics
  std::vector<TrackingStep> Steps;
  // These begin the campaign.
  std::vector<DataLink<Zal::CampaignMissionData>> CampaignMissionData;
  DataLink<Zal::DroneConfigMode> DroneConfigMode;
  std::vector<DataLink<CreatureStaticData>> DinoToRemove;  // nobody reads it

  void Describe(Fields& fields) override;
};
using FTUEDataWrapper = AuthoredObjectWrapper<FTUEData>;

}  // namespace Zal
