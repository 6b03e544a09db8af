#include "ui/popups/generic/popup_raid_warning.h"

#include "core/params/callback.h"
#include "core/util/localize.h"

namespace Zal {

void PopupRaidWarning::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_inviteButton", _inviteButton);
  fields("_fightButton", _fightButton);
  fields("_closeButton", _closeButton);
}

void PopupRaidWarning::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(TITLE_KEY));
  _message->SetText(parameters.getParam(MESSAGE_KEY));
  SetLabel(*_inviteButton, Localize(parameters.getParam(INVITE_TEXT_KEY)));
  SetLabel(*_fightButton, Localize("IDS_RAID_FIGHT_ALONE"));
  OnChosen(_inviteButton, parameters.getParam(INVITE_ACTION_KEY));
  OnChosen(_fightButton, parameters.getParam(FIGHT_ACTION_KEY));
  CloseOnClick(_closeButton);
  SetBackAction([this] { ClosePopup(); });
  _escapeAction = parameters.getParam(ESCAPE_ACTION_KEY);
}

void PopupRaidWarning::OnChosen(const Ref<Button>& button, Action action) {
  CloseOnClick(button, [this, action = std::move(action)] {
    _escapeAction = nullptr;
    if (action) action();
  });
}

void PopupRaidWarning::ClosePopup() {
  if (const Action escape = std::exchange(_escapeAction, nullptr)) escape();
  Popup::ClosePopup();
}

}  // namespace Zal
