// Leads the player through his first expedition, step by step, as the game's data lists the steps. It ends with the screen
// on which it is played. Main thread only.
#pragma once
#include "map/expedition/popup_expedition_drone_overview.h"

namespace Zal {

struct ExpeditionTraining {
  static void Play(PopupExpeditionDroneOverview& overview);
  // The player can't leave the screen meanwhile.
  static bool IsPlaying();

  static void DefineSteps(Engine::World& world);
};

}  // namespace Zal
