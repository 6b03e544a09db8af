/*
 * Extends PopupOk with a price, a way to decline and a timer that closes the popup.
 */
#include "ui/popups/generic/popup_action_cost_with_back.h"

#include "core/params/callback.h"

namespace Zal {

void PopupActionCostWithBack::Describe(Fields& fields) {
  fields("_timerText", _timerText);
  PopupOk::Describe(fields);
  fields("_buyButton", _buyButton);
  fields("_closeButton", _closeButton);
}

void PopupActionCostWithBack::SetPopupParameters(const Parameters& parameters) {
  PopupOk::SetPopupParameters(parameters);
  const auto cost = parameters.getParam(COST);
  const auto cancel = parameters.getParam(CANCEL_ACTION);
  // Exactly one of the two is visible: the ok button when there is no cost, the buy button
  // otherwise.
  _okButton->Owner().SetActive(!cost);
  _buyButton->Owner().SetActive(bool(cost));
  if (cost) _buyButton->SetCost(cost);
  _listeners.Add(_buyButton->Button->Clicked, this, &PopupActionCostWithBack::Ok);
  CloseOnClick(_closeButton, cancel);
  // Going back declines just as the close button does, so the caller hears of both.
  SetBackAction([this, cancel] {
    cancel();
    ClosePopup();
  });
  _timerText->SetPreTextLocId("IDS_EVENT_ENDS_IN");
  _timerText->NetTimer.SetEndIn(parameters.getParam(TIME_REMAINING), TimeUnit::Millisecond);
  // Closing by the timer doesn't run the cancel action.
  _listeners.Add(_timerText->Callback, [this] { ClosePopup(); });
  _timerText->StartTimer();
}

}  // namespace Zal
