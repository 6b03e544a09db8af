#include "ui/popups/generic/popup_ok_cancel.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupOkCancel::OfferToQuit() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(TITLE_KEY, Localize("IDS_EXIT_POPUP_TITLE"));
  parameters->addParam(MESSAGE_KEY, Localize("IDS_EXIT_POPUP_DESC"));
  parameters->addParam(OK_TEXT_KEY, Localize("IDS_OK"));
  parameters->addParam(FORCE_INTERACTABLE_KEY, true);
  parameters->addParam<Callback<>>(OK_ACTION_KEY, &EventDelegate::FireExitGameDirectly);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupOkCancel::Describe(Fields& fields) {
  fields("_canvasGroup", _canvasGroup, Engine::OnSameObject{});
  fields("_title", _title);
  fields("_message", _message);
  fields("_incubatorIcon", _incubatorIcon);
  fields("_dailyRewardIcon", _dailyRewardIcon);
  fields("_okButton", _okButton);
  fields("_cancelButton", _cancelButton);
}

void PopupOkCancel::OnEnabled() { Popup::OnEnabled(); }

void PopupOkCancel::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam<std::string>(TITLE_KEY));
  _message->SetText(parameters.getParam<std::string>(MESSAGE_KEY));
  SetLabel(_okButton, parameters.getParam<std::string>(OK_TEXT_KEY));
  SetLabel(_cancelButton, Localize("IDS_CANCEL"));
  CloseOnClick(_okButton, parameters.getParam<Callback<>>(OK_ACTION_KEY));
  CloseOnClick(_cancelButton, parameters.getParam<Callback<>>(CANCEL_ACTION_KEY));
  _incubatorIcon->Owner().SetActive(parameters.getParam<bool>(INCUBATOR_FULL_KEY));
  _dailyRewardIcon->Owner().SetActive(parameters.getParam<bool>(DAILY_REWARD_FULL_KEY));
  _isAlwaysInteractable = parameters.getParam<bool>(FORCE_INTERACTABLE_KEY);
}

// Whatever took it the player's attention.
void PopupOkCancel::OnFrame() {
  if (_isAlwaysInteractable && !_canvasGroup->IsInteractable()) _canvasGroup->SetInteractable(true);
}

}  // namespace Zal
