// A developer moves to another town, forces a creature there, and catches it.
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/settings/gps_less_data.h"
#include "devtools/framework/record_options.h"
#include "events/drone_events.h"
#include "features/raids/lobby/lobby_controller.h"
#include "map/drone/drone_answers.h"
#include "map/drone/drone_game_controller_iot.h"
#include "map/drone/isle_hunt_result.h"
#include "map/world/spawns/dino_point_controller.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/developer_fixture.h"
#include "tests/journeys/fixtures/drone_flight.h"
#include "tests/journeys/fixtures/map_fixture.h"

namespace Zal {
namespace {

class MapMenusJourney : public DeveloperSteps<MapFixture> {
 protected:
  void ChooseFirst(const std::string& label) {
    TapAnywhere(Menu().FindRow(label)->ActionButton(0));
    _world->Step(2, 0.05f);
    Press(Menu().Row(1).Entry().Actions.front().Label);
  }
  Engine::Ref<DinoPointController> Forced() {
    for (const auto& point : _world->FindAll<DinoPointController>())
      if (point->LocationInfo()->IsForced && point->Model()) return point;
    return nullptr;
  }

  const DeveloperMode _developer;
};

TEST_F(MapMenusJourney, ACreatureIsForcedInAnotherTownAndCaught) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 8});
  const OrvLatLng start = Player();
  OpenMenus();
  Press("Radar");
  LeavePicture("RadarMenu");
  Ptr<GpsLessLocationData> town;
  for (const auto& [_, location] : DataManager::Instance().GetAllValidGpsLessLocations())
    if (GeolocUtils::DistanceInMeter(start, {location->GetLatitude(), location->GetLongitude()}) > 100'000)
      town = location;
  ASSERT_TRUE(town);
  Choose("Teleport to", "GPL-" + town->DevName);
  ASSERT_TRUE(RunUntil([] { return !ResidentRadarService::Instance().IsMapComplete(); }));
  ASSERT_TRUE(RunUntil([] { return ResidentRadarService::Instance().IsMapComplete(); }));
  const OrvLatLng there{town->GetLatitude(), town->GetLongitude()};
  EXPECT_LT(GeolocUtils::DistanceInMeter(Player(), there), 5);
  EXPECT_LT(GeolocUtils::DistanceInMeter(_walk->Place(), there), 5) << "the device itself has moved";

  const std::string species = CreatureOptions(CreatureDisplayCondition::EnabledInGeo).front().Text;
  Choose("Force creature", species);
  CloseMenus();
  ASSERT_TRUE(RunUntil([this] { return bool(Forced()); }));
  _world->Step(20, 0.05f);
  LeavePicture("ForcedCreature");
  EXPECT_EQ(Forced()->DinoStaticData()->DevName, species);
  TapOnMap(Forced()->Model()->Owner());
  ASSERT_TRUE(
      RunUntil([] { return PopupManager::Instance().IsPopupOpen(RadarDinoController::FOCUS_POPUP); }));
  _world->Step(10, 0.05f);
  LeavePicture("ForcedCreatureFocus");
  const std::string place = Forced()->GetPlaceId();
  Forced()->OnDinoClicked(100);
  ASSERT_TRUE(RunUntilState(GameState::Drone));
  ASSERT_TRUE(RunUntil([this] { return DroneFlight::HasBegun(*_world); }));
  const std::string& verdict = _world->Get<LastDroneStart>().Answer;
  EXPECT_TRUE(RunUntil([&verdict] { return verdict == "VALID_DRONE"; })) << verdict;
  OpenMenu(DebugMenuId::Drone);
  LeavePicture("DroneMenu");
  Press("10");
  CloseMenus();
  bool isOver = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::UpdateDroneScore, [&isOver](DroneScore) { isOver = true; });
  for (int shots = 0; !isOver && shots < 40; shots++) {
    DroneFlight::Aim(*_world);
    DroneFlight::Shoot(*_world);
    _world->Step(28, 0.03f);
  }
  EXPECT_TRUE(RunUntil([&place] {
    EventDelegate::OnRewardAction();
    return PlayerSave::Instance().CollectedSpawnPoint.contains(place) && IsAt(GameState::MainMenu);
  }));
  ASSERT_TRUE(TapThroughRewards());
}

TEST_F(MapMenusJourney, WithoutGpsTheMapLiesWhereADeveloperWants) {
  OpenMap();
  const auto towns = DataManager::Instance().GetAllValidGpsLessLocations();
  const auto isFar = [](const auto& town) {
    return GeolocUtils::DistanceInMeter(Player(), {town.second->GetLatitude(), town.second->GetLongitude()}) >
           100'000;
  };
  const auto town = std::ranges::find_if(towns, isFar);
  ASSERT_NE(town, towns.end());
  OpenMenu(DebugMenuId::GpsLess);
  Choose("Go to", town->second->DevName);
  ASSERT_TRUE(RunUntil([&] { return ResidentRadarService::Instance().IsMapComplete() && !isFar(*town); }));
  LeavePicture("GpsLessTown");
  EXPECT_TRUE(
      RunUntil([&] { return PlayerSave::Instance().PlayerStatus->GpsLessLocationGuid == town->first; }));
  OpenMap(Engine::PermissionStatus::DeniedForGood);
  EXPECT_FALSE(isFar(*town)) << "the server knows";
}

TEST_F(MapMenusJourney, WhatLivesOnTheMapIsSeenAndChanged) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 8});
  OpenMenu(DebugMenuId::Radar);
  for (const char* overlay : {"Spawn points", "Odds", "Debug Circle Ruler"}) Turn(overlay);
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<DinoPointController>()); }));
  ChooseFirst("Edit");
  Choose("Creature", "Anvilmaw");
  LeavePicture("SpawnPointEditor");
  CloseMenus();
  ASSERT_TRUE(RunUntil([this] { return bool(Forced()); }));
  EXPECT_EQ(Forced()->DinoStaticData()->DevName, "Anvilmaw");
  _world->Step(30, 0.05f);
  LeavePicture("MapOverlays");
  OpenMenu(DebugMenuId::Radar);
  Choose("Raid", "Anvilmaw Boss");
  Choose("Time of day", "Night");
  CloseMenus();
  ASSERT_TRUE(RunUntil([] { return !ResidentRadarService::Instance().IsMapComplete(); }));
  ASSERT_TRUE(RunUntil([] { return ResidentRadarService::Instance().IsMapComplete(); }));
  _world->Step(30, 0.05f);
  LeavePicture("ForcedNight");
  EXPECT_TRUE(RunUntil([this] {
    const auto isRaid = [](const auto& point) { return point->GetRaidData() && point->IsDinoChosen(); };
    const auto points = _world->FindAll<DinoPointController>();
    const auto raid = std::ranges::find_if(points, isRaid);
    return raid != points.end() && (*raid)->DinoStaticData()->DevName == "Anvilmaw Boss";
  }));
}

TEST_F(MapMenusJourney, ALobbyIsOpenedAndFilledAtOnce) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 12});
  OpenMenu(DebugMenuId::Raid);
  Press("Victories", "+1");
  ASSERT_TRUE(RunUntil([] { return Menu().FindRow("Victories")->Entry().Value == "1"; }));
  LeavePicture("RaidMenu");
  CloseMenus();
  OpenMenu(DebugMenuId::Lobby);
  ChooseFirst("Open a lobby for");
  const auto lobby = [this] {
    const auto open = _world->Find<LobbyController>();
    return open ? open->Lobby() : nullptr;
  };
  ASSERT_TRUE(RunUntil([&] { return bool(lobby()); }));
  _world->Step(20, 0.05f);
  OpenMenu(DebugMenuId::Lobby);
  LeavePicture("LobbyMenu");
  Press("Fill lobby");
  EXPECT_TRUE(RunUntil([&] { return lobby() && lobby()->IsLobbyFull(); }));
  _world->Step(20, 0.05f);
  LeavePicture("FilledLobby");
}

TEST_F(MapMenusJourney, AHuntOnATrialIsleIsWonAtOnce) {
  OpenMap();
  const auto launch = Engine::New<IsleDroneLaunch>();
  launch->Node = DataLink<IsleNodeData>("tidal_shelf_shallows").Get().As<DroneIsleNodeData>();
  launch->Species = launch->Node->CreatureData.Get();
  const auto hunt = PlayIsleDrone(launch);
  ASSERT_TRUE(RunUntil([this] { return DroneFlight::HasBegun(*_world); }));
  OpenMenu(DebugMenuId::Drone);
  Press("Win the hunt");
  _world->Step(40, 0.05f);
  LeavePicture("WonHunt");
  TapPart(_world->Find<IsleHuntResult>()->Owner(), "_continueButton");
  ASSERT_TRUE(RunUntil([&hunt] { return hunt.IsDone(); }));
  ASSERT_TRUE(hunt.Result());
  EXPECT_TRUE(hunt.Result()->AreObjectivesMet);
}

}  // namespace
}  // namespace Zal
