#include "data/records/tutorials/expedition_steps.h"

namespace Zal {

void ClickExpeditionDroneTrainingDino::Describe(Fields& fields) {
  fields("CallToAction", CallToAction);
  fields("AfterDinoClickAction", Afterwards);
}

void ClickSendExpeditionDrone::Describe(Fields& fields) {
  fields("CallToAction", CallToAction);
  fields("AfterSendClickAction", Afterwards);
}

void WaitTrainingEdSendSuccess::Describe(Fields& fields) { fields("AfterWaitAction", Afterwards); }

void WaitTrainingEdToReturn::Describe(Fields& fields) { fields("AfterWaitAction", Afterwards); }

void CollectExpeditionDrone::Describe(Fields& fields) {
  fields("CallToAction", CallToAction);
  fields("AfterCollectEdClickAction", Afterwards);
}

}  // namespace Zal
