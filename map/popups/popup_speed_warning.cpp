#include "map/popups/popup_speed_warning.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "map/world/radar_manager.h"
#include "store/subscription/popup_vip_subscription.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupSpeedWarning::Describe(Fields& fields) {
  fields("_message", _message);
  fields("_passengerButton", _passengerButton);
}

void PopupSpeedWarning::ArrangeTemplate() { _passengerButton->Clicked.Wire(*this, &PopupSpeedWarning::Ok); }

void PopupSpeedWarning::SetPopupParameters(const Parameters& parameters) {
  _message->SetText(Localize("IDS_SPEED_WARNING"));
  SetLabel(*_passengerButton, Localize("IDS_I_AM_PASSENGER"));
  _answer = parameters.getParam(callbackId);
}

void PopupSpeedWarning::Ok() {
  if (!_answer) return;
  _answer();
  ClosePopup();
}

void PopupSpeedWarning::OnFrame() {
  if (!RadarManager::IsValid() || !RadarManager::Instance().isMapActive()) ClosePopup();
  PopupManager& popups = PopupManager::Instance();
  if (popups.HasMultiplePopupsOpened()) popups.Close(PopupVipSubscription::POPUP_ID);
}

}  // namespace Zal
