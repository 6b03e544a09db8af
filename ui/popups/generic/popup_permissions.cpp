#include "ui/popups/generic/popup_permissions.h"

#include "core/util/localize.h"

namespace Zal {

void PopupPermissions::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_body", _body);
  fields("_okButton", _okButton);
  fields("_cancelButton", _cancelButton);
}

void PopupPermissions::ArrangeTemplate() {
  _okButton->Clicked.Wire(*this, &PopupPermissions::Ok);
  _cancelButton->Clicked.Wire(*this, &PopupPermissions::Cancel);
}

void PopupPermissions::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(TitleId));
  _body->SetText(parameters.getParam(BodyId));
  SetLabel(*_okButton, parameters.getParam(OkId, Localize("IDS_OK")));
  SetLabel(*_cancelButton, parameters.getParam(CancelId, Localize("IDS_CANCEL")));
}

void PopupPermissions::Answer(bool isYes) {
  if (!OnAnswerEvent.HasHandlers()) return;
  OnAnswerEvent.Raise(isYes);
  ClosePopup();
}

}  // namespace Zal
