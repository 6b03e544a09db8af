#include "session/login/popup_legal.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "events/session_events.h"
#include "net/auth/legislation.h"
#include "session/login/orvex_net_wrapper.h"

namespace Zal {

void PopupLegal::Describe(Fields& fields) {
  fields("_terms", _terms);
  fields("_proceedButton", _proceedButton);
}

void PopupLegal::OnEnabled() {
  Popup::OnEnabled();
  const auto terms = OrvexNetWrapper::GetService<OrvexNet::TermsOfService>();
  _terms->SetText(Localize("IDS_TERMS_OF_SERVICE", {terms->CurrentUrl()}));
  SetLabel(_proceedButton, Localize("IDS_PROCEED"));
  // There is no way round it.
  RequireAnswer();
}

void PopupLegal::OnProceed() {
  OrvexNetWrapper::GetService<OrvexNet::TermsOfService>()->Agree();
  ClosePopup();
  EventDelegate::FireCloseToSPopup();
}

}  // namespace Zal
