// Lets the device vibrate, not too often, and only for players who like that. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class VibrationManager : public ComponentSingleton<VibrationManager> {
 public:
  static constexpr const char* VIBRATION_ENABLED_STR = "VibrationEnabled";

  bool LocalSettingsVibrationActive() const;
  void SetLocalSettingsVibrationActive(bool isActive);
  void Vibrate();

 private:
  double _vibrationNextTime = 0;  // in real time
};

}  // namespace Zal
