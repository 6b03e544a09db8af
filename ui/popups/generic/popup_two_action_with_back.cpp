#include "ui/popups/generic/popup_two_action_with_back.h"

#include "core/params/callback.h"
#include "core/util/localize.h"

namespace Zal {

void PopupTwoActionWithBack::Describe(Fields& fields) {
  PopupOk::Describe(fields);
  fields("_secondButton", _secondButton);
  fields("_closeButton", _closeButton);
}

void PopupTwoActionWithBack::SetPopupParameters(const Parameters& parameters) {
  PopupOk::SetPopupParameters(parameters);
  const auto text = parameters.getParam(Action2Id);
  _secondButton->Owner().SetActive(!text.empty());
  if (!text.empty()) SetLabel(*_secondButton, Localize(text));
  CloseOnClick(_secondButton, parameters.getParam(Action2Callback));
  CloseOnClick(_closeButton, {});
}

}  // namespace Zal
