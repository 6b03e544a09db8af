// Expedition drones: those that are away, which developers can hurry, and what is counted of them.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Engine {
class World;
}

namespace Zal {

void ShowExpeditionDroneMenu(DebugMenu& menu);
void DefineExpeditionCheats(Engine::World& world);

}  // namespace Zal
