#include "ui/popups/generic/popup_ok_cancel.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "ui/popups/always_usable.h"
#include "ui/popups/hand_over.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupOkCancel::OfferToQuit() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(TITLE_KEY, Localize("IDS_EXIT_POPUP_TITLE"));
  parameters->addParam(MESSAGE_KEY, Localize("IDS_EXIT_POPUP_DESC"));
  parameters->addParam(OK_TEXT_KEY, Localize("IDS_OK"));
  parameters->addParam(FORCE_INTERACTABLE_KEY, true);
  parameters->addParam(OK_ACTION_KEY, &EventDelegate::FireExitGameDirectly);
  parameters->addParam(OTHER_PLAYER_ACTION_KEY, Engine::World::Current().Get<HandOver>().Offered());
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupOkCancel::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_incubatorIcon", _incubatorIcon);
  fields("_dailyRewardIcon", _dailyRewardIcon);
  fields("_okButton", _okButton);
  fields("_cancelButton", _cancelButton);
  fields("_otherPlayerButton", _otherPlayerButton);
}

void PopupOkCancel::OnEnabled() { Popup::OnEnabled(); }

void PopupOkCancel::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(TITLE_KEY));
  _message->SetText(parameters.getParam(MESSAGE_KEY));
  SetLabel(*_okButton, parameters.getParam(OK_TEXT_KEY));
  SetLabel(*_cancelButton, Localize("IDS_CANCEL"));
  CloseOnClick(_okButton, parameters.getParam(OK_ACTION_KEY));
  CloseOnClick(_cancelButton, parameters.getParam(CANCEL_ACTION_KEY));
  _incubatorIcon->Owner().SetActive(parameters.getParam(INCUBATOR_FULL_KEY));
  _dailyRewardIcon->Owner().SetActive(parameters.getParam(DAILY_REWARD_FULL_KEY));
  if (parameters.getParam(FORCE_INTERACTABLE_KEY)) Owner().Add<AlwaysUsable>();
  const auto letOthersPlay = parameters.getParam(OTHER_PLAYER_ACTION_KEY);
  _otherPlayerButton->Owner().SetActive(bool(letOthersPlay));
  SetLabel(*_otherPlayerButton, Localize("IDS_ACCOUNT_OTHER_PLAYER"));
  CloseOnClick(_otherPlayerButton, letOthersPlay);
}

}  // namespace Zal
