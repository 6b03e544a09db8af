// Steps that show something, and mostly wait until the player has answered. What they do stands in
// features/tutorials/steps.
#pragma once
#include "data/records/tutorials/tap_steps.h"

namespace Zal {

struct ShowPopupTutorialDialog : FTUEStep {
  std::vector<DataLink<TutorialDialogData>> Dialogs;
  bool IsCloseOnClick = true;  // otherwise the last dialog stays while the next steps are played
  std::string TrackingStepName;

  void Describe(Fields& fields) override;
};
struct ClosePopupTutorialDialog : FTUEStep {};

struct ShowBigPopupTutorialDialog : FTUEStep {
  DataLink<NarrativeData> Dialogs;
  void Describe(Fields& fields) override { fields("cn", Dialogs); }
};

struct ShowGpsIntroductionPopup : FTUEStep {
  std::string DescriptionLocKey = "IDS_FTUESHORT_GPSPERISSIONS_DESC";
  std::string TitleLocKey = "IDS_FTUESHORT_GPSPERISSIONS_TITLE";
  std::string DoneLocKey = "IDS_CONTINUE";

  void Describe(Fields& fields) override;
};
struct ShowGpsDeepLinkPopup : FTUEStep {};
struct ShowPopupFTUERestart : FTUEStep {};
struct ShowPopupGamerId : FTUEStep {};

struct ShowUnlockPopup : FTUEStep {
  Unlockable Unlock = Unlockable::None;
  TemplateLink UnlockPopupTemplate;  // none: the feature opens without a word
  SoundLink UnlockScreenAudioEvent;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
