// The drone: changes hunts and high scores as developers like it.
#pragma once
#include "data/records/map/isle_objective.h"
#include "devtools/framework/debug_menu.h"

namespace Engine {
class World;
}

namespace Zal {

void ShowDroneMenu(DebugMenu& menu);
void ShowDroneScoreMenu(DebugMenu& menu);
void DefineDroneCheats(Engine::World& world);

// The least that meets all objectives of a hunt, with darts that all hit the centre.
struct HuntResult {
  int32_t Dna = 0, Darts = 0;
  static HuntResult For(const std::vector<Ptr<IOTSpecialObjectiveData>>& objectives, int32_t dnaOfCentre);
};

}  // namespace Zal
