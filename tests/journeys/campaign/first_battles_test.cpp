// The first battles of a new player, from the page or the place where they begin to their result, and back.
#include "data/manager/data_manager.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "map/popups/popup_pve_focus.h"
#include "map/world/spawns/map_object_factory.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/campaign_fixture.h"
#include "tests/journeys/fixtures/each_device.h"

namespace Zal {
namespace {

class FirstBattlesJourney : public CampaignFixture {
 protected:
  // The mascot may have a word before. Nothing comes between the player and his map: his first arena waits until he has
  // fought there.
  void LeaveFirstResult() {
    while (PopupManager::Instance().IsPopupOpen(PopupTutorialDialog::POPUP_ID)) {
      Engine::Tap(Engine::Vector2(540, 1300));
      _world->Step(10, 0.05f);
    }
    LeaveResult();
    // From a mission he comes back to the campaign's map.
    ASSERT_TRUE(RunUntil([] {
      const GameStateController& game = GameStateController::Instance();
      return game.IsInCurrentState(GameState::MainMenu) || game.IsInCurrentState(GameState::CampaignMap);
    }));
    _world->Step(200, 0.05f);
    EXPECT_FALSE(IsAt(GameState::ArenaInfo));
  }
};

TEST_F(FirstBattlesJourney, TheFirstMissionIsWonAndRemembered) {
  OpenMap();
  Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
  OpenCampaign();
  LeavePicture("FirstCampaign");
  TapMission(0);
  LeavePicture("FirstMission");
  TapOnPopup("_startButton");
  PickTeamAndStart("First");
  ASSERT_TRUE(FightToTheEnd("First"));
  EXPECT_TRUE(RunUntil(
      [] { return States().GetMissionState("mission_meadow_1") == CampaignEntityState::Completed; }));
  LeaveFirstResult();
  LeavePicture("AfterFirstMission");
}

class TowerOnEachDevice : public OnEachDevice<FirstBattlesJourney> {};
INSTANTIATE_TEST_SUITE_P(Devices, TowerOnEachDevice, EACH_DEVICE, &NameOfDevice);

TEST_P(TowerOnEachDevice, ATowerIsFoughtFromTheMap) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 2});
  Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
  LeavePicture("FirstMap");
  const OrvLatLng here = Player();
  const auto place =
      PlayableLocationWrapper::CreateForCurrentSystem("tower", here.Lat, here.Lng, 0, {"park"}, 1);
  Engine::Ref<Engine::SceneObject> tower;
  MapObjectFactory::CreateMapObject(DataManager::Instance().GetMapObjectConfig("map_tower_hatchlings"), "",
                                    place, RadarManager::Instance().MapObjectAnchor(), nullptr, "",
                                    [&tower](const auto& made) { tower = made; });
  ASSERT_TRUE(RunUntil([&tower] { return bool(tower); }));
  _world->Step(20, 0.1f);
  tower->Get<PvEMapObjectController>()->ForceFocus();
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(PvEFocusPopup::POPUP_ID); }));
  _world->Step(20, 0.05f);
  LeavePicture("FirstTower");
  TapOnPopup("_battleButton");
  PickTeamAndStart("Tower");
  FightToTheEnd("Tower");
  const auto& towers = PlayerSave::Instance().PVEChallengeProgressions;
  EXPECT_EQ(
      std::ranges::count_if(
          towers, [](const auto& one) { return one.second->WinCounter + one.second->LossCounter == 1; }),
      1);
  LeaveFirstResult();
  LeavePicture("TowerAfterwards");
}

}  // namespace
}  // namespace Zal
