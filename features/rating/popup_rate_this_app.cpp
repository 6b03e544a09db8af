#include "features/rating/popup_rate_this_app.h"

#include "core/util/localize.h"
#include "events/shell_events.h"
#include "features/rating/rate_this_app_manager.h"

namespace Zal {

void PopupRateThisApp::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_body", _body);
  fields("_acceptToRateButton", _acceptToRateButton);
  fields("_laterToRateButton", _laterToRateButton);
  fields("_noThanksButton", _noThanksButton);
}

void PopupRateThisApp::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_RATE_THIS_APP_TITLE"));
  _body->SetText(Localize("IDS_RATE_THIS_APP_MESSAGE"));
  const auto arrange = [this](const Ref<Button>& button, const char* label, RateAnswer answer) {
    SetLabel(*button, Localize(label));
    CloseOnClick(button, [answer] { EventDelegate::FireAcceptRateThisAppEvent(answer); });
  };
  arrange(_acceptToRateButton, "IDS_ACCEPT_RATE_THIS_APP", RateAnswer::Accept);
  arrange(_laterToRateButton, "IDS_LATER_RATE_THIS_APP", RateAnswer::Later);
  arrange(_noThanksButton, "IDS_DECLINE_RATE_THIS_APP", RateAnswer::Decline);
  SetBackAction([this] { _laterToRateButton->Clicked.Raise(); });
  AnswerByItself([this] { _noThanksButton->Clicked.Raise(); });
}

}  // namespace Zal
