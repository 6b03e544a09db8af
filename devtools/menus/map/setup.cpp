#include "core/setup/setup.h"

#include "commands/raids/lobby_cheats.h"
#include "core/developers/debug_options.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/menus/map/caring_menu.h"
#include "devtools/menus/map/circle_ruler.h"
#include "devtools/menus/map/drone_menu.h"
#include "devtools/menus/map/expedition_menu.h"
#include "devtools/menus/map/forced_creatures.h"
#include "devtools/menus/map/gps_less_menu.h"
#include "devtools/menus/map/lobby_menu.h"
#include "devtools/menus/map/map_marks.h"
#include "devtools/menus/map/radar_menu.h"
#include "devtools/menus/map/raid_menu.h"
#include "devtools/menus/map/supply_drop_menu.h"
#include "map/world/map_parts.h"

namespace Zal {

const Setup MAP_MENUS([](Engine::World& world) {
  if (!DebugOptions::IsCheatEnabled()) return;
  DefineDebugMenu(world, DebugMenuId::Radar, &ShowRadarMenu);
  DefineDebugMenu(world, DebugMenuId::GpsLess, &ShowGpsLessMenu);
  DefineDebugMenu(world, DebugMenuId::Raid, &ShowRaidMenu);
  DefineDebugMenu(world, DebugMenuId::Lobby, &ShowLobbyMenu);
  DefineDebugMenu(world, DebugMenuId::Drone, &ShowDroneMenu, {GameState::Drone, GameState::IotDrone});
  DefineDebugMenu(world, DebugMenuId::DroneScore, &ShowDroneScoreMenu,
                  {GameState::MainMenu, GameState::CharacterSheet});
  DefineDebugMenu(world, DebugMenuId::ExpeditionDrone, &ShowExpeditionDroneMenu);
  DefineDebugMenu(world, DebugMenuId::Caring, &ShowCaringMenu, {GameState::Sanctuary});
  DefineMapPart<MapMarks>(world);
  DefineMapPart<RadarDebugCircleRuler>(world);
  DefineMapPart<ForcedCreatures>(world);
  DefineMapPart<SupplyDropHistory>(world);
  DefineDroneCheats(world);
  DefineExpeditionCheats(world);
  DefineCheat<CheatLobbyFill_Request>(world);
});

}  // namespace Zal
