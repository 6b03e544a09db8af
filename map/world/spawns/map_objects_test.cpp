#include "analytics/hub/recorded_analytics.h"
#include "commands/framework/fake_session.h"
#include "commands/map/supply_drop_messages.h"
#include "data/records/map/map_object_config.h"
#include "events/map_events.h"
#include "map/world/objects/pve_map_object_controller.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/spawns/map_objects_fixture.h"
#include "net/protocol/sfc_critical_retry.h"
#include "session/player/game_answers.h"

namespace Zal {

using DropsAndTowersTest = MapObjectsFixture;

TEST(MapObjectUpdaterTest, ManyActionsTakeSeveralFrames) {
  Engine::World world;
  world.AddObject("Updater").Add<MapObjectUpdater>();
  world.Step();
  int runs = 0, rounds = 0;
  int owners[600];
  for (int& owner : owners) MapObjectUpdater::Register(&owner, [&] { runs++; });
  Engine::Listeners listeners;
  listeners.Add(MapObjectUpdater::InternalPostUpdate, [&] { rounds++; });
  world.Step(1, 0.3f);
  EXPECT_EQ(runs, 250);
  world.Step(1, 0.01f);
  EXPECT_EQ(runs, 500);
  EXPECT_EQ(rounds, 0);
  // What has had its turn leaves, and nobody else loses his.
  MapObjectUpdater::Unregister(&owners[0]);
  world.Step(1, 0.01f);
  EXPECT_EQ(runs, 600);
  EXPECT_EQ(rounds, 1);
}

TEST_F(DropsAndTowersTest, OneThatGoesBeforeItWasSeenIsNoLongerAskedForItsCooldown) {
  Engine::SceneObject& drop = _world.AddObject("Drop");
  drop.SetActive(false);  // as while another page covers the map
  drop.Add<Cooldown>().StartCooldown(Cooldown::Now() + 60);
  _world.Destroy(drop);
  _world.Step(2, 0.3f);
}

TEST_F(DropsAndTowersTest, ASupplyDropKnowsHowFarThePlayerIsAndWhenItWasOpened) {
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  ASSERT_TRUE(drop);
  EXPECT_EQ(StateAt(*drop, 10), Distance::ShortRange);
  EXPECT_EQ(StateAt(*drop, 32), Distance::ShortRange);
  EXPECT_EQ(StateAt(*drop, 100), Distance::LongRange);
  EXPECT_EQ(StateAt(*drop, 180), Distance::VipRange) << "he is no subscriber";
  EXPECT_EQ(StateAt(*drop, 400), Distance::OutOfRange);
  EXPECT_EQ(StateAt(*drop, 2000), Distance::CulledRange);
  EXPECT_FALSE(drop->Owner().IsActive());
  EXPECT_EQ(StateAt(*drop, 10), Distance::ShortRange);
  EXPECT_TRUE(drop->Owner().IsActive());

  EXPECT_TRUE(drop->IsReady());
  MapObjectSave::TimerOf(drop->SupplyDrop->Id)->LastInteractionTime = Cooldown::Now();
  EXPECT_FALSE(drop->IsReady());
  const Ref<SDController> again = MakeObject<SDController>("map_supply_drop");
  EXPECT_EQ(again->SupplyDrop->Id, drop->SupplyDrop->Id) << "the same place has the same clock";
}

TEST_F(DropsAndTowersTest, EachOpeningIsReportedWithWhatCameBeforeIt) {
  const RecordedAnalytics reported;
  const FakeSession session(_world);
  PlayerSave::Instance().IsSampleUser = true;  // others aren't reported
  Answer<&RunningGame::AccountId>([] { return 7; });
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  EXPECT_EQ(StateAt(*drop, 10), Distance::ShortRange);  // a hundredth of a degree
  const auto open = [&](int64_t time) {
    drop->CollectSupplyDrop();
    const auto answer = Engine::New<CollectSupplyDrop_Response>();
    answer->Result = CommandResults::OK;
    answer->Ok = true;
    answer->ClickedSupplyDrop = Engine::New<MapObjectTimeSave>(*drop->SupplyDrop);
    answer->ClickedSupplyDrop->LastInteractionTime = time;
    session.Server->Answer(answer);
    _world.Step(5, 0.1f);
    return reported->Latest("map_object_opened");
  };
  const RecordedAnalytics::Texts first = open(1000);
  EXPECT_EQ(first.at("geo_object_id"), "7_1000");
  EXPECT_EQ(first.at("geo_object_idref"), "na");
  EXPECT_EQ(first.at("sd_type"), "regular");
  EXPECT_NEAR(std::stod(first.at("distance")), 1.11, 0.01) << "kilometres";

  drop->IsVideoWatched = true;
  drop->SetupExtraSpin();
  const auto reset = Engine::New<ResetCooldownSupplyDrop_Response>();
  reset->Result = CommandResults::OK;
  reset->Ok = true;
  session.Server->Answer(reset);
  _world.Step();
  const RecordedAnalytics::Texts second = open(1060);
  EXPECT_EQ(second.at("geo_object_id"), "7_1060");
  EXPECT_EQ(second.at("geo_object_idref"), "7_1000");
}

TEST_F(DropsAndTowersTest, WhoHasWatchedAVideoMaySpinAgainAlsoWhenTheLineBreaksThen) {
  const FakeSession session(_world);
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  EXPECT_EQ(StateAt(*drop, 10), Distance::ShortRange);
  drop->SupplyDrop->LastInteractionTime = Cooldown::Now();
  EXPECT_FALSE(drop->IsReady());
  drop->SetupExtraSpin();
  session.Server->Waiting.back().SetCancelled();
  _world.Step(2, 0.1f);
  const auto repeated = Engine::New<ResetCooldownSupplyDrop_Request>();
  repeated->Response = Engine::New<ResetCooldownSupplyDrop_Response>();
  repeated->Response->Result = CommandResults::OK;
  repeated->Response->Ok = true;
  session.Server->CriticalRetriesSent.Raise({{repeated}, {}});
  _world.Step(5, 0.1f);
  EXPECT_TRUE(drop->IsReady());
}

TEST_F(DropsAndTowersTest, OneThatIsOpenedWhileTheLineBreaksShowsWhatItHeldOnceTheLineIsBack) {
  const FakeSession session(_world);
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  EXPECT_EQ(StateAt(*drop, 10), Distance::ShortRange);
  std::vector<bool> ends;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::SupplyDropCollected, [&](bool ok, const auto&) { ends.push_back(ok); });
  drop->CollectSupplyDrop();
  session.Server->Waiting.back().SetCancelled();
  _world.Step(2, 0.1f);
  const auto repeated = Engine::New<CollectSupplyDrop_Request>();
  repeated->Response = Engine::New<CollectSupplyDrop_Response>();
  repeated->Response->Result = CommandResults::OK;
  repeated->Response->Ok = true;
  session.Server->CriticalRetriesSent.Raise({{repeated}, {}});
  _world.Step(5, 0.1f);
  EXPECT_EQ(ends, std::vector{true});
}

TEST_F(DropsAndTowersTest, OneThatTheServerNeverAnswersLetsThePlayerGo) {
  const FakeSession session(_world);
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  EXPECT_EQ(StateAt(*drop, 10), Distance::ShortRange);
  std::vector<bool> ends;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::EndOpenSupplyDropEvent, [&](bool ok) { ends.push_back(ok); });
  drop->CollectSupplyDrop();
  session.Server->Waiting.back().SetCancelled();
  _world.Step(2, 0.1f);
  const auto repeated = Engine::New<CollectSupplyDrop_Request>();
  repeated->SetCancelled();
  session.Server->CriticalRetriesSent.Raise({{}, {repeated}});
  _world.Step(5, 0.1f);
  EXPECT_TRUE(ends.empty()) << "it was lost with the line once more, and comes again";
  session.Server->CriticalRetriesSent.Raise({{}, {Engine::New<CollectSupplyDrop_Request>()}});
  _world.Step(5, 0.1f);
  EXPECT_EQ(ends, std::vector{false});
}

TEST_F(DropsAndTowersTest, AChallengeBringsItsTowerToAnyObject) {
  const auto config = Engine::New<MapObjectConfig>();
  config->Prefab.Guid = "CreatureDen.object";
  config->FeatureList.emplace_back("map_tower_hatchlings_challenge");
  const Ref<Engine::SceneObject> den = MakeObject(config);
  Ref<PvEMapObjectController> tower;
  Engine::RepeatUntil(
      [&] { return bool(tower = den->GetBelow<PvEMapObjectController>(Engine::Search::All)); },
      [this] { _world.Step(); });
  ASSERT_TRUE(tower);
  EXPECT_EQ(StateAt(*tower, 10), Distance::ShortRange);
  EXPECT_EQ(tower->PveChallengeDataGuid(), "tower_hatchlings");
  EXPECT_EQ(tower->Location->LocationId(), "fountain");
}

TEST_F(DropsAndTowersTest, DropsAndTowersThatAreMadeWhileTheMapIsHiddenStandThereAfterwards) {
  Engine::SceneObject& anchor = RadarManager::Instance().MapObjectAnchor();
  anchor.SetActive(false);
  const auto first = MakeObject<SDController>("map_supply_drop", "a"),
             second = MakeObject<SDController>("map_supply_drop", "b");
  const auto tower = MakeObject<PvEMapObjectController>("map_tower_hatchlings", "c");
  anchor.SetActive(true);
  for (const Ref<SDController>& drop : {first, second}) {
    EXPECT_EQ(StateAt(*drop, 10), Distance::ShortRange);
    EXPECT_TRUE(drop->IsReady());
  }
  EXPECT_EQ(StateAt(*tower, 10), Distance::ShortRange);
}

TEST_F(DropsAndTowersTest, ATowerShowsWhetherThePlayerHasBegunIt) {
  const auto tower = MakeObject<PvEMapObjectController>("map_tower_hatchlings");
  StateAt(*tower, 10);
  const auto isSeen = [&tower](const char* part) { return tower->Owner().FindChild(part)->IsActive(); };
  EXPECT_TRUE(isSeen("_normalVfx") && !isSeen("_inProgressVfx"));
  tower->ProgressDataSave().LossCounter = 1;
  tower->RefreshVisual();
  EXPECT_TRUE(!isSeen("_normalVfx") && isSeen("_inProgressVfx"));
  tower->ProgressDataSave().WinCounter = int64_t(tower->Data()->GetSteps().size());
  tower->RefreshVisual();
  EXPECT_FALSE(isSeen("_normalVfx") || isSeen("_inProgressVfx"));
  EXPECT_NE(tower->Owner().FindChild("_floatingObject")->Get<Engine::MeshRenderer>()->Mesh->Name, "Crystal")
      << "each challenge has a thing of its own";
}

TEST_F(DropsAndTowersTest, ATowerWaitsAfterABattle) {
  const auto tower = MakeObject<PvEMapObjectController>("map_tower_hatchlings");
  EXPECT_TRUE(tower->IsCooldownReady());
  tower->Owner().SetActive(false);
  const auto fought = Engine::New<MapObjectTimeSave>(*tower->Timer);
  fought->LastInteractionTime = Cooldown::Now();
  PlayerSave::Instance().MapObjectTimeSaves[fought->Id] = fought;
  tower->Owner().SetActive(true);
  EXPECT_FALSE(tower->IsCooldownReady());
}

}  // namespace Zal
