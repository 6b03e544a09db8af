#include "ui/popups/generic/popup_not_enough_space.h"

#include "core/params/callback.h"
#include "core/util/localize.h"

namespace Zal {

void PopupNotEnoughSpace::Describe(Fields& fields) {
  fields("_body", _body);
  fields("_okButton", _okButton);
}

void PopupNotEnoughSpace::SetPopupParameters(const Parameters& parameters) {
  _body->SetText(parameters.getParam(MESSAGE_KEY));
  SetLabel(*_okButton, Localize("IDS_OK"));
  _okButton->Clicked.Add([this, then = parameters.getParam(OK_ACTION_KEY)] { CloseThen(then); });
  RequireAnswer();
}

}  // namespace Zal
