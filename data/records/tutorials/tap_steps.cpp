#include "data/records/tutorials/tap_steps.h"

namespace Zal {

void ClickButtomBar::Describe(Fields& fields) {
  fields("Tab", Tab);
  PointingStep::Describe(fields);
}

void ClickPopup::Describe(Fields& fields) {
  fields("ObjectToFind", ObjectToFind);
  fields("isOptional", IsOptional);
}

void ClickCreateDino::Describe(Fields& fields) {
  fields("AfterCreateClickAction", AfterCreateClickAction);
  PointingStep::Describe(fields);
}

void ClickEvolveDino::Describe(Fields& fields) {
  fields("AfterCreateClickAction", AfterCreateClickAction);
  PointingStep::Describe(fields);
}

void ClickRosterDino::Describe(Fields& fields) {
  fields("AfterRosterClickAction", AfterRosterClickAction);
  fields("ForcedDinosaurToCreate", ForcedDinosaurToCreate);
  PointingStep::Describe(fields);
}

void RosterAutoScroll::Describe(Fields& fields) {
  fields("SectionTypeEnd", SectionTypeEnd);
  fields("ScrollDuration", ScrollDuration);
  fields("EasingType", EasingType);
}

}  // namespace Zal
