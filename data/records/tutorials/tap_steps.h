// Steps in which the player taps one thing, to which an arrow points. What they do stands in features/tutorials/steps.
#pragma once
#include "core/tween/easing.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/tutorials/tutorial_step.h"

namespace Zal {

// --- Anywhere

struct PointingStep : FTUEStep {
  ImageLink CallToAction;  // without one, no arrow is shown, except on a creature's sheet
  void Describe(Fields& fields) override { fields("CallToAction", CallToAction); }

 protected:
  PointingStep() = default;
};

struct ClickButtomBar : PointingStep {
  int32_t Tab = 0;
  void Describe(Fields& fields) override;
};
struct ClickGrowthGuideButton : PointingStep {};
struct CollectGrowthGuideReward : PointingStep {};

// Waits until the player has closed a popup.
struct ClickPopup : FTUEStep {
  static constexpr double FIND_OPTIONAL_POPUP_MAX_DURATION = 0.5;  // seconds

  std::string ObjectToFind;
  bool IsOptional = false;
  void Describe(Fields& fields) override;
};

// --- In the collection and on a creature's sheet

struct ClickCreateDino : PointingStep {
  DataLink<FTUEStep> AfterCreateClickAction;
  void Describe(Fields& fields) override;
};
struct ClickEvolveDino : PointingStep {
  DataLink<FTUEStep> AfterCreateClickAction;
  void Describe(Fields& fields) override;
};

struct ClickRosterDino : PointingStep {
  DataLink<FTUEStep> AfterRosterClickAction;
  DataLink<CreatureStaticData> ForcedDinosaurToCreate;  // without one, the first to create, or else to raise
  void Describe(Fields& fields) override;
};
struct NavigateToRoster : FTUEStep {
  int32_t SectionTypeStart = 3;  // RosterSection: the undiscovered ones
  void Describe(Fields& fields) override { fields("SectionTypeStart", SectionTypeStart); }
};
struct RosterAutoScroll : FTUEStep {
  int32_t SectionTypeEnd = 0;  // the same
  float ScrollDuration = 0;    // seconds
  Zal::EasingType EasingType = Zal::EasingType::Linear;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
