// The map in the hands of developers: what they see over it, where they are, what time it is there, and who lives there.
#pragma once
#include "devtools/framework/debug_menu.h"
#include "map/geo/orv_lat_lng.h"
#include "map/world/spawns/dino_point_controller.h"

namespace Zal {

// What the menu remembers while it is open.
struct RadarMenuState {
  std::optional<OrvLatLng> Destination;                  // as it is typed
  Engine::Ref<DinoPointController> Edited;               // the place whose creature is changed
  std::vector<Engine::Ref<DinoPointController>> Points;  // to choose from
};

void ShowRadarMenu(DebugMenu& menu);

// Moves the device to the place, and the map with it. Answers what came of it.
std::string TeleportTo(const OrvLatLng& place);

// --- Parts of the menu
void ListSpawnPoint(DebugMenu& menu, RadarMenuState& state);
void ListRaidsOfMap(DebugMenu& menu);
void ListSupplyDrop(DebugMenu& menu);

}  // namespace Zal
