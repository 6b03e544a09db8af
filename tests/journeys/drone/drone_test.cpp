// A player sends his drone after a creature, hits it with darts, and has its DNA afterwards. A game without the map: the
// launch is what the map would give.
#include "base/values/seeded_random.h"
#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/map/drone_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/map/cell_prominence.h"
#include "data/records/map/radar_setting.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/device/device.h"
#include "events/drone_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/reward_collect_view.h"
#include "map/drone/drone_records.h"
#include "map/drone/drone_session.h"
#include "map/geo/geoloc_utils.h"
#include "map/geo/spawn_cycle.h"
#include "map/town/town_fixture.h"
#include "net/protocol/disconnection.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/connectivity_controller.h"
#include "session/login/login_manager.h"
#include "session/login/popup_network_error.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/drone_flight.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {
namespace {

class DroneTest : public GameFixture {
 protected:
  static constexpr const char* SPECIES = "mossback";

  void BeginAtLevel(int32_t level) {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = level});
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
    _world->Step(20, 0.05f);
  }
  // Where the creature stays the longest: no slow machine meets the next one there. And no hunt was before, which may have
  // left nobody.
  TownPlace LastingPlace() const {
    const auto cells = DataManager::Instance().Data.RadarSettings.Get()->CellProminenceData.Get();
    SpawnLocationInfo spawn;
    spawn.SpawnLife = cells->ShortRangeSpawnData->GetSpawnPeriodDuration();
    auto places = PlacesOfType("park");
    std::erase_if(places, [this](const TownPlace& place) { return _former.contains(place.Id); });
    return std::ranges::max(places, {}, [&](const TownPlace& place) {
      spawn.NumericId = GeolocUtils::PointId(place.Where.Lat, place.Where.Lng);
      spawn.CreationTime =
          Orvex::SeededRandom(GeolocUtils::LongIdToInt(spawn.NumericId)).Next(0, spawn.SpawnLife);
      return SpawnCycle::At(_world->Clock.UnixMilliseconds() / 1000, spawn).End;
    });
  }
  static Engine::Ptr<CreatureStaticData> Species(const char* species = SPECIES) {
    return DataManager::Instance().Data.CreatureStaticData.Find(species);
  }
  static int64_t Dna() {
    return ResourceManager::Instance().GetCurrencyAmount(Species()->DnaResource()->TypeId);
  }
  static int64_t Darts() { return ResourceManager::Instance().GetCurrencyAmount(5); }

  void Launch(const std::string& event = "", const char* species = SPECIES) {
    _place = LastingPlace();
    _former.insert(_place.Id);
    const auto launch = Engine::New<DroneLaunch>();
    launch->Species = Species(species);
    launch->Spawn->DinoGuid = species;
    launch->Spawn->LocationId = _place.Id;
    launch->Spawn->OriginalEntry = {
        .Id = _place.Id, .Latitude = _place.Where.Lat, .Longitude = _place.Where.Lng};
    launch->Spawn->CurrentSpawnType = "park";
    launch->EventTrackingId = event;
    launch->DistanceState = Distance::LongRange;
    launch->NextSpawnCycleTime = int32_t(_world->Clock.UnixMilliseconds() / 1000) + Orvex::SECONDS_PER_HOUR;
    _session = PlayDrone(launch);
    ASSERT_TRUE(RunUntilState(GameState::Drone));
    ASSERT_TRUE(RunUntil([this] { return DroneFlight::HasBegun(*_world); }));
    _world->Step(10, 0.03f);
  }
  void Shoot(const std::string& picture = "") {
    DroneFlight::Aim(*_world);
    if (!picture.empty()) LeavePicture(picture);
    DroneFlight::Shoot(*_world);
  }

  std::optional<Engine::Task<>> _session;
  TownPlace _place;  // of the last hunt
  std::set<std::string> _former;
};

TEST_F(DroneTest, DartsBringDnaOnceAndThePlaceIsEmptyAfterwards) {
  BeginAtLevel(5);
  const int64_t dnaBefore = Dna(), dartsBefore = Darts();
  ASSERT_GT(dartsBefore, 0) << "new players have darts";
  Launch();
  LeavePicture("DroneStart");
  int shots = 0;  // the battery may end while he aims
  bool isOver = false;
  Engine::Ptr<DroneEndEventParameters> record;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::DroneEndEvent, [&record](const auto& ended) { record = ended; });
  listeners.Add(EventDelegate::FirstShot, [&shots] { shots++; });
  listeners.Add(EventDelegate::UpdateDroneScore, [&isOver](DroneScore) { isOver = true; });
  for (int i = 1; i <= 40 && !isOver; i++) {
    Shoot(i == 3 ? "DroneAim" : "");
    if (i == 3) _world->Step(2, 0.03f), LeavePicture("DroneDart");
    _world->Step(8, 0.03f);
    if (i == 3) LeavePicture("DroneHit");
    _world->Step(20, 0.03f);
  }
  ASSERT_TRUE(isOver);
  _world->Step(15, 0.03f);
  LeavePicture("DroneResult");
  ASSERT_TRUE(Engine::RepeatUntil([this] { return bool(_world->Find<RewardCollectView>()); },
                                  [this] { _world->Step(0.03f); }))
      << "the main menu shows the DNA";
  _world->Step(10, 0.05f);
  LeavePicture("DroneReward");
  ASSERT_TRUE(RunUntil([this] {
    EventDelegate::OnRewardAction();
    return _session->IsDone();
  }));
  const int64_t dna = Dna(), darts = Darts();
  EXPECT_GT(dna, dnaBefore);
  EXPECT_EQ(record->DnaCollected, dna - dnaBefore) << "what the server has granted";
  EXPECT_EQ(darts, dartsBefore - shots);
  EXPECT_TRUE(PlayerSave::Instance().CollectedSpawnPoint.contains(_place.Id));

  BeginAtLevel(5);
  EXPECT_EQ(Dna(), dna) << "the server says the same";
  EXPECT_EQ(Darts(), darts);
  EXPECT_TRUE(PlayerSave::Instance().CollectedSpawnPoint.contains(_place.Id));
}

TEST_F(DroneTest, WhoClosesTheGameDuringAHuntHasWhatHeHadWon) {
  BeginAtLevel(5);
  const int64_t before = Dna();
  Launch();
  int64_t won = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::TargetHitEvent, [&won](float) { won++; });
  for (int shots = 0; shots < 10 && won == 0; shots++) {
    Shoot();
    _world->Step(40, 0.03f);
  }
  ASSERT_GT(won, 0);
  listeners.Clear();
  BeginAtLevel(5);
  EXPECT_TRUE(TapThroughRewards());
  EXPECT_GT(Dna(), before);
  EXPECT_TRUE(PlayerSave::Instance().CollectedSpawnPoint.contains(_place.Id)) << "it isn't there any more";
}

TEST_F(DroneTest, NobodyFliesWhereTheServerLetsHimNot) {
  BeginAtLevel(5);
  const auto launch = Engine::New<DroneLaunch>();
  launch->Species = Species();
  launch->Spawn->DinoGuid = SPECIES;
  launch->Spawn->LocationId = "nowhere";
  bool isTold = false, looksAgain = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ShowErrorToaster, [&isTold](const std::string&) { isTold = true; });
  launch->WhenCollected = [&looksAgain] { looksAgain = true; };
  const auto session = PlayDrone(launch);
  ASSERT_TRUE(RunUntil([&session] { return session.IsDone(); }));
  EXPECT_TRUE(isTold && looksAgain);
  EXPECT_TRUE(IsAt(GameState::MainMenu));
}

TEST_F(DroneTest, CreaturesThatLeaveTheViewAreFoundAgainAndThoseThatFlyCanBeHit) {
  for (const char* const species : {SPECIES, "zephyrill"}) {
    BeginAtLevel(5);
    Launch("", species);
    bool isLost = false, isFound = false, isHit = false;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::DroneIsOutOfBound, [&isLost] { isLost = true; });
    listeners.Add(EventDelegate::DroneCanSeeDino, [&isFound] { isFound = true; });
    listeners.Add(EventDelegate::TargetHitEvent, [&isHit](float) { isHit = true; });
    // Nobody steers after it. Some run straight ahead, and would stay in view.
    _world->Find<DroneDinoController>()->Owner().LocalPosition.X += 15;
    for (int i = 0; i < 300 && !isFound; i++) _world->Step(0.03f);
    EXPECT_TRUE(isLost && isFound) << species;
    // Some darts hit its body.
    for (int shots = 0; shots < 10 && !isHit; shots++) {
      Shoot();
      for (int i = 0; i < 60 && !isHit; i++) _world->Step(0.03f);
    }
    EXPECT_TRUE(isHit) << species;
  }
}

TEST_F(DroneTest, WhoLeavesWithoutDnaIsBackOnTheMap) {
  BeginAtLevel(5);
  const int64_t darts = Darts();
  Launch("an event that is over");
  auto& location = _world->Get<Engine::Device>().Location;
  location.Start(1, 1);
  location.SetPosition({.Latitude = 12.5f, .Longitude = -3.25f});  // he walks on
  Engine::Ptr<DroneEndEventParameters> record;
  EventDelegate::DroneEndEvent.Add([&record](const auto& ended) { record = ended; });
  Engine::Tap(*_world->Find<DroneUiController>()->Owner().FindChild("_backButton")->Get<Engine::Button>());
  ASSERT_TRUE(RunUntil([this] { return _session->IsDone(); }));
  ASSERT_TRUE(record);
  EXPECT_EQ(record->DroneType, "regular");
  EXPECT_EQ(record->DistanceState, Distance::LongRange);
  EXPECT_EQ(std::pair(record->PlayerEndLat, record->PlayerEndLong), std::pair(12.5, -3.25));
  EXPECT_TRUE(IsAt(GameState::MainMenu));
  EXPECT_EQ(Darts(), darts);
  EXPECT_FALSE(PlayerSave::Instance().CollectedSpawnPoint.contains(_place.Id));
}

TEST_F(DroneTest, ASessionThatIsLostInFlightComesBackAfterIt) {
  const auto isConnected = [] { return LoginManager::Instance().IsConnected(); };
  const std::pair<const char*, std::function<void()>> losses[] = {
      {"he turns away",
       [&] {
         _world->SetPaused(true);
         ASSERT_TRUE(RunUntil(std::not_fn(isConnected)));
         _world->SetPaused(false);
       }},
      {"the line is broken for long",
       [&] {
         Backend().Switch(LocalBackend::State::Stopped);
         ASSERT_TRUE(RunUntil(std::not_fn(isConnected)));
         _world->Step(2, 20.0f);
         Backend().Switch(LocalBackend::State::Live);
       }},
      {"another device takes over", [] {
         OrvexNetWrapper::GetService<OrvexNet::IGameServer>()->Disconnect(
             std::make_exception_ptr(OrvexNet::DisconnectionBumpException()));
       }}};
  for (const auto& [name, lose] : losses) {
    SCOPED_TRACE(name);
    BeginAtLevel(5);
    Launch();
    lose();
    _world->Step(3, 1.0f);
    EXPECT_FALSE(PopupManager::Instance().IsPopupOpen()) << "nothing disturbs the hunt";
    EXPECT_FALSE(_world->Find<ConnectivityController>()->Owner().FindChild("_wheel")->IsActive());
    EventDelegate::OnResultAnimationCompleted();
    const auto isTold = [] { return PopupManager::Instance().IsPopupOpen(PopupNetworkError::POPUP_ID); };
    ASSERT_TRUE(RunUntil([&] { return _session->IsDone() || isTold(); }));
    if (isTold()) TapPopup();
    EXPECT_TRUE(RunUntil([this] { return _session->IsDone(); }));
    EXPECT_TRUE(RunUntilState(GameState::MainMenu));
    EXPECT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
  }
}

TEST_F(DroneTest, AfterAReportThatFailsThePlayerIsBackOnTheMap) {
  BeginAtLevel(5);
  const int64_t dna = Dna();
  Launch();
  const auto forgotten = Ask(DroneExited_Request());
  ASSERT_TRUE(RunUntil([&forgotten] { return forgotten.IsDone(); }));
  EventDelegate::OnResultAnimationCompleted();
  ASSERT_TRUE(RunUntil([this] { return _session->IsDone(); }));
  EXPECT_TRUE(IsAt(GameState::MainMenu));
  EXPECT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
  EXPECT_EQ(Dna(), dna);
}

}  // namespace
}  // namespace Zal
