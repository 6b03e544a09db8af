#include "data/records/tutorials/tutorial_data.h"

namespace Zal {

void TutorialDialogData::Describe(Fields& fields) {
  fields("iftue", IsFTUE);
  fields("dba", DialogBoxAnchor);
  fields("dbo", DialogBoxOffset);
  fields("tdt", TitleStringId);
  fields("tdb", BodyStringId);
  fields("tdfe", FilterEnabled);
  fields("tdci", CloseInstantly);
  fields("tdha", HorizontalAnchor);
  fields("tdva", VerticalAnchor);
  fields("tdcp", QuibbitPosition);
  fields("tdls", QuibbitScale);
  fields("tdld", QuibbitLookDirection);
  fields("tdas", QuibbitAnimState);
}

void TutorialDialogImageData::Describe(Fields& fields) {
  fields("dt", Type);
  fields("i", Image);
  fields("it", ImageTitle);
  TutorialDialogData::Describe(fields);
}

void TutorialStepData::Describe(Fields& fields) {
  fields("tsd", DisableUIInputs);
  fields("tsd3d", Disable3DInputs);
  fields("tsdhud", DisabledHud);
  fields("tsctb", CanTravelBack);
  fields("ticp", IsCheckpoint);
  fields("tdl", Dialogs);
  fields("tsan", AnalyticsName);
}

void TutorialData::Describe(Fields& fields) {
  fields("tss", TutorialStepList);
  fields("tvn", TutorialVersionNumber);
}

DataLink<TutorialStepData> TutorialData::GetLastStep() const {
  return TutorialStepList.empty() ? DataLink<TutorialStepData>() : TutorialStepList.back();
}

}  // namespace Zal
