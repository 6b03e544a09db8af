// Steps in which the player plays: he catches a creature, fights, and tells where he is. What they do stands in
// features/tutorials/steps.
#pragma once
#include "data/records/tutorials/tap_steps.h"

namespace Zal {

// Creatures stand around the player on the map, and he catches one of them.
struct SpawnDinoOnRadar : PointingStep {
  std::vector<DataLink<CreatureStaticData>> Dinosaurs;
  DataLink<FTUEStep> AfterDinoClickAction;
  DataLink<FTUEStep> BeforeRewardAction;  // after the catch
  DataLink<FTUEStep> AfterRewardAction;   // back on the map
  Vector3 SpawnOffset;                    // of the first one from the player, in metres
  float RotateAngle = 0;                  // from one to the next around him, in degrees

  void Describe(Fields& fields) override;
};

// Until the player has won a mission of the campaign, which he chooses on its map. He fights with the creatures that he has.
struct WaitForBattleEnd : FTUEStep {
  DataLink<FTUEStep> AfterCampaignSceneLoaded;  // before each fight, once the map can be used
  DataLink<CampaignMissionData> Mission;

  void Describe(Fields& fields) override;
};

struct WaitForDinoOwnedCount : FTUEStep {
  int32_t DinoOwnedCountRequired = 4;
  void Describe(Fields& fields) override { fields("DinoOwnedCountRequired", DinoOwnedCountRequired); }
};

// Both ask for the device's permission. A refusal is fine.
struct RequestLocationPermissions : FTUEStep {};
struct HandleGpsLessMode : FTUEStep {};

}  // namespace Zal
