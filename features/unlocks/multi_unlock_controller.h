// Tells the player which features his new level has opened, in one popup, once he has seen the level and no
// other popup is open. There once, and in every scene.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/forward.h"
#include "ui/forward.h"

namespace Engine {
class Sprite;
}

namespace Zal {

class MultiUnlockController : public ComponentSingleton<MultiUnlockController> {
 private:
  void OnCreated() override;
  void OnNewLevelSeen();

  Engine::Routine Announce(std::vector<Engine::Ptr<UnlockableData>> opened);
  Engine::Task<Engine::Ptr<Engine::Sprite>> LoadIcon(const UnlockableData& feature);
};

}  // namespace Zal
