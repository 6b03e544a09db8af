#include "commands/map/supply_drop_messages.h"
#include "data/records/map/map_object_config.h"
#include "map/world/objects/pve_map_object_controller.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/spawns/map_objects_fixture.h"

namespace Zal {

using SupplyDropTest = MapObjectsFixture;

TEST(MapObjectUpdaterTest, ManyActionsTakeSeveralFrames) {
  Engine::World world;
  world.AddObject("Updater").Add<MapObjectUpdater>();
  world.Step();
  int runs = 0, rounds = 0;
  int owners[600];
  for (int& owner : owners) MapObjectUpdater::Register(&owner, [&] { runs++; });
  MapObjectUpdater::InternalPostUpdate.Add([&] { rounds++; });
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

TEST_F(SupplyDropTest, OneThatGoesBeforeItWasSeenIsNoLongerAskedForItsCooldown) {
  Engine::SceneObject& drop = _world.AddObject("Drop");
  drop.SetActive(false);  // as while another page covers the map
  drop.Add<Cooldown>().StartCooldown(Cooldown::Now() + 60);
  _world.Destroy(drop);
  _world.Step(2, 0.3f);
}

TEST_F(SupplyDropTest, ASupplyDropKnowsHowFarThePlayerIsAndWhenItWasOpened) {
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

TEST_F(SupplyDropTest, AChallengeBringsItsTowerToAnyObject) {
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

TEST_F(SupplyDropTest, DropsAndTowersThatAreMadeWhileTheMapIsHiddenStandThereAfterwards) {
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

}  // namespace Zal
