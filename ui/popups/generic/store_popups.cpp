#include "ui/popups/generic/store_popups.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

// --- A purchase runs

void PopupIapLoading::Describe(Fields& fields) {
  fields("_message", _message);
  fields("_spinningWheel", _spinningWheel);
}

void PopupIapLoading::OnEnabled() {
  Popup::OnEnabled();
  _message->SetText(Localize("IDS_PURCHASE_IN_PROGRESS"));
  Stay();
}

// --- A purchase failed

void PopupStoreError::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_actionButton", _actionButton);
  fields("_okButton", _okButton);
}

void PopupStoreError::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(TITLE_KEY));
  _message->SetText(parameters.getParam(MESSAGE_KEY));
  const auto callback = parameters.getParam(CALLBACK_KEY);
  const auto actionText = parameters.getParam(ACTION_TEXT_KEY);
  const bool hasActionButton = callback && !actionText.empty();
  _actionButton->Owner().SetActive(hasActionButton);
  SetLabel(*_actionButton, actionText);
  SetLabel(*_okButton, Localize("IDS_OK"));
  CloseOnClick(_actionButton, callback);
  CloseOnClick(_okButton, hasActionButton ? nullptr : callback);
}

}  // namespace Zal
