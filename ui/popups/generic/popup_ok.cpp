#include "ui/popups/generic/popup_ok.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "ui/popups/popup_extension.h"

namespace Zal {

void PopupOk::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_body", _body);
  fields("_okButton", _okButton);
}

void PopupOk::SetPopupParameters(const Parameters& parameters) {
  const bool isText = parameters.getParam(DoNotLocalizeId);
  const auto textOf = [&](const Key<std::string>& key) {
    const auto value = parameters.getParam(key);
    return isText || value.empty() ? value : Localize(value);
  };
  _title->SetText(textOf(TitleId));
  _body->SetText(textOf(BodyId));
  const std::string ok = textOf(OkId);
  SetLabel(*_okButton, ok.empty() ? Localize("IDS_OK") : ok);
  _okAction = parameters.getParam(OkCallbackId);
  PopupExtension& extension = Sibling<PopupExtension>();
  extension.Tag = parameters.getParam(PopupExtension::PopupTagId, extension.Tag);
}

void PopupOk::Ok() {
  if (_okAction) _okAction();
  ClosePopup();
}

void PopupOk::ClosePopup() {
  Popup::ClosePopup();
  OnClose.Raise();
}

}  // namespace Zal
