// Reports what screens say of the player's taps, and what becomes of him, without knowing who hears it. There once, and
// in every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class GameReports : public ComponentSingleton<GameReports> {
 private:
  void OnCreated() override;
};

}  // namespace Zal
