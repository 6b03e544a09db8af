#include "core/device/vibration_manager.h"

#include "engine/device/device.h"
#include "engine/files/preferences.h"

namespace Zal {

bool VibrationManager::LocalSettingsVibrationActive() const {
  return GetWorld().Get<Engine::Preferences>().GetInteger(VIBRATION_ENABLED_STR, 1) != 0;
}

void VibrationManager::SetLocalSettingsVibrationActive(bool isActive) {
  GetWorld().Get<Engine::Preferences>().SetInteger(VIBRATION_ENABLED_STR, isActive);
}

void VibrationManager::Vibrate() {
  constexpr double SECONDS_BETWEEN = 3;
  const double now = GetWorld().Clock.UnscaledTime();
  if (now < _vibrationNextTime || !LocalSettingsVibrationActive()) return;
  _vibrationNextTime = now + SECONDS_BETWEEN;
  GetWorld().Get<Engine::Device>().Requests.Vibrate(500);
}

}  // namespace Zal
