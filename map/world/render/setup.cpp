#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "events/map_events.h"
#include "map/town/flock.h"
#include "map/world/map_parts.h"
#include "map/world/render/empty_map_monitor.h"
#include "map/world/render/map_scene_manager.h"
#include "map/world/render/radar_controller.h"
#include "map/world/render/resident_radar_service.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/map_buttons.h"

namespace Zal {

const Setup MAP_PAGE([](Engine::World& world) {
  DefineManager<ResidentRadarService>(world);
  DefineMapPart<EmptyMapMonitor>(world);
  DefineMapPart<Flock>(world);
  DefineMapPart<RadarController>(world);
  DefineMapButton(world, MapButtonPlace::Compass,
                  {.TextKey = "IDS_MAP_TURN", .Open = [] { EventDelegate::OnToggleMapRotationMode(); }});
  DefineScene<MapSceneManager>(world, MainMenuSceneManager::MAP_SCENE_NAME);
});

}  // namespace Zal
