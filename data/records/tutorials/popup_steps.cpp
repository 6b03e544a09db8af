#include "data/records/tutorials/popup_steps.h"

namespace Zal {

void ShowPopupTutorialDialog::Describe(Fields& fields) {
  fields("Dialogs", Dialogs);
  fields("isCloseOnClick", IsCloseOnClick);
  fields("trackingStepName", TrackingStepName);
}

void ShowGpsIntroductionPopup::Describe(Fields& fields) {
  fields("DescriptionLocKey", DescriptionLocKey);
  fields("TitleLocKey", TitleLocKey);
  fields("DoneLocKey", DoneLocKey);
}

void ShowUnlockPopup::Describe(Fields& fields) {
  fields("Unlock", Unlock);
  fields("UnlockPopup", UnlockPopupTemplate);
  fields("UnlockPopupAudioEvent", UnlockScreenAudioEvent);
}

}  // namespace Zal
