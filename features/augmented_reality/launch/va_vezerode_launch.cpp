#include "features/augmented_reality/launch/va_vezerode_launch.h"

#include "commands/framework/ask.h"
#include "commands/roster/augmented_reality.h"
#include "events/creature_upgrade_events.h"
#include "platform/support/support_desk.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_leave_conversion.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void VaVezerodeLaunch::Describe(Engine::Fields& fields) {
  fields("_photoButton", _photoButton);
  fields("_newDot", _newDot);
}

void VaVezerodeLaunch::ArrangeTemplate() {
  PutPart(_photoButton->Owner(), {}, {SIZE, SIZE});
  PutPart(_newDot->Owner(), {SIZE * 0.36f, SIZE * 0.36f}, {36, 36});
  _newDot->IsRaycastTarget = false;
}

void VaVezerodeLaunch::OnEnabled() {
  _listeners.Add(_photoButton->Clicked, this, &VaVezerodeLaunch::LaunchVaVezerode);
  _listeners.Add(EventDelegate::SetInConversionFlow, [this](bool isIn) { _isInConversionFlow = isIn; });
}

void VaVezerodeLaunch::SetButtonEnable(bool isEnabled) {
  _photoButton->Owner().SetActive(isEnabled);
  _newDot->Owner().SetActive(isEnabled && !PlayerSave::Instance().PlayerStatus->ReadARInvitation);
}

void VaVezerodeLaunch::LaunchVaVezerode() {
  if (_isInConversionFlow) return PopupManager::Instance().Show(PopupLeaveConversion::POPUP_ID);
  if (!PlayerSave::Instance().PlayerStatus->ReadARInvitation) {
    PlayerTriedAR_Request request;
    request.PlayerTriedAR = true;
    Ask(request).Forget();
  }
  _newDot->Owner().SetActive(false);
  Start(CheckAvailabilityBeforeLaunch());
}

Engine::Routine VaVezerodeLaunch::CheckAvailabilityBeforeLaunch() {
  const Engine::Task<AvailabilityStatus> prepared = ArSetup::Instance().Prepare();
  const AvailabilityStatus status = co_await prepared;
  status == AvailabilityStatus::Ready ? OnLaunchVaVezerode.Raise() : Explain(status);
}

void VaVezerodeLaunch::Explain(AvailabilityStatus status) {
  if (status == AvailabilityStatus::PermissionDenied)
    return ArSetup::OfferSettings("camera", "IDS_AR_RUN_PERMISSION_DENIED_TITLE",
                                  "IDS_AR_RUN_PERMISSION_DENIED_BODY");
  if (status == AvailabilityStatus::NeedPermission)
    return ToasterNotificationCenter::Instance().Post("IDS_AR_NEEDS_CAMERA");
  if (status == AvailabilityStatus::NotSupported) return SupportDesk::ShowCameraFaq();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupOk::TitleId, std::string("IDS_AR_ARCORE_NOT_AVAILABLE_TITLE"));
  parameters->addParam(PopupOk::BodyId, std::string("IDS_AR_ARCORE_NOT_AVAILABLE_BODY"));
  parameters->addParam(PopupOk::OkId, std::string("IDS_AR_ARCORE_NOT_AVAILABLE_OK"));
  PopupManager::Instance().Show(PopupOk::POPUP_ID, parameters);
}

}  // namespace Zal
