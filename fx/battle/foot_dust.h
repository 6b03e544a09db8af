// Dust under the feet of a creature in battle, while it can be seen.
#pragma once
#include "battle/match/unit.h"
#include "fx/creatures/vfx_dust_controller.h"

namespace Zal {

class FootDust : public Engine::Component {
 private:
  void OnCreated() override;
  void OnFrame() override;

  Ref<Unit> _unit;
  std::vector<Ref<VfxDustController>> _bodies;  // one, or those of a group
};

}  // namespace Zal
