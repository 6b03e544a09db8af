#include "map/world/render/speed_warning.h"

#include "base/values/units_of_time.h"
#include "core/params/callback.h"
#include "data/framework/assets_manager.h"
#include "data/records/map/radar_setting.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "map/geo/geoloc_utils.h"
#include "map/popups/popup_speed_warning.h"
#include "map/world/radar_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void SpeedWarning::OnEnabled() { _lastLocation = GetWorld().Get<Engine::Device>().Location.LastFix(); }

void SpeedWarning::OnFrame() {
  // Nobody tells a process that it is stopped. The next frame is as long as that was.
  if (GetWorld().Clock.UnscaledDelta() > RequiredTimeOverSpeedLimitBeforePopup) _lastLocation = {};
  const Engine::LocationService& service = GetWorld().Get<Engine::Device>().Location;
  if (service.Status() != Engine::LocationStatus::Running) return;
  const Engine::LocationFix now = service.LastFix(), last = _lastLocation;
  if (now.Timestamp == last.Timestamp) return;
  _lastLocation = now;
  // The first fix of all has come from nowhere.
  const double seconds = now.Timestamp - last.Timestamp;
  if (last.Timestamp == 0 || seconds <= 0) return;
  const double metres =
      GeolocUtils::DistanceInMeter(last.Latitude, last.Longitude, now.Latitude, now.Longitude);
  Check(metres / seconds * 3.6, seconds);
}

void SpeedWarning::Check(double speed, double seconds) {
  const bool isPassenger = IsPassenger();
  const bool counts = isPassenger ? speed < PassengerDisembarkSpeed : speed > SpeedLimit;
  _consecutiveSeconds = counts ? _consecutiveSeconds + seconds : 0;
  if (isPassenger && _consecutiveSeconds > PassengerDisembarkDelay) {
    PassengerUntil() = _consecutiveSeconds = 0;
  } else if (!isPassenger && _consecutiveSeconds > RequiredTimeOverSpeedLimitBeforePopup) {
    ShowWarning();
  }
}

void SpeedWarning::ShowWarning() {
  if (!PopupManager::IsValid() || PopupManager::Instance().IsPopupOpen() || !RadarManager::IsValid() ||
      !RadarManager::Instance().isMapActive())
    return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupSpeedWarning::callbackId, {this, [this] { IAmPassenger(); }});
  PopupManager::Instance().Show(PopupSpeedWarning::POPUP_ID, parameters);
  RadarManager::Instance().SoundManager().PlaySpeedWarningAppearSfx();
}

void SpeedWarning::IAmPassenger() {
  const auto settings = GetConfiguration<RadarSetting>();
  const int32_t minutes = settings ? settings->MinutesToWaitBeforeAskingPassengerAgain : 5;
  PassengerUntil() = GetWorld().Clock.UnscaledTime() + minutes * double(Orvex::SECONDS_PER_MINUTE);
  _consecutiveSeconds = 0;
}

double& SpeedWarning::PassengerUntil() const { return GetWorld().Get<Passenger>().Until; }

bool SpeedWarning::IsPassenger() const { return GetWorld().Clock.UnscaledTime() < PassengerUntil(); }

}  // namespace Zal
