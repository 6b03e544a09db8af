/*
 * Fills the texts of two popups from their parameters; neither binds a button, and one of them
 * refuses to be closed by going back.
 */
#include "ui/popups/generic/notices.h"

namespace Zal {

void PopupLobbyTransfer::OnEnabled() {
  Popup::OnEnabled();
  Stay();
}

void PopupLobbyTransfer::SetPopupParameters(const Parameters& parameters) {
  // Hides the whole object when no message was passed, so no empty text remains on the screen.
  _message->Owner().SetActive(parameters.hasParam(PARAM_TXT_MSG));
  _message->SetText(parameters.getParam(PARAM_TXT_MSG));
}

void PopupOkAnnoying::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
}

void PopupOkAnnoying::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(TITLE_KEY));
  _message->SetText(parameters.getParam(MESSAGE_KEY));
}

}  // namespace Zal
