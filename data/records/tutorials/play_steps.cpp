#include "data/records/tutorials/play_steps.h"

namespace Zal {

void SpawnDinoOnRadar::Describe(Fields& fields) {
  fields("Dinosaurs", Dinosaurs);
  fields("AfterDinoClickAction", AfterDinoClickAction);
  fields("BeforeRewardAction", BeforeRewardAction);
  fields("AfterRewardAction", AfterRewardAction);
  fields("SpawnOffset", SpawnOffset);
  fields("RotateAngle", RotateAngle);
  PointingStep::Describe(fields);
}

void WaitForBattleEnd::Describe(Fields& fields) {
  fields("AfterCampaignSceneLoaded", AfterCampaignSceneLoaded);
  fields("Mission", Mission);
}

}  // namespace Zal
