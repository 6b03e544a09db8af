// How many frames a second the game draws: as many as the device can well do, or fewer when the player wants to save
// power. Where much moves under his finger, it stays smooth.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class PowerSavingManager : public ComponentSingleton<PowerSavingManager> {
 public:
  // The player's choice, which stays on the device.
  bool PowerSaveEnabled() const;
  void SetPowerSaveEnabled(bool isEnabled);

 private:
  void OnEnabled() override;
  void Refresh(bool isExcepted = false);
};

}  // namespace Zal
