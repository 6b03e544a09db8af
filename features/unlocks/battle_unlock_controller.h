// Tells the player when he can fight. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class BattleUnlockController : public ComponentSingleton<BattleUnlockController> {
 private:
  void OnCreated() override;
  Engine::Routine Announce();
};

}  // namespace Zal
