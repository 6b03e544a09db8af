#include "creatures/roster/refill_recycle_popup.h"

#include "base/values/text.h"
#include "core/params/callback.h"
#include "core/util/localize.h"

namespace Zal {

void RefillRecyclePopup::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_recycleLeftMessage", _recycleLeftText);
  fields("_buyButton", _buyButton);
  fields("_closeButton", _closeButton);
}

void RefillRecyclePopup::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_RECYCLE_EXTRA_TITLE"));
  _message->SetText(Localize("IDS_RECYCLE_EXTRA_DESC"));
  CloseOnClick(_closeButton);
  CloseOnClick(_buyButton, [this] {
    if (_callback) _callback();
  });
}

void RefillRecyclePopup::SetPopupParameters(const Parameters& parameters) {
  SetLabel(*_buyButton, parameters.getParam(PRICE));
  const auto left = parameters.getParam(TIMES_LEFT);
  _recycleLeftText->SetText(Localize("IDS_RECYCLE_EXTRA_LEFT", {left}));
  _callback = parameters.getParam(CALLBACK);
}

}  // namespace Zal
