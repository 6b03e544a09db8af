#include "ui/popups/generic/popup_leave_conversion.h"

#include "core/prefs/dont_show_again_cache.h"
#include "core/util/localize.h"
#include "events/creature_upgrade_events.h"

namespace Zal {

void PopupLeaveConversion::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_dontAskAgainToggle", _dontAskAgainToggle);
  fields("_confirmButton", _confirmButton);
  fields("_closeButton", _closeButton);
}

void PopupLeaveConversion::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_GENERIC_DNA_LEAVE"));
  _message->SetText(Localize("IDS_GENERIC_DNA_LEAVE_DESC"));
  SetLabel(*_confirmButton, Localize("IDS_GENERIC_DNA_LEAVE_CONFIRM"));
  SetLabel(*_dontAskAgainToggle, Localize("IDS_DONT_ASK_AGAIN"));
  _dontAskAgainToggle->SetIsOnSilently(false);
  _dontAskAgainToggle->Owner().SetActive(false);  // unless the question says otherwise
  CloseOnClick(_closeButton);
  CloseOnClick(_confirmButton, [this] {
    if (_dontAskAgainToggle->IsOn())
      DontShowAgainCache::SetEntry(DontShowAgainCache::GENERIC_DNA_CONVERSION_CANCEL);
    EventDelegate::FireLeaveGenericDnaConversion();
    _whenLeft();
  });
}

void PopupLeaveConversion::SetPopupParameters(const Parameters& parameters) {
  _dontAskAgainToggle->Owner().SetActive(parameters.getParam(SHOW_TOGGLE));
  _whenLeft = parameters.getParam(WHEN_LEFT);
}

}  // namespace Zal
