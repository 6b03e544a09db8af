#include "platform/consent/popup_legal.h"

#include "core/util/localize.h"
#include "events/session_events.h"
#include "net/auth/legislation.h"
#include "platform/consent/legislation_util.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

void PopupLegal::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_proceedButton", _proceedButton);
  fields("_orvex", _orvex);
  fields("_halvern", _halvern);
  fields("_google", _google);
}

void PopupLegal::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_TERMS_OF_SERVICE"));
  SetLabel(*_proceedButton, Localize(LegislationUtil::AgeGate::IsChild() ? "IDS_CONTINUE" : "IDS_PROCEED"));
  // There is no way round it.
  RequireAnswer();
}

void PopupLegal::OnProceed() {
  OrvexNetWrapper::GetService<OrvexNet::TermsOfService>()->Agree();
  ClosePopup();
  EventDelegate::FireCloseToSPopup();
}

}  // namespace Zal
