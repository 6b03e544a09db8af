// Shows the player's achievements among those of the device's platform, too, as the game server lists them, and the most direct
// hits of a flight. Only who has linked his game with an account there has any. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class AchievementMirror : public ComponentSingleton<AchievementMirror> {
 public:
  static bool HasPlatformAccount();
  // It does so by itself whenever something is reached.
  static void Update();

 private:
  void OnCreated() override;
};

}  // namespace Zal
