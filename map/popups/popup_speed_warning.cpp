#include "map/popups/popup_speed_warning.h"

#include "map/world/radar_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupSpeedWarning::Describe(Fields& fields) {
  fields("_message", _message);
  fields("_passengerButton", _passengerButton);
}

void PopupSpeedWarning::ArrangeTemplate() {
  _message->SetText("Don't play while you drive.");
  _passengerButton->Clicked.Wire(*this, &PopupSpeedWarning::Ok);
}

void PopupSpeedWarning::SetPopupParameters(const Parameters& parameters) {
  _answer = parameters.getParam<Action>(callbackId);
}

void PopupSpeedWarning::Ok() {
  if (!_answer) return;
  _answer();
  ClosePopup();
}

void PopupSpeedWarning::OnFrame() {
  if (!RadarManager::IsValid() || !RadarManager::Instance().isMapActive()) ClosePopup();
  PopupManager& popups = PopupManager::Instance();
  if (popups.HasMultiplePopupsOpened()) popups.Close("PopupVipSubscription");
}

}  // namespace Zal
