// A player on the map: he walks to a creature, catches its DNA with the drone, and opens supply drops.
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/drone_events.h"
#include "events/reward_events.h"
#include "events/session_events.h"
#include "features/growth_guide/growth_guide_manager.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/popups/popup_supply_drop_focus_view.h"
#include "map/popups/radar_dino_focus_view_popup.h"
#include "map/scents/pheromone_manager.h"
#include "map/world/location_manager.h"
#include "map/world/objects/sd_focus_controller.h"
#include "map/world/spawns/dino_point_controller.h"
#include "net/runtime/framework.h"
#include "net/runtime/network_time.h"
#include "session/login/login_manager.h"
#include "session/login/popup_network_error.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/states/current_state.h"
#include "session/time/network_timer.h"
#include "tests/journeys/fixtures/drone_flight.h"
#include "tests/journeys/fixtures/map_fixture.h"
#include "ui/popups/generic/popup_confirmation.h"

namespace Zal {
namespace {

class MapTest : public MapFixture {
 protected:
  static constexpr int32_t DARTS = 5;

  // The one next to the player that meets the condition.
  template <class T>
  Engine::Ref<T> Nearest(const std::function<bool(const T&)>& isWanted) const {
    Engine::Ref<T> nearest;
    float distance = 0;
    for (const Engine::Ref<T>& thing : _world->FindAll<T>()) {
      const float way =
          (thing->Owner().Position() - LocationManager::Instance().CurrentPlayerVectPosition()).Length();
      if (isWanted(*thing) && (!nearest || way < distance)) {
        nearest = thing;
        distance = way;
      }
    }
    return nearest;
  }
  Engine::Ref<RadarDinoController> NearestCreature() const {
    return Nearest<RadarDinoController>(
        [](const RadarDinoController& creature) { return !creature.DinoPoint()->GetRaidData(); });
  }
  Engine::Ref<DinoPointController> PointAt(const std::string& placeId) const {
    return Nearest<DinoPointController>(
        [&placeId](const DinoPointController& point) { return point.GetPlaceId() == placeId; });
  }
  // So that no large creature stands in front of what is to be tapped.
  void HuntAllAround(const Engine::SceneObject& thing) {
    for (const auto& point : _world->FindAll<DinoPointController>()) {
      if ((point->Owner().Position() - thing.Position()).Length() > 60 || !point->IsDinoChosen()) continue;
      PlayerSave::Instance().CollectedSpawnPoint[point->GetPlaceId()] =
          int32_t(point->GetNextSpawnCycleTime());
      point->SetIsDinoCollected();
    }
    _world->Step(40, 0.05f);
  }
  Engine::Button& ButtonOf(std::string_view popup, std::string_view name) const {
    return *Orvex::FindObject(*PopupManager::Instance().GetPopupById(popup), name)->Get<Engine::Button>();
  }
  // From its middle to the right, as quickly as people do.
  void SwipeOver(const Engine::SceneObject& thing) {
    const Engine::Vector3 seen =
        Engine::Camera::Main(*_world)->WorldToView(thing.ToWorld(thing.Get<Engine::Collider>()->Centre));
    const Engine::Vector2 screen = Engine::InterfaceSystem::Of(*_world).ScreenSize;
    const Engine::Vector2 from(seen.X * screen.X, seen.Y * screen.Y);
    Engine::Drag(from, from + Engine::Vector2(400, 0), 12);
  }
  void SeeRewards(const std::string& picture) {
    ASSERT_TRUE(Engine::RepeatUntil([] { return RewardCollectController::Instance().IsCollecting(); },
                                    [this] { _world->Step(0.03f); }));
    _world->Step(20, 0.05f);
    LeavePicture(picture);
    ASSERT_TRUE(RunUntil([] {
      EventDelegate::OnRewardAction();
      return !RewardCollectController::Instance().IsCollecting();
    }));
    _world->Step(20, 0.05f);
  }
  // The server's clock goes on, and with it what the client knows of it.
  void Pass(Orvex::TimeSpan time) {
    Backend().Servers()->Advance(time);
    OrvexNet::NetworkTime& known =
        OrvexNet::Provider::Resolve<OrvexNet::NetworkTimeProvider>()->GetNetworkTime(
            OrvexNet::Backend::Sorvel1);
    known.Update(*known.Current() + time);
  }
  void FlyUntilCaught() {
    ASSERT_TRUE(RunUntilState(GameState::Drone));
    ASSERT_TRUE(RunUntil([this] { return DroneFlight::HasBegun(*_world); }));
    bool isOver = false;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::UpdateDroneScore, [&isOver](DroneScore) { isOver = true; });
    for (int shots = 0; shots < 60 && !isOver; shots++) {
      DroneFlight::Aim(*_world);
      DroneFlight::Shoot(*_world);
      _world->Step(28, 0.03f);
    }
    ASSERT_TRUE(isOver);
  }
};

TEST_F(MapTest, ThePlayerWalksThreeBlocksAndCatchesACreature) {
  OpenMap();
  _walk->SetKeys({0, 1});
  WalkFor(90);
  _walk->SetKeys({});
  ASSERT_TRUE(RunUntil([this] { return bool(NearestCreature()); }));
  _world->Step(20, 0.05f);
  LeavePicture("MapCreatures");
  const auto creature = NearestCreature();
  const std::string place = creature->LocationId();
  const int32_t dna = creature->DinoStaticData()->DnaResource()->TypeId;
  const auto has = [dna] { return ResourceManager::Instance().GetCurrencyAmount(dna); };
  const int64_t before = has();

  ASSERT_TRUE(WalkTo(creature->Owner(), [&creature] { return !creature || creature->GetDistance() < 40; }));
  ASSERT_TRUE(creature);
  TapOnMap(creature->Owner());
  ASSERT_TRUE(
      RunUntil([] { return PopupManager::Instance().IsPopupOpen(RadarDinoFocusViewPopup::POPUP_ID); }));
  _world->Step(30, 0.05f);
  LeavePicture("MapCreatureView");
  Engine::Tap(ButtonOf(RadarDinoFocusViewPopup::POPUP_ID, "_launchButton"));
  FlyUntilCaught();
  SeeRewards("MapDna");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const int64_t afterwards = has();
  EXPECT_GT(afterwards, before);
  const auto isEmpty = [this, &place] {
    const auto point = PointAt(place);
    return point && point->IsCollected() && !point->Model();
  };
  EXPECT_TRUE(RunUntil(isEmpty));
  _world->Step(20, 0.05f);
  LeavePicture("MapAfterwards");

  OpenMap();
  EXPECT_EQ(has(), afterwards) << "the server says the same";
  EXPECT_TRUE(RunUntil(isEmpty));
}

// Then his hunt takes the place of the next one there.
TEST_F(MapTest, ACreatureWhoseTimeIsOverWaitsForWhoLooksAtIt) {
  OpenMap(Engine::PermissionStatus::Allowed,
          Backend::Beginning{.Level = 12, .Fortune = Backend::Fortune::Rich});
  PheromoneManager::Instance().TryToActivatePheromone(
      DataManager::Instance().GetInventoryItemFromPheromoneGuid("rare_scent_effect"));
  Engine::Ref<RadarDinoController> creature;
  ASSERT_TRUE(RunUntil([&] {
    creature = Nearest<RadarDinoController>([](const RadarDinoController& seen) {
      return seen.DinoPoint()->LocationInfo()->Source == SpawnSource::Pheromone;
    });
    return bool(creature);
  }));
  const std::string place = creature->LocationId();
  creature->ForceFocus();
  ASSERT_NE(SeePopup(RadarDinoFocusViewPopup::POPUP_ID), "");
  _world->SetPaused(true);  // he looks at another window, and comes back to it
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  _world->SetPaused(false);
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsOnline(); }));
  const int64_t end = creature->DinoPoint()->GetNextSpawnCycleTime();
  Pass(Orvex::TimeSpan::FromSeconds(double(end + 20 - NetworkTimer::GetServerTime() / 1000)));
  _world->Step(20, 0.05f);
  ASSERT_TRUE(creature);
  TapOnPopup("_launchButton");
  FlyUntilCaught();
  SeeRewards("MapLateDna");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_TRUE(RunUntil([&] {
    const auto point = PointAt(place);
    return point && point->IsCollected();
  }));
}

TEST_F(MapTest, WhoLooksElsewhereDuringAHuntIsBackOnTheMapAfterIt) {
  OpenMap();
  ASSERT_TRUE(RunUntil([this] { return bool(NearestCreature()); }));
  const auto creature = NearestCreature();
  ASSERT_TRUE(WalkTo(creature->Owner(), [&creature] { return !creature || creature->GetDistance() < 40; }));
  ASSERT_TRUE(creature);
  creature->ForceFocus();
  ASSERT_TRUE(
      RunUntil([] { return PopupManager::Instance().IsPopupOpen(RadarDinoFocusViewPopup::POPUP_ID); }));
  _world->Step(30, 0.05f);
  Engine::Tap(ButtonOf(RadarDinoFocusViewPopup::POPUP_ID, "_launchButton"));
  ASSERT_TRUE(RunUntilState(GameState::Drone));
  ASSERT_TRUE(RunUntil([this] { return DroneFlight::HasBegun(*_world); }));
  _world->SetPaused(true);
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  _world->SetPaused(false);
  _world->Step(20, 0.05f);
  LeavePicture("HuntGoesOn");
  TapPart(_world->Find<DroneUiController>()->Owner(), "_backButton");
  ASSERT_TRUE(RunUntil([] {
    if (PopupManager::Instance().IsPopupOpen(PopupNetworkError::POPUP_ID))
      Engine::Tap(*PopupManager::Instance().GetLastPopupOpened()->GetBelow<Engine::Button>());
    return IsAt(GameState::MainMenu) && LoginManager::Instance().IsConnected() &&
           !LoadingScreenManager::Instance().IsLoadingScreenActive() &&
           ResidentRadarService::Instance().IsMapComplete();
  }));
  _world->Step(40, 0.05f);
  LeavePicture("MapAfterLostHunt");
  EXPECT_TRUE(RunUntil([this] { return bool(NearestCreature()); }));
}

TEST_F(MapTest, ADoubleTapOnAPopupOpensNoCreatureBehindIt) {
  OpenMap();
  ASSERT_TRUE(RunUntil([this] { return bool(NearestCreature()); }));
  const Engine::Vector2 place = PlaceOnMap(NearestCreature()->Owner());
  PopupConfirmation::Ask({.Title = "Leaving already?"});
  _world->Step(40, 0.05f);
  Engine::RectTransform& button = Engine::RectOf(ButtonOf(PopupConfirmation::POPUP_ID, "_denyButton"));
  button.SetAnchoredPosition(button.AnchoredPosition() + place - button.WorldRectangle().Centre());
  _world->Step();
  const auto isOpen = [] { return PopupManager::Instance().IsPopupOpen(); };
  Engine::Tap(place);
  _world->Step(4, 0.05f);
  ASSERT_FALSE(isOpen());
  Engine::Tap(place);
  _world->Step(10, 0.05f);
  EXPECT_FALSE(isOpen());
  Engine::Tap(place);
  EXPECT_TRUE(RunUntil(isOpen)) << "now he means the creature";
}

TEST_F(MapTest, ASupplyDropPaysOnceAndThenWaits) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<SDController>()); }));
  const auto drop = Nearest<SDController>([](const SDController& found) { return found.EventId().empty(); });
  ASSERT_TRUE(WalkTo(drop->Owner(), [&drop] { return !drop || drop->IsInRange(); }));
  ASSERT_TRUE(drop);
  HuntAllAround(drop->Owner());
  const auto open = [&](const std::string& picture) {
    TapOnMap(drop->Owner());
    ASSERT_TRUE(
        RunUntil([] { return PopupManager::Instance().IsPopupOpen(PopupSupplyDropFocusView::POPUP_ID); }));
    _world->Step(30, 0.05f);
    LeavePicture(picture);
  };
  const auto darts = [] { return ResourceManager::Instance().GetCurrencyAmount(DARTS); };
  const int64_t before = darts();
  LeavePicture("MapSupplyDrop");
  open("MapSupplyDropView");
  SwipeOver(_world->Find<SDFocusController>()->Owner());
  SeeRewards("MapSupplies");
  EXPECT_GT(darts(), before);
  EXPECT_FALSE(drop->IsReady());
  EXPECT_TRUE(RunUntil([] {
    const auto& day = GrowthGuideManager::TrackSave()->GrowthGuideDaySaves.At("guide_day_1");
    return day.GrowthGuideMissionProgresses.At("guide_supply_drops").Progress.Get<int64_t>("rqam") == 1;
  })) << "the growth guide counts it";
  // Some drops can be opened once more after an advertisement.
  if (PopupManager::Instance().IsPopupOpen(PopupSupplyDropFocusView::POPUP_ID)) TapOnPopup("_closeButton");
  ASSERT_TRUE(RunUntil([] { return !PopupManager::Instance().IsPopupOpen(); }));

  open("MapSupplyDropWaits");
  EXPECT_FALSE(ButtonOf(PopupSupplyDropFocusView::POPUP_ID, "_packageButton").Owner().IsActive());
  Engine::Tap(ButtonOf(PopupSupplyDropFocusView::POPUP_ID, "_closeButton"));
  ASSERT_TRUE(RunUntil([] { return !PopupManager::Instance().IsPopupOpen(); }));
}

}  // namespace
}  // namespace Zal
