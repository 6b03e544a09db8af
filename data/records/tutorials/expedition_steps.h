// The steps that lead the player through his first expedition. What they do stands in map/expedition/.
#pragma once
#include "data/records/tutorials/tutorial_step.h"

namespace Zal {

// A step that points at something, unless the picture of its pointer is missing, and plays another one, mostly
// afterwards.
struct ExpeditionStep : FTUEStep {
  ImageLink CallToAction;
  DataLink<FTUEStep> Afterwards;  // or none

 protected:
  ExpeditionStep() = default;
};

struct ClickExpeditionDroneTrainingDino : ExpeditionStep {
  void Describe(Fields& fields) override;
};
using ClickExpeditionDroneTrainingDinoWrapper = AuthoredObjectWrapper<ClickExpeditionDroneTrainingDino>;

struct ClickSendExpeditionDrone : ExpeditionStep {
  void Describe(Fields& fields) override;
};
using ClickSendExpeditionDroneWrapper = AuthoredObjectWrapper<ClickSendExpeditionDrone>;

struct WaitTrainingEdSendSuccess : ExpeditionStep {
  void Describe(Fields& fields) override;
};
using WaitTrainingEdSendSuccessWrapper = AuthoredObjectWrapper<WaitTrainingEdSendSuccess>;

struct WaitTrainingEdToReturn : ExpeditionStep {
  void Describe(Fields& fields) override;
};
using WaitTrainingEdToReturnWrapper = AuthoredObjectWrapper<WaitTrainingEdToReturn>;

struct CollectExpeditionDrone : ExpeditionStep {
  void Describe(Fields& fields) override;
};
using CollectExpeditionDroneWrapper = AuthoredObjectWrapper<CollectExpeditionDrone>;

}  // namespace Zal
