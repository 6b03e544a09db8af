// A player taps a tower on the map, and picks the team that is to fight there.
#include "app/walk.h"
#include "data/manager/data_manager.h"
#include "engine/device/device.h"
#include "events/team_selection_events.h"
#include "map/popups/popup_pve_focus.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/radar_manager.h"
#include "map/world/render/resident_radar_service.h"
#include "map/world/spawns/map_object_factory.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {
namespace {

class TowerTest : public GameFixture {
 protected:
  // Beside the player, wherever he begins.
  Engine::Ref<PvEMapObjectController> MakeTower() {
    RadarManager& radar = RadarManager::Instance();
    const OrvLatLng here = radar.GetCurrentPlayerLatLng();
    const auto place =
        PlayableLocationWrapper::CreateForCurrentSystem("tower", here.Lat, here.Lng, 0, {"park"}, 1);
    Engine::Ref<Engine::SceneObject> made;
    MapObjectFactory::CreateMapObject(DataManager::Instance().GetMapObjectConfig("map_tower_hatchlings"), "",
                                      place, radar.MapObjectAnchor(), nullptr, "",
                                      [&made](const auto& mapObject) { made = mapObject; });
    RunUntil([&made] { return bool(made); });
    return made->Get<PvEMapObjectController>();
  }
};

TEST_F(TowerTest, ThePlayerPicksHisTeam) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 2});
  for (const char* name : {LocationPermissions::FINE, LocationPermissions::COARSE})
    _world->Get<Engine::Device>().Permissions.Set(name, Engine::PermissionStatus::Allowed);
  const Walk walk(*_world);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([] {
    return ResidentRadarService::Instance().IsMapComplete() &&
           !LoadingScreenManager::Instance().IsLoadingScreenActive();
  }));
  _world->Step(20, 0.05f);
  const auto tower = MakeTower();
  _world->Step(20, 0.1f);
  ASSERT_TRUE(tower->IsInRange());
  tower->ForceFocus();
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(PvEFocusPopup::POPUP_ID); }));
  _world->Step(10, 0.05f);
  LeavePicture("Tower");
  TapOnPopup("_battleButton");
  const auto screen = PopupManager::Instance().GetLastPopupOpened()->Get<PveTeamSelectController>();
  ASSERT_TRUE(screen);
  const auto& owned = PlayerSave::Instance().OwnedCreatures();
  ASSERT_FALSE(owned.empty());
  screen->Owner().GetBelow<CreaturePicker>()->Picked.Raise(owned.front());
  _world->Step(10, 0.05f);
  LeavePicture("TowerTeam");
  std::vector<std::string> team;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::OnStartPveTeamSelectControllerEvent,
                [&team](const auto& chosen) { team = chosen; });
  TapOnPopup("_startButton");
  EXPECT_EQ(team, std::vector<std::string>{owned.front()->CreatureDataId});
}

}  // namespace
}  // namespace Zal
