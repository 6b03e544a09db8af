#include "features/campaign/popup_go_to_campaign.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "events/analytics_events.h"
#include "features/campaign/campaign_memory.h"
#include "ui/button_click_parameters.h"

namespace Zal {

namespace {

void ReportClick() {
  EventDelegate::FireButtonClick(
      Engine::New<ButtonClickParameters>("DailyMissionShortcut", "go_to_campaign", 0));
}

}  // namespace

void PopupDailyMissionGoToCampaignConfirmation::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_dontAskAgainToggle", _dontAskAgainToggle);
  fields("_confirmButton", _confirmButton);
  fields("_closeButton", _closeButton);
}

void PopupDailyMissionGoToCampaignConfirmation::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_GO_TO_CAMPAIGN"));
  _message->SetText(Localize("IDS_GO_TO_CAMPAIGN_DESC"));
  SetLabel(*_dontAskAgainToggle, Localize("IDS_DONT_ASK_AGAIN"));
  _dontAskAgainToggle->SetIsOnSilently(false);
  SetLabel(*_confirmButton, Localize("IDS_CONTINUE"));
  CloseOnClick(_confirmButton, [this] { OnContinue(); });
  CloseOnClick(_closeButton, &ReportClick);
  SetBackAction([this] {
    ReportClick();
    ClosePopup();
  });
}

void PopupDailyMissionGoToCampaignConfirmation::SetPopupParameters(const Parameters& parameters) {
  _continueAction = parameters.getParam(OK_CALLBACK);
}

void PopupDailyMissionGoToCampaignConfirmation::OnContinue() {
  ReportClick();
  if (_dontAskAgainToggle->IsOn()) CampaignMemory::SetGoesToCampaignUnasked(true);
  if (_continueAction) _continueAction();
}

}  // namespace Zal
