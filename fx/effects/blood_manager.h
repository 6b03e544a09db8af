// Says whether blood is to be seen: when the game's settings and the player's own allow it, and never on a creature that
// has none.
#pragma once
#include "battle/forward.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class BloodManager : public ComponentSingleton<BloodManager> {
 public:
  static constexpr const char* BLOOD_ENABLED_STR = "BloodEnabled";  // the player's preference
  static constexpr std::string_view BLOOD_EXCEPTION_CREATURES[] = {"97e2864cded0da744adf3bed3b450304"};

  bool IsBloodEnabled() const { return _onlineSettingsBloodActive && LocalSettingsBloodActive(); }
  static bool IsBloodDisabledForUnit(std::string_view creatureId);
  // So heavy that it splashes against the camera.
  bool ShouldShowBloodForCrit(const HitResult& hit) const;

  // Without it, the player isn't asked.
  bool OnlineSettingsBloodActive() const { return _onlineSettingsBloodActive; }
  // Children see none until they want it.
  bool LocalSettingsBloodActive() const;
  void SetLocalSettingsBloodActive(bool isActive);

  // For developers: light critical hits splash against the camera, too.
  bool DebugCritBloodCamOverride = false;

 protected:
  void OnCreated() override;

 private:
  void ReadSettings();

  bool _onlineSettingsBloodActive = true;
};

}  // namespace Zal
