#include "features/augmented_reality/launch/va_vezerode_launch.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/roster/augmented_reality.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/tween/animate.h"
#include "events/augmented_reality_events.h"
#include "platform/support/support_desk.h"
#include "session/player/player_save.h"
#include "ui/main_menu/unfinished_work.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void VaVezerodeLaunch::Describe(Engine::Fields& fields) {
  fields("_photoButton", _photoButton);
  fields("_newDot", _newDot);
  fields("_look", _look, Engine::OnSameObject{});
  fields("_forceUnsupportedDevice", _forceUnsupportedDevice, Engine::Count{0});
}

void VaVezerodeLaunch::ArrangeTemplate() {
  PutPart(_photoButton->Owner(), {}, {SIZE, SIZE});
  PutPart(_newDot->Owner(), {SIZE * 0.36f, SIZE * 0.36f}, {36, 36});
  _newDot->IsRaycastTarget = false;
}

void VaVezerodeLaunch::OnEnabled() {
  _listeners.Add(_photoButton->Clicked, this, &VaVezerodeLaunch::LaunchVaVezerode);
}

bool VaVezerodeLaunch::IsForcedUnsupported(const std::vector<ForcedUnsupportedDevice>& devices,
                                           const Engine::DeviceIdentity& device) {
  return std::ranges::any_of(devices, [&device](const ForcedUnsupportedDevice& row) {
    return Orvex::ContainsIgnoringCase(device.Model, row.DeviceModel) &&
           device.SdkLevel < row.MinimumSupportedOsVersion;
  });
}

Engine::Routine VaVezerodeLaunch::CheckSupport() {
  const bool isSupported = co_await ArSetup::Instance().IsDeviceSupported();
  _isSupported =
      isSupported && !IsForcedUnsupported(_forceUnsupportedDevice, GetWorld().Get<Engine::Device>().Identity);
  _look->Alpha = _isSupported ? 1 : 0.45f;
}

void VaVezerodeLaunch::SetButtonEnable(bool isEnabled) {
  const bool isNew = isEnabled && !std::exchange(_isShown, isEnabled);
  if (isEnabled && Owner().IsActive()) Start(CheckSupport());
  _photoButton->Owner().SetActive(isEnabled);
  if (isNew) Greet("Sfx_Camera_Appear");
  _newDot->Owner().SetActive(isEnabled && !PlayerSave::Instance().PlayerStatus->ReadARInvitation);
}

// It nods to those who have a creature to show, and longer to those who have never tried it.
void VaVezerodeLaunch::Greet(const char* sound) {
  constexpr float DEGREES = 14, SECONDS_OF_NOD = 0.35f;
  const int nods = PlayerSave::Instance().PlayerStatus->ReadARInvitation ? 1 : 3;
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(sound));
  _greeting.Stop();
  _greeting = Start(Animate(SECONDS_OF_NOD * float(nods), &Easing::Linear, [this, nods](float progress) {
    const float swing = std::sin(progress * float(nods) * 2 * std::numbers::pi_v<float>);
    _photoButton->Owner().LocalRotation =
        Engine::Quaternion::FromEuler(0, 0, DEGREES * swing * (1 - progress));
  }));
}

void VaVezerodeLaunch::LaunchVaVezerode() {
  if (UnfinishedWork::AsksFirst({this, [this] { LaunchVaVezerode(); }})) return;
  if (!PlayerSave::Instance().PlayerStatus->ReadARInvitation) {
    PlayerTriedAR_Request request;
    request.PlayerTriedAR = true;
    Ask(request).Forget();
  }
  _newDot->Owner().SetActive(false);
  Greet("Sfx_Camera_Shutter");
  EventDelegate::FireARButtonAnimationEvent(_isSupported ? "available" : "unavailable");
  if (_isSupported) {
    Start(CheckAvailabilityBeforeLaunch());
  } else {
    Explain(AvailabilityStatus::NotSupported);
  }
}

Engine::Routine VaVezerodeLaunch::CheckAvailabilityBeforeLaunch() {
  const AvailabilityStatus status = co_await ArSetup::Instance().Prepare();
  if (status == AvailabilityStatus::Ready) {
    OnLaunchVaVezerode.Raise();
  } else {
    Explain(status);
  }
}

void VaVezerodeLaunch::Explain(AvailabilityStatus status) {
  if (status == AvailabilityStatus::PermissionDenied)
    return ArSetup::OfferSettings("camera", "IDS_AR_RUN_PERMISSION_DENIED_TITLE",
                                  "IDS_AR_RUN_PERMISSION_DENIED_BODY");
  if (status == AvailabilityStatus::NeedPermission)
    return ToasterNotificationCenter::Instance().Post("IDS_AR_NEEDS_CAMERA");
  if (status == AvailabilityStatus::NotSupported && SupportDesk::IsEnabledByServer())
    return SupportDesk::ShowCameraFaq();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupOk::TitleId, "IDS_AR_ARCORE_NOT_AVAILABLE_TITLE");
  parameters->addParam(PopupOk::BodyId, "IDS_AR_ARCORE_NOT_AVAILABLE_BODY");
  parameters->addParam(PopupOk::OkId, "IDS_AR_ARCORE_NOT_AVAILABLE_OK");
  PopupManager::Instance().Show(PopupOk::POPUP_ID, parameters);
}

}  // namespace Zal
