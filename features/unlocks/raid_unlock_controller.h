// Tells the player when he can take part in raids. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class RaidUnlockController : public ComponentSingleton<RaidUnlockController> {
 private:
  void OnCreated() override;
  Engine::Routine Announce();
};

}  // namespace Zal
