#include "features/rewards/popup_generic_dna_info.h"

#include "core/util/localize.h"

namespace Zal {

void PopupGenericDnaInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_okButton", _okButton);
}

void PopupGenericDnaInfo::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_GENERIC_DNA"));
  _message->SetText(Localize("IDS_GENERIC_DNA_DESC"));
  SetLabel(*_okButton, Localize("IDS_OK"));
  CloseOnClick(_okButton);
}

}  // namespace Zal
