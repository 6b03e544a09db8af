// Steps that change the game around the tutorial: who may touch what, which map is shown, what the player is given.
// What they do stands in features/tutorials/steps.
#pragma once
#include "data/records/tutorials/tutorial_step.h"

namespace Zal {

// --- What the player can touch

struct BlockInputs : FTUEStep {};
struct UnblockInputs : FTUEStep {};
// Leaves one mission on the campaign's map to tap, or none for -1.
struct BlockCampaignNodeInputs : FTUEStep {
  int32_t NodeIndexStillActive = -1;
  void Describe(Fields& fields) override { fields("NodeIndexStillActive", NodeIndexStillActive); }
};
struct ShowBottomBar : FTUEStep {};
struct HideBottomBar : FTUEStep {};

struct InventorySetActive : FTUEStep {
  bool Active = false;
  void Describe(Fields& fields) override { fields("Active", Active); }
};
// Whether the back button does what it usually does.
struct EscapeControllerEnable : FTUEStep {
  bool Enable = false;
  void Describe(Fields& fields) override { fields("enable", Enable); }
};

// --- What may come in between. All of it is on again after the tutorial.

struct EnableFeatureNews : FTUEStep {
  bool Enable = false;
  void Describe(Fields& fields) override { fields("enable", Enable); }
};
// The question how the player likes the game.
struct EnableRateThisApp : FTUEStep {
  bool Enable = false;
  void Describe(Fields& fields) override { fields("enable", Enable); }
};
// Offers after a new level.
struct EnableLevelUpOffer : FTUEStep {};
struct DisableLevelUpOffer : FTUEStep {};

// --- The map

// At a made-up place, until the player's device has told where he is, or the tutorial ends.
struct EnableFakeMap : FTUEStep {};
struct SetRadarType : FTUEStep {
  int32_t RadarType = 0;  // GameStateController::RadarType
  void Describe(Fields& fields) override { fields("RadarType", RadarType); }
};
struct GoToRadar : FTUEStep {
  int32_t RadarType = 1;  // the same
  void Describe(Fields& fields) override { fields("RadarType", RadarType); }
};

// --- Progress

// So that it isn't played again, although it is still running.
struct SaveStepCompletion : FTUEStep {
  DataLink<FTUEStep> Step;
  void Describe(Fields& fields) override { fields("Step", Step); }
};
struct SendFTUETrackingEvent : FTUEStep {
  std::string StepId;
  void Describe(Fields& fields) override { fields("StepId", StepId); }
};

// --- Gifts. The server gives each once, and only those that the player's own tutorial names.

struct GiveDino : FTUEStep {
  DataLink<CreatureStaticData> Dino;
  void Describe(Fields& fields) override { fields("Dino", Dino); }
};
struct GiveRewardStep : FTUEStep {
  DataLink<RewardData> Reward;
  void Describe(Fields& fields) override { fields("Reward", Reward); }
};

}  // namespace Zal
