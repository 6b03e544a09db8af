#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "data/framework/running_game.h"
#include "data/records/store/shop_category.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "map/town/flock.h"
#include "map/world/map_parts.h"
#include "map/world/render/empty_map_monitor.h"
#include "map/world/render/map_scene_manager.h"
#include "map/world/render/radar_controller.h"
#include "map/world/render/resident_radar_service.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

void OpenGear() {
  EventDelegate::OnScrollShop(ShopCategory::Gears);
  EventDelegate::OnSnapToElement(MainMenuIndexes::STORE_INDEX, "map_ui");
}

}  // namespace

const Setup MAP_PAGE([](Engine::World& world) {
  DefineManager<ResidentRadarService>(world);
  DefineMapPart<EmptyMapMonitor>(world);
  DefineMapPart<Flock>(world);
  DefineMapPart<RadarController>(world);
  DefineMapButton(world, MapButtonPlace::Compass,
                  {.TextKey = "IDS_MAP_TURN", .Open = [] { EventDelegate::OnToggleMapRotationMode(); }});
  DefineMapButton(world, MapButtonPlace::Gear,
                  {.TextKey = "IDS_SECTION_GEAR", .Open = &OpenGear, .IsThere = [] {
                     return RunningGame::Current().IsTutorialComplete();
                   }});
  DefineScene<MapSceneManager>(world, MainMenuSceneManager::MAP_SCENE_NAME);
});

}  // namespace Zal
