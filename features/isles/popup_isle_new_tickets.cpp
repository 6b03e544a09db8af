#include "features/isles/popup_isle_new_tickets.h"

#include "core/util/localize.h"
#include "events/campaign_events.h"
#include "features/isles/isle_tickets.h"

namespace Zal {

void PopupIsleNewTickets::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_timerText", _timerText);
  fields("_closeButton", _closeButton);
}

void PopupIsleNewTickets::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_ISLE_NEW_TICKETS"));
  _listeners.Add(EventDelegate::IOTSaveRetrieved, [this](const auto&) { Refresh(); });
  _listeners.Add(_timerText->Callback, this, &PopupIsleNewTickets::Refresh);
  Refresh();
}

void PopupIsleNewTickets::Refresh() {
  std::string isles;
  for (const Isle& isle : Isle::FindAll()) {
    if (isle.IsPassed()) continue;
    isles += "\n<sprite=ticket> " + Localize(isle.Data().LocTitle) + "  " + IsleTickets::Describe(isle);
    IsleTickets::CountDownToFreeOnes(*_timerText, isle);
  }
  if (isles.empty()) return ClosePopup();
  _message->SetText(Localize("IDS_ISLE_NEW_TICKETS_DESC") + "\n" + isles);
}

}  // namespace Zal
