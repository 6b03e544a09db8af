#include "features/tours/popup_tour_celebration.h"

#include "core/util/localize.h"

namespace Zal {

void PopupTourCelebration::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_trophyIcon", _trophyIcon);
  fields("_message", _message);
  fields("_okButton", _okButton);
}

void PopupTourCelebration::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_TOUR_CELEBRATION"));
  _message->SetText(Localize("IDS_TOUR_CELEBRATION_DESC"));
  SetLabel(*_okButton, Localize("IDS_OK"));
  CloseOnClick(_okButton);
}

}  // namespace Zal
