#include "commands/framework/fake_session.h"
#include "commands/map/creature_tracker.h"
#include "commands/map/drone_messages.h"
#include "commands/map/drone_scores.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/isle_node_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/interface_input.h"
#include "engine/math/places.h"
#include "engine/rendering/mesh_renderer.h"
#include "events/debug_menu_events.h"
#include "events/drone_events.h"
#include "events/game_state_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/drone/drone_dino_controller.h"
#include "map/drone/drone_game_controller_iot.h"
#include "map/drone/drone_land.h"
#include "map/drone/drone_records.h"
#include "map/drone/drone_scene.h"
#include "map/drone/drone_session.h"
#include "map/drone/drone_ui_controller.h"
#include "map/drone/isle_drone_ui_controller.h"
#include "map/drone/map_creator_drone.h"
#include "map/drone/startled_birds.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {
namespace {

class DroneFlightTest : public GamePopupFixture {
 protected:
  DroneFlightTest() { _world.AddObject("Loading").Add<LoadingScreenManager>(); }

  void Launch(SpawnPlace place = {}, const std::string& species = "mossback") {
    _scene = _world.AddObject("Scene");
    _scene->Add<DroneScene>();
    _hud = Engine::Instantiate(Engine::Template<DroneUiController>()).Owner();
    const auto launch = Engine::New<DroneLaunch>();
    launch->Species = DataManager::Instance().Data.CreatureStaticData.Find(species);
    launch->Spawn->DinoGuid = species;
    launch->Spawn->OriginalEntry = place;
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(DroneLaunch::PARAMETER, launch);
    _world.Step();
    EventDelegate::OnDroneDoneLoading(parameters);
  }
  void LaunchOnIsle(const Engine::Ptr<DroneIsleNodeData>& node) {
    _world.AddObject("Scene").Add<IsleDroneScene>();
    Engine::Instantiate(Engine::Template<IsleDroneUiController>());
    const auto launch = Engine::New<IsleDroneLaunch>();
    launch->Species = DataManager::Instance().Data.CreatureStaticData.Find("mossback");
    launch->Node = node;
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(IsleDroneLaunch::PARAMETER, launch);
    _world.Step();
    EventDelegate::OnIotDroneDoneLoading(parameters);
  }
  static void Hold(SorvelResourceType resource, int64_t amount) {
    ResourceManager::Instance().SetCurrencies({{int64_t(resource), amount}});
  }
  void FireInto() {
    auto& finger = Engine::InterfaceInput::Of(_world);
    finger.Press({540, 900});
    _world.Step(20, 0.05f);
    finger.Release();
    _world.Step(0.02f);
  }
  // Flies until this is in the middle of the view.
  void FlyTo(Engine::Vector3 point) {
    const auto drone = _world.Find<DroneController>();
    const Engine::Ray sight = drone->Camera().ViewRay({0.5f, 0.5f});
    const float way = (point.Y - sight.Origin.Y) / sight.Direction.Y;
    drone->Owner().LocalPosition += point - sight.Origin - sight.Direction * way;
  }
  // How long the battery lasts, in seconds.
  int Fly(bool isMember) {
    Answer<&RunningGame::HasActiveSubscription>([isMember] { return isMember; });
    Launch();
    _world.Find<DroneDinoController>()->SetEnabled(false);  // or it would escape before
    bool isOver = false;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::batteryDepleted, [&isOver] { isOver = true; });
    EventDelegate::OnFirstShot();
    int seconds = 0;
    for (; !isOver && seconds < 300; seconds++) _world.Step(2, 0.5f);
    _world.Destroy(*_scene), _world.Destroy(*_hud);
    _world.Step();
    return seconds;
  }

  Engine::Ref<Engine::SceneObject> _scene, _hud;
};

TEST_F(DroneFlightTest, MembersFlyTwiceAsLong) {
  EXPECT_EQ(Fly(false), 60);
  EXPECT_EQ(Fly(true), 120);
}

TEST_F(DroneFlightTest, TheMapHearsOfEachCatchSinceThereAreOnlySoManyADay) {
  _world.AddObject("Rewards").Add<RewardCollectController>();
  const FakeSession session(_world);
  Launch();
  EventDelegate::OnResultAnimationCompleted();
  session.Server->Latest<DroneCompleted_Request>();
  const auto answer = Engine::New<DroneCompleted_Response>();
  answer->Result = CommandResults::OK;
  answer->Ok = true;
  session.Server->Answer(answer);
  _world.Step(10, 0.1f);
  session.Server->Latest<GetDinoRarityDailyCatch_Request>();
}

TEST_F(DroneFlightTest, HousesBowToTheCreatureAndBirdsFleeFromIt) {
  Launch({.Id = "home", .Latitude = 48.1, .Longitude = 11.5});
  const auto runner = _world.Find<DroneDinoController>();
  runner->SetEnabled(false);  // it stays where it is put
  std::vector<Engine::Ref<Engine::MeshRenderer>> houses;
  std::ranges::copy_if(
      _world.Find<MapCreatorDrone>()->Owner().GetAllBelow<Engine::MeshRenderer>(Engine::Search::All),
      std::back_inserter(houses), [](const auto& each) { return each->Owner().Name() == "Building"; });
  ASSERT_FALSE(houses.empty());
  const auto widest =
      *std::ranges::max_element(houses, {}, [](const auto& each) { return each->Mesh->Radius; });
  const Engine::Vector3 wall = *std::ranges::min_element(widest->Mesh->Vertices, {}, &Engine::Vector3::X);
  runner->Owner().SetPosition(widest->Owner().ToWorld(wall));
  _world.Step(60, 0.05f);
  EXPECT_LT(widest->Owner().LocalScale.Y, 0.1f) << "its middle is far away, but its wall isn't";
  const Engine::Vector3 creature = runner->Owner().Position();
  int flat = 0, upright = 0;
  for (const auto& house : houses) {
    Engine::Vector3 way = house->Owner().Position() - creature;
    way.Y = 0;
    if (way.Length() < 4) EXPECT_LT(house->Owner().LocalScale.Y, 0.1f) << "the creature can be seen";
    flat += !house->Owner().IsActive();
    upright += house->Owner().LocalScale.Y == 1;
  }
  EXPECT_GT(flat, 0);
  EXPECT_GT(upright, 100);

  const Engine::Ref<StartledBirds> birds = _world.Find<StartledBirds>();
  ASSERT_TRUE(birds);
  EventDelegate::OnPhaseCompleted();
  _world.Step(70, 0.1f);
  EXPECT_FALSE(birds);
}

TEST_F(DroneFlightTest, WhatHeHasWonFollowsTheWordThatNoDartsAreLeft) {
  Launch();
  auto& hud = *_hud->Get<DroneUiController>();
  hud.ShowFailure("IDS_DRONE_NO_DARTS");
  _world.Step(10, 0.1f);
  hud.ShowResult(40, 200, false);
  _world.Step(10, 0.1f);
  EnglishPictures::Save(_world, "DroneResultWithoutDarts");
  Engine::SceneObject& result = _hud->GetBelow<DroneResultPanel>()->Owner();
  const auto area = [&](const char* part) {
    return Engine::RectOf(*Orvex::FindObject(result, part)).WorldRectangle();
  };
  const Engine::Rectangle panel = area("Panel");
  for (const char* const part : {"_title", "_portrait", "_won"})
    EXPECT_TRUE(Orvex::FindObject(result, part)->IsActive() && panel.Contains(area(part).Centre())) << part;
}

TEST_F(DroneFlightTest, DirectHitsInARowAreCounted) {
  Launch();
  const auto said = [this] { return _hud->FindChild("_hitDetail")->Get<Engine::Text>()->GetText(); };
  EventDelegate::FireTargetHitEvent(0);
  EXPECT_EQ(said(), "Direct hit!");
  EventDelegate::FireTargetHitEvent(0);
  EXPECT_EQ(said(), "2 direct hits in a row!");
  EventDelegate::FireMissedHitEvent();
  EXPECT_EQ(said(), "The row is broken!");
  EventDelegate::FireTargetHitEvent(0);
  EXPECT_EQ(said(), "Direct hit!");
}

TEST_F(DroneFlightTest, NoDartBouncesOffTheCentre) {
  Status().Level = 5;
  Hold(SorvelResourceType::Dart, 9);
  Launch();
  const auto species = DataManager::Instance().Data.CreatureStaticData.Find("mossback");
  species->Rarity()->DroneData.Get()->ChanceOfSuccess = 0;
  const auto won = [this](float distanceFromCentre) {
    EventDelegate::FireTargetHitEvent(distanceFromCentre);
    return _hud->FindChild("_hit")->Get<Engine::Text>()->GetText();
  };
  EXPECT_EQ(won(10), "");
  EXPECT_NE(won(0), "");
}

TEST_F(DroneFlightTest, TheLastHitSaysHowMuchWasLeft) {
  Status().Level = 5;
  Launch();
  EventDelegate::OnDnaCapCheat(4);
  EventDelegate::FireTargetHitEvent(0);
  EXPECT_EQ(_hud->FindChild("_hit")->Get<Engine::Text>()->GetText(), "+4");
}

TEST_F(DroneFlightTest, ReportsOfAHuntOnAnIsleSayWhatThoseOfTheMapDo) {
  Hold(SorvelResourceType::Dart, 9);
  CreatureTrackerSave tracker;
  tracker.TrackerSlots = {{1, true, "mossback"}};
  PlayerSave::Instance().Set(tracker);
  Engine::Ptr<DroneEndEventParameters> record;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::DroneEndEvent, [&record](const auto& end) { record = end; });
  LaunchOnIsle(Engine::New<DroneIsleNodeData>());
  EventDelegate::OnIotDroneWinCheat(7, 1, 1, 1, 1);
  EventDelegate::OnResultAnimationCompleted();
  ASSERT_TRUE(record);
  EXPECT_EQ(record->DroneType, "regular");
  EXPECT_TRUE(record->IsTrackedCreature);
  EXPECT_EQ(record->CurrentScore, 7);
  EXPECT_EQ(std::ranges::count(record->DroneId, '_'), 2) << "account, start and operation";
}

TEST_F(DroneFlightTest, WhoWinsWithHisLastDartHearsOfNoFailure) {
  Status().Level = 5;
  LaunchOnIsle(DataLink<IsleNodeData>("tidal_shelf_shallows").Get().As<DroneIsleNodeData>());
  bool hasFailed = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::DartsDepletedEvent, [&hasFailed] { hasFailed = true; });
  EventDelegate::OnIotDroneWinCheat(39, 1, 1, 1, 1);
  EventDelegate::FireTargetHitEvent(0);
  EXPECT_FALSE(hasFailed);
}

TEST_F(DroneFlightTest, GoldenDartsBringTwiceTheDnaAndCommonOnesFollowThem) {
  Status().Level = 5;
  Hold(SorvelResourceType::Dart, 9);
  Hold(SorvelResourceType::PremiumDart, 1);
  Launch();
  _world.Find<DroneDinoController>()->SetEnabled(false);
  const auto drone = _world.Find<DroneController>();
  const auto hit = [&] {
    FireInto();
    EventDelegate::FireTargetHitEvent(0);
    const int dna = std::stoi(_hud->FindChild("_hit")->Get<Engine::Text>()->GetText().substr(1));
    _world.Step(60, 0.1f);  // until the dart has landed
    return dna;
  };
  const int common = hit();
  Engine::Tap(*_hud->FindChild("_dartSwitch")->Get<Engine::Button>());
  _world.Step();
  EXPECT_EQ(drone->ChosenKind(), DartKind::Premium);
  EXPECT_EQ(hit(), 2 * common);
  EXPECT_EQ(drone->ChosenKind(), DartKind::Common) << "there is no other golden one";
  EXPECT_FALSE(_hud->FindChild("_dartSwitch")->IsActive());
  EXPECT_EQ(_hud->FindChild("_dartCount")->Get<Engine::Text>()->GetText(), "<sprite=19> 8");
}

TEST_F(DroneFlightTest, AFingerThatComesBackAtOnceChargesTheNextDart) {
  Status().Level = 5;
  Hold(SorvelResourceType::Dart, 9);
  Launch();
  _world.Find<DroneDinoController>()->SetEnabled(false);
  Engine::Touches::Of(_world).AllowsMany = false;  // as in the game
  auto& finger = Engine::InterfaceInput::Of(_world);
  finger.Press({540, 900});
  _world.Step(20, 0.05f);
  finger.Release();
  FireInto();
  EXPECT_EQ(_world.Find<DroneController>()->GetDartsFired(), 2);
}

TEST_F(DroneFlightTest, ADartLandsWhereThePlayerAims) {
  Status().Level = 5;
  Hold(SorvelResourceType::Dart, 9);
  Launch({}, "anvilmaw");  // tall: the ground behind its target is far away
  const auto drone = _world.Find<DroneController>();
  const auto creature = _world.Find<DroneDinoController>();
  creature->SetEnabled(false);
  auto& finger = Engine::InterfaceInput::Of(_world);
  finger.Press({540, 900});
  _world.Step(20, 0.05f);
  for (int i = 0; i < 5; i++) {  // until the target is in the middle of the view
    const Engine::Ray sight = drone->Camera().ViewRay({0.5f, 0.5f});
    const Engine::Vector3 target = creature->Target().Middle();
    const float way = (target.Y - sight.Origin.Y) / sight.Direction.Y;
    creature->Owner().LocalPosition += sight.Origin + sight.Direction * way - target;
    _world.Step(0.02f);
  }
  float missedBy = 100;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::TargetHitEvent, [&missedBy](float distance) { missedBy = distance; });
  finger.Release();
  _world.Step(40, 0.05f);
  EXPECT_LT(missedBy, 0.1f);
}

TEST_F(DroneFlightTest, TheDroneReachesACreatureWhereverThatRuns) {
  Launch({}, "fenhorn");  // the nearer the drone has to come, the farther it has to fly
  const auto creature = _world.Find<DroneDinoController>();
  creature->SetEnabled(false);
  for (const float way : {0, 90, 180, 270}) {
    creature->Owner().LocalPosition = Engine::AtAngle(way / 57.29578f, DroneLand::MEADOW);
    for (int i = 0; i < 40; i++) FlyTo(creature->Target().Middle()), _world.Step(0.05f);
    const auto seen = _world.Find<DroneController>()->Camera().WorldToView(creature->Target().Middle());
    EXPECT_LT(std::hypot(seen.X - 0.5f, seen.Y - 0.5f), 0.02f) << way;
  }
}

// It may reach before the target. The shorter the frames, the more darts met it first.
TEST_F(DroneFlightTest, ALargeBodyDoesNotShieldItsTarget) {
  Status().Level = 5;
  Hold(SorvelResourceType::Dart, 99);
  _world.Random.Seed(1);
  Launch({}, "surgetusk");
  int32_t hits = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::TargetHitEvent, [&hits](float) { hits++; });
  for (int shot = 0; shot < 8; shot++) {
    EventDelegate::OntargetSwitch();
    Engine::InterfaceInput::Of(_world).Press({540, 900});
    for (int i = 0; i < 20; i++)
      FlyTo(_world.Find<DroneDinoController>()->Target().Middle()), _world.Step(0.05f);
    Engine::InterfaceInput::Of(_world).Release();
    _world.Step(400, 0.001f);
  }
  EXPECT_EQ(hits, _world.Find<DroneController>()->GetDartsFired());
  EXPECT_GT(hits, 5);
}

TEST_F(DroneFlightTest, ATargetThatRunsTowardsADartIsHit) {
  Hold(SorvelResourceType::Dart, 9);
  Launch();
  EventDelegate::OnDnaCapCheat(1000);
  const auto creature = _world.Find<DroneDinoController>();
  creature->SetEnabled(false);
  EventDelegate::OnFirstTouch();  // the target shows
  _world.Step(20, 0.05f);
  int32_t hits = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::TargetHitEvent, [&hits](float) { hits++; });
  for (int shot = 0; shot < 20; shot++) {
    const Engine::Vector3 place = creature->Owner().LocalPosition, target = creature->Target().Middle();
    const Engine::Vector3 way = (_world.Find<DroneController>()->Eye().Position() - target).Normalised();
    DartController::Fire(_world, target + way * (6 + 0.1f * float(shot)), target, 100, creature);
    for (int i = 0; i < 6; i++) creature->Owner().LocalPosition += way * 0.2f, _world.Step(0.02f);
    creature->Owner().LocalPosition = place;
    _world.Step(0.02f);
  }
  EXPECT_EQ(hits, 20);
}

TEST_F(DroneFlightTest, WhoLooksATallCreatureInTheFaceHasNotLostIt) {
  Launch({}, "noonhorn");
  const auto creature = _world.Find<DroneDinoController>();
  creature->SetEnabled(false);
  bool isLost = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::DroneIsOutOfBound, [&isLost] { isLost = true; });
  const auto head = Orvex::FindObject(creature->Owner(), "Head");
  for (int i = 0; i < 20; i++) FlyTo(head->Position()), _world.Step(0.05f);
  const auto eye = _world.Find<DroneController>()->Eye().Position();
  EXPECT_GT((eye - head->Position()).Length(), 4) << "he sees more than its face";
  for (int i = 0; i < 20; i++) FlyTo(head->Position() + Engine::Vector3(0, 0.8f, 0)), _world.Step(0.05f);
  EXPECT_FALSE(isLost) << "its feet are below the view";
}

TEST_F(DroneFlightTest, ALostCreatureIsBroughtBackIntoTheMiddleAndNotOnlyItsTail) {
  Launch({}, "fenhorn");
  const auto creature = _world.Find<DroneDinoController>();
  creature->SetEnabled(false);
  bool isFound = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::DroneCanSeeDino, [&isFound] { isFound = true; });
  for (const float aside : {25.0f, -50.0f}) {
    creature->Owner().LocalPosition.X += aside;
    isFound = false;
    for (int i = 0; i < 100 && !isFound; i++) _world.Step(1, 0.05f);
    EXPECT_TRUE(isFound);
    const auto& camera = _world.Find<DroneController>()->Camera();
    EXPECT_NEAR(camera.WorldToView(creature->Owner().Position()).X, 0.5f, 0.16f) << aside;
  }
}

TEST_F(DroneFlightTest, WhoOnlyTapsReadsThatHeHasToHold) {
  Launch();
  auto& finger = Engine::InterfaceInput::Of(_world);
  for (int i = 0; i < 2; i++) {
    finger.Press({540, 900});
    _world.Step(2, 0.05f);
    finger.Release();
    _world.Step(2, 0.05f);
    EXPECT_EQ(_hud->FindChild("_tip")->Get<Engine::Text>()->GetText(), Localize("IDS_DRONE_HOLD_TO_AIM"));
  }
}

TEST_F(DroneFlightTest, NobodyIsToldToFireWhereTheTargetCantBeHit) {
  Launch();
  _world.Find<DroneDinoController>()->SetEnabled(false);
  const auto tip = [this] { return _hud->FindChild("_tip")->Get<Engine::Text>()->GetText(); };
  Engine::InterfaceInput::Of(_world).Press({540, 900});
  _world.Step(60, 0.05f);
  EXPECT_EQ(tip(), Localize("IDS_DRONE_RELEASE_TO_FIRE"));
  Engine::SceneObject& creature = _world.Find<DroneDinoController>()->Owner();
  creature.LocalPosition.X += 50;
  _world.Step(2, 0.05f);
  EXPECT_EQ(tip(), "");
  while (_world.Find<DroneController>()->IsPulledBack()) _world.Step(0.05f);
  _world.Step();
  EXPECT_EQ(tip(), Localize("IDS_DRONE_DRAG_TO_AIM")) << "the drone stops beside it";
}

// Only who learns to fly gets something for the body.
TEST_F(DroneFlightTest, NobodyIsToldToFireAtTheBodyBesideTheTarget) {
  Status().Level = 5;
  Hold(SorvelResourceType::Dart, 9);
  Launch({}, "noonhorn");
  const auto creature = _world.Find<DroneDinoController>();
  creature->SetEnabled(false);
  const auto drone = _world.Find<DroneController>();
  Engine::InterfaceInput::Of(_world).Press({540, 900});
  const auto tipWhenSeen = [&](Engine::Vector3 aside) {
    for (int i = 0; i < 60; i++) FlyTo(creature->Target().Middle() + aside), _world.Step(0.05f);
    return _hud->FindChild("_tip")->Get<Engine::Text>()->GetText();
  };
  EXPECT_EQ(tipWhenSeen({}), Localize("IDS_DRONE_RELEASE_TO_FIRE"));
  EXPECT_EQ(tipWhenSeen({1.3f, 0, 0}), Localize("IDS_DRONE_DRAG_TO_AIM"));
  EXPECT_TRUE(drone->CreatureInSight()) << "its body";
}

TEST_F(DroneFlightTest, AFingerThatIsHeldAsideLosesTheCreatureOnce) {
  Launch();
  _world.Find<DroneDinoController>()->SetEnabled(false);
  int lost = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::DroneIsOutOfBound, [&lost] { lost++; });
  Engine::InterfaceInput::Of(_world).Press({540, 900});
  _world.Step(2, 0.05f);
  Engine::InterfaceInput::Of(_world).MoveTo({940, 900});
  _world.Step(200, 0.05f);
  EXPECT_EQ(lost, 1);
}

TEST_F(DroneFlightTest, WhoLetsGoOnTheWayBackFiresOnlyAtTheCreature) {
  Status().Level = 5;
  Hold(SorvelResourceType::Dart, 9);
  Launch();
  const auto creature = _world.Find<DroneDinoController>();
  const auto drone = _world.Find<DroneController>();
  creature->SetEnabled(false);
  auto& finger = Engine::InterfaceInput::Of(_world);
  const auto aimAndLoseIt = [&] {
    finger.Press({540, 900});
    _world.Step(20, 0.05f);
    creature->Owner().LocalPosition.X += 50;
    _world.Step(2, 0.05f);
    EXPECT_TRUE(drone->IsPulledBack());
  };
  aimAndLoseIt();
  finger.Release();
  while (drone->IsPulledBack()) _world.Step(0.05f);
  EXPECT_EQ(drone->GetDartsFired(), 0);

  aimAndLoseIt();
  const Engine::Ray sight = drone->Camera().ViewRay({0.5f, 0.5f});
  Engine::Vector3& place = creature->Owner().LocalPosition;
  const Engine::Vector3 body = {0, 0.8f, 0};
  place = sight.Origin + sight.Direction * ((place.Y + body.Y - sight.Origin.Y) / sight.Direction.Y) - body;
  finger.Release();
  _world.Step(2, 0.05f);
  EXPECT_EQ(drone->GetDartsFired(), 1);
}

TEST_F(DroneFlightTest, WhoHasFoundTheCreatureAgainIsNotLedToIt) {
  Launch();
  const auto creature = _world.Find<DroneDinoController>();
  creature->SetEnabled(false);
  const Engine::Vector3 place = creature->Owner().Position();
  const auto tip = [this] { return _hud->FindChild("_tip")->Get<Engine::Text>()->GetText(); };
  Engine::InterfaceInput::Of(_world).Press({540, 900});
  _world.Step(20, 0.05f);
  creature->Owner().SetPosition(place + Engine::Vector3(0, 100, 0));
  _world.Step(2, 0.05f);
  EXPECT_EQ(tip(), Localize("IDS_RETURN_TO_CREATURE"));
  creature->Owner().SetPosition(place);
  _world.Step(2, 0.05f);
  EXPECT_EQ(tip(), "");
  creature->Owner().SetPosition(place + Engine::Vector3(0, 100, 0));
  EventDelegate::FireDroneIsOutOfBound();
  _world.Step(30, 0.05f);
  EXPECT_EQ(tip(), "") << "the drone flies there by itself";
}

TEST_F(DroneFlightTest, TheTargetMovesOnWhenTheCreatureGetsFaster) {
  Launch();
  const auto creature = _world.Find<DroneDinoController>();
  _world.Step(20, 0.05f);
  const auto place = [&] { return creature->Target().Owner().LocalPosition; };
  const Engine::Vector3 before = place();
  EventDelegate::OnPhaseCompleted();
  _world.Step(30, 0.05f);
  EXPECT_GT((place() - before).Length(), 0.1f);
}

TEST(CameraSwingTest, ItStaysBehindAndComesToRestAndAHeavyOneSwingsLess) {
  const auto swing = [](float mass) {
    CameraSwing camera(mass, 0, 10);
    for (int i = 0; i < 10; i++) camera.Step(float(i), float(i + 1), 0.03f);
    const float farthest = camera.Angle();
    for (int i = 0; i < 100; i++) camera.Step(10, 10, 0.03f);
    EXPECT_NEAR(camera.Angle(), 0, 0.05f);
    return farthest;
  };
  EXPECT_LT(swing(2000), -1);
  EXPECT_GT(swing(8000), swing(2000) / 3);
}

}  // namespace
}  // namespace Zal
