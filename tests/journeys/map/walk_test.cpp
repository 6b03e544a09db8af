// A player walks through the town, with GPS and without.
#include "commands/session/kill_switch.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "engine/interface/touches.h"
#include "events/map_events.h"
#include "events/start_up_events.h"
#include "features/narrative/popup_campaign_dialog.h"
#include "fx/interface/gps_accuracy_banner.h"
#include "map/world/forced_map.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/location_manager.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/places/playable_location_manager.h"
#include "map/world/render/map_scene_manager.h"
#include "map/world/render/zoom_controller.h"
#include "map/world/spawns/dino_point_controller.h"
#include "map/world/spawns/raid_schedule_manager.h"
#include "net/webservices/status.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "tests/journeys/fixtures/map_fixture.h"
#include "ui/popups/generic/popup_confirmation.h"

namespace Zal {
namespace {

using WalkTest = MapFixture;

TEST_F(WalkTest, TheMapFollowsThePlayer) {
  OpenMap(Engine::PermissionStatus::Allowed);
  LeavePicture("Map");
  const OrvLatLng start = Player();
  EXPECT_LT(GeolocUtils::DistanceInMeter(start, _walk->Place()), 5);
  _walk->SetKeys({0, 1});
  WalkFor(60);
  LeavePicture("MapAfterwards");
  EXPECT_NEAR(GeolocUtils::DistanceInMeter(start, Player()), 200, 12);
  EXPECT_LT(GeolocUtils::DistanceInMeter(_walk->Place(), Player()), 5);
  const LocationManager& locations = LocationManager::Instance();
  EXPECT_LT((locations.CurrentMapPostion() - locations.CurrentPlayerVectPosition()).Length(), 100)
      << "the town was drawn on the way";

  const OrvLatLng end = _walk->Place();
  OpenMap(Engine::PermissionStatus::Allowed);
  EXPECT_LT(GeolocUtils::DistanceInMeter(end, Player()), 5) << "he goes on where he stopped";
}

TEST_F(WalkTest, TwoFingersAndTheWheelBringTheMapNearer) {
  OpenMap();
  const auto height = [this] { return _world->Find<ZoomController>()->Owner().LocalPosition.Y; };
  float before = height();
  auto& input = Engine::InterfaceInput::Of(*_world);
  input.MoveTo({540, 1100});
  input.Scroll({0, 1});
  EXPECT_LT(height(), before);

  const auto species = PlayerSave::Instance().OwnedCreatures().front()->Data;
  GameStateController::GoToCharacterSheet(species, CharacterSheetUtil::GetSceneNameByCreature(*species));
  ASSERT_TRUE(RunUntilState(GameState::CharacterSheet));
  _world->Step(40, 0.05f);
  auto& touches = Engine::Touches::Of(*_world);
  EXPECT_TRUE(touches.AllowsMany) << "that page, too";
  Engine::PressBackButton();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  before = height();
  for (const int finger : {0, 1}) touches.Begin(finger, {500.0f + 100.0f * float(finger), 1100});
  _world->Step(2, 0.02f);
  touches.Move(1, {900, 1100});
  _world->Step(2, 0.02f);
  EXPECT_LT(height(), before);
}

TEST_F(WalkTest, WhoHasFlownFindsTheNightAndTheMetresOfWhereHeIs) {
  OpenMap(Engine::PermissionStatus::Allowed);
  const auto isMoment = [](DayMoment moment) { return RunningGame::Current().CurrentDayMoment() == moment; };
  EXPECT_TRUE(isMoment(DayMoment::Day));
  constexpr OrvLatLng SYDNEY{-33.8688, 151.2093};
  _walk->Appear(SYDNEY);
  WalkFor(2);
  ASSERT_TRUE(RunUntil([&] { return isMoment(DayMoment::Night) && RadarManager::IsValid(); }));
  const MapServiceWrapperBase& map = RadarManager::Instance().MapService();
  const auto from = [&map](double north) { return map.FromLatLngToVector3(SYDNEY.Lat + north, SYDNEY.Lng); };
  EXPECT_NEAR((from(0.001) - from(0)).Length(), 111, 2);
}

// Far in the north, the sun doesn't rise for weeks.
TEST_F(WalkTest, ANewDayHasItsOwnBossesAlsoWithoutADawn) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 12});
  _walk->Appear({69.65, 18.96});
  WalkFor(2);
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 12});
  ASSERT_GT(LocationManager::Instance().Origin().Lat, 69);
  const auto areOfToday = [this] {
    const RaidDailyData* const today = RaidScheduleManager::Instance().GetTodayRaidData();
    size_t bosses = 0;
    for (const auto& point : _world->FindAll<DinoPointController>()) {
      const auto isIts = [&point](const auto& raid) { return raid.Get() == point->GetRaidData(); };
      if (!point->GetRaidData()) continue;
      if (std::ranges::none_of(today->RaidList, isIts)) return false;
      bosses++;
    }
    return bosses > 0;
  };
  ASSERT_TRUE(RunUntil(areOfToday));
  ForcedMap::Instance().Ahead = Orvex::TimeSpan::FromHours(14);
  EXPECT_TRUE(RunUntil(areOfToday));
}

TEST_F(WalkTest, ThePlayerGoesWhereHeClicked) {
  OpenMap();
  const Engine::Vector2 screen = Engine::InterfaceSystem::Of(*_world).ScreenSize;
  for (const Engine::Vector2 point : {Engine::Vector2(0.3f, 0.45f), Engine::Vector2(0.7f, 0.2f)}) {
    const Engine::Ray ray = Engine::Camera::Main(*_world)->ViewRay(point);
    const Engine::Vector3 ground = ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y);
    // The town may be drawn around another middle on the way.
    const OrvLatLng clicked = RadarManager::Instance().MapService().FromVector3ToLatLng(ground);
    _walk->GoTo(Engine::Vector2(point.X * screen.X, point.Y * screen.Y));
    WalkFor(80);
    EXPECT_LT(GeolocUtils::DistanceInMeter(clicked, Player()), 3);
  }
  PopupConfirmation::Ask({.Title = "Is this the map?"});
  _world->Step(20, 0.05f);
  const OrvLatLng before = _walk->Place();
  _walk->GoTo(screen * 0.5f);
  WalkFor(2);
  EXPECT_EQ(_walk->Place(), before) << "he has clicked on a popup";
}

TEST_F(WalkTest, ThePlayerIsToldWhileNobodyKnowsWhereHeIs) {
  OpenMap(Engine::PermissionStatus::Allowed);
  const auto isTold = [] { return GpsComponent::GpsAlertBanner->IsActive(); };
  EXPECT_FALSE(isTold());
  _world->Get<Engine::Device>().Location.IsEnabledByUser = false;
  WalkFor(2);
  LeavePicture("GpsAlert");
  EXPECT_TRUE(isTold());
  _world->Get<Engine::Device>().Location.IsEnabledByUser = true;
  WalkFor(2);
  EXPECT_FALSE(isTold());

  // Without the satellites, the device only guesses.
  const auto banner = _world->Find<ShowGpsAccuracyBannerListener>();
  const auto isWarned = [&banner] { return bool(banner->Owner().GetBelow<Engine::Text>()); };
  EXPECT_FALSE(isWarned());
  _world->Get<Engine::Device>().Location.Providers = {"network"};
  WalkFor(12);
  LeavePicture("GpsAccuracy");
  EXPECT_TRUE(isWarned());
}

TEST_F(WalkTest, ThePlacesAroundThePlayerAreKnown) {
  OpenMap(Engine::PermissionStatus::Allowed);
  const auto hasCellsOf = [this](int32_t level) {
    return RunUntil([level] {
      if (!PlayableLocationManager::IsValid()) return false;
      const auto& cells = PlayableLocationManager::Instance().GetRadarCells();
      return !cells.empty() && GeolocUtils::CellLevel(cells.begin()->first) == level;
    });
  };
  EXPECT_TRUE(hasCellsOf(13));

  // The usual source may be away: the other one has smaller cells.
  const auto status = OrvexNetWrapper::GetService<OrvexNet::StatusInfo>();
  const OrvexNet::StatusStruct usual = *status->Info();
  OrvexNet::StatusStruct disabled = usual;
  disabled.DisableServices = {"GEO-PLAYABLE"};
  status->Set(disabled);
  EXPECT_TRUE(hasCellsOf(15));
  status->Reset();
  EXPECT_FALSE(PlayableLocationProvider::UseMapbox()) << "nobody says that it is back";
  status->Set(usual);
  EXPECT_TRUE(hasCellsOf(13));

  // The server may also switch it off.
  const auto switches = Engine::New<GetKillSwitch_Response>();
  switches->Ok = switches->Config.MapboxPlayableLocations = true;
  EventDelegate::FireKillSwitchReceivedEvent(switches);
  ASSERT_FALSE(PlayableLocationProvider::UseMapbox());
  const auto asked = PlayableLocationProvider::RequestPlayableLocationsAround(Player());
  ASSERT_TRUE(RunUntil([&asked] { return asked.IsDone(); }));
  const std::optional<PlacesOfCells> places = asked.Result();
  ASSERT_TRUE(places);
  EXPECT_EQ(places->size(), 25u);
}

TEST_F(WalkTest, WithoutGpsTheMapLiesAtAPlaceThatTheServerKeeps) {
  OpenMap(Engine::PermissionStatus::DeniedForGood);
  EXPECT_FALSE(SeePopup(PopupCampaignDialog::POPUP_ID).empty());
  for (int dialogs = 0; dialogs < 5 && PopupManager::Instance().IsPopupOpen(); dialogs++) {
    _world->Step(5, 0.05f);
    LeavePicture("GpsLess" + std::to_string(dialogs));
    Engine::Tap(*Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_continueButton")
                     ->Get<Engine::Button>());
    _world->Step(5, 0.05f);
  }
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
  const auto isAnyInReach = [this]<class T>(std::type_identity<T>) {
    return std::ranges::any_of(_world->FindAll<T>(), [](const auto& thing) { return thing->IsInRange(); });
  };
  EXPECT_TRUE(RunUntil([&] { return isAnyInReach(std::type_identity<SDController>()); }));
  EXPECT_TRUE(RunUntil([&] { return isAnyInReach(std::type_identity<DinoPointController>()); }));
  const OrvLatLng start = Player();
  ASSERT_TRUE(RunUntil([] { return !PlayerSave::Instance().PlayerStatus->GpsLessLocationGuid.empty(); }));
  ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().PlayerStatus->GpsLessInfoPopupSeen; }));
  const OrvLatLng real = _walk->Place();
  _walk->GoTo(Engine::InterfaceSystem::Of(*_world).ScreenSize * 0.3f);
  WalkFor(10);
  EXPECT_EQ(_walk->Place(), real) << "what he sees is far away from him";
  _walk->SetKeys({0, 1});
  WalkFor(10);
  EXPECT_EQ(Player(), start) << "nobody knows where he walks";

  OpenMap(Engine::PermissionStatus::DeniedForGood);
  EXPECT_LT(GeolocUtils::DistanceInMeter(start, Player()), 1);
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupCampaignDialog::POPUP_ID));
  const auto button = Orvex::FindObject(_world->Find<MapSceneManager>()->Owner(), "_gpsLessButton");
  EXPECT_TRUE(button->IsActive());
  for (const char* name : {LocationPermissions::FINE, LocationPermissions::COARSE})
    _world->Get<Engine::Device>().Permissions.Set(name, Engine::PermissionStatus::Allowed);
  EventDelegate::ReloadMap();
  _world->Step(5, 0.05f);
  EXPECT_FALSE(button->IsActive()) << "he has switched it on";
}

// His settings can be opened at every page. They show him at once what has become of the map.
TEST_F(WalkTest, TheTownIsFullAgainWhenItsPlaceWasChangedFromAnotherPage) {
  OpenMap();
  const OrvLatLng before = Player();
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::ROSTER_INDEX));
  _world->Step(20, 0.05f);
  GpsLessManager::Instance().SetGpsLessModeOverride(true);
  ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::MAP_INDEX, "");
  EXPECT_TRUE(
      RunUntil([this] { return _world->Find<DinoPointController>() && _world->Find<SDController>(); }));
  EXPECT_GT(GeolocUtils::DistanceInMeter(before, Player()), 5);
}

TEST(TrackTest, IsWalkedInItsOwnTime) {
  Engine::World world;
  Engine::TemporaryFolder folder;
  folder.Write("track", "# in the park\n0 51.5 0\n10 51.501 0\n20 51.501 0.002\n");
  Walk walk(world);
  walk.Replay(folder.PathOf("track"));
  const auto expect = [&walk](double latitude, double longitude) {
    EXPECT_LT(GeolocUtils::DistanceInMeter(walk.Place(), {latitude, longitude}), 1);
  };
  expect(51.5, 0);
  walk.Step(5);
  expect(51.5005, 0);
  EXPECT_NEAR(world.Get<Engine::Device>().Location.LastFix().Latitude, 0, 1e-3) << "nobody has asked yet";
  world.Get<Engine::Device>().Location.Start(5, 5);
  EXPECT_NEAR(world.Get<Engine::Device>().Location.LastFix().Latitude, 51.5005, 1e-4);
  walk.Step(10);
  expect(51.501, 0.001);
  walk.Step(100);
  expect(51.501, 0.002);
  walk.SetKeys({0, 1});
  walk.Step(1);
  EXPECT_GT(GeolocUtils::DistanceInMeter(walk.Place(), {51.501, 0.002}), 1) << "he goes on by himself";

  for (const char* wrong : {"", "0 51.5\n", "0 95 0\n", "5 51 0\n5 52 0\n"}) {
    folder.Write("wrong", wrong);
    EXPECT_THROW(Walk(world).Replay(folder.PathOf("wrong")), Engine::ArgumentError) << wrong;
  }
}

}  // namespace
}  // namespace Zal
