#include "ui/popups/generic/popup_not_enough_space.h"

namespace Zal {

void PopupNotEnoughSpace::Describe(Fields& fields) {
  fields("_body", _body);
  fields("_okButton", _okButton);
}

void PopupNotEnoughSpace::SetPopupParameters(const Parameters& parameters) {
  _body->SetText(parameters.getParam<std::string>(MESSAGE_KEY));
  _okButton->Clicked.Add([this, action = parameters.getParam<Action>(OK_ACTION_KEY)] {
    ClosePopup();
    if (action) action();
  });
  RequireAnswer();
}

}  // namespace Zal
