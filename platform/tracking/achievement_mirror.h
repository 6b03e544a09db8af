// Shows the player's achievements among those of the device's platform, too. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class AchievementMirror : public ComponentSingleton<AchievementMirror> {
 private:
  void OnCreated() override;
  void OnShutDown() override { _listeners.Clear(); }

  Engine::Listeners _listeners;
};

}  // namespace Zal
