#include "features/raids/lobby/popup_cannot_access_lobby.h"

#include "core/util/localize.h"

namespace Zal {

void PopupCannotAccessLobby::Describe(Fields& fields) {
  fields("_popupTitle", _popupTitle);
  fields("_popupBody", _popupBody);
  fields("_continueButton", _continueButton);
}

void PopupCannotAccessLobby::SetPopupParameters(const Parameters& parameters) {
  _popupTitle->SetText(Localize(parameters.getParam(TITLE_KEY)));
  _popupBody->SetText(Localize(parameters.getParam(BODY_KEY)));
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  CloseOnClick(_continueButton);
}

}  // namespace Zal
