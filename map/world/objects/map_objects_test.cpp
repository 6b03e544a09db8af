#include <gtest/gtest.h>

#include "core/setup/setup.h"
#include "data/manager/data_manager_fixture.h"
#include "engine/scene/template.h"
#include "map/world/location_manager.h"
#include "map/world/objects/map_object_updater.h"
#include "map/world/objects/sd_controller.h"
#include "map/world/radar_manager.h"

namespace Zal {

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

class MapObjectRangeTest : public DataManagerFixture {
 protected:
  MapObjectRangeTest() {
    Setup::RunAll(_world);
    _world.AddObject("Updater").Add<MapObjectUpdater>();
    Engine::Instantiate(Engine::Template<RadarManager>());
  }
  Distance::Value StateAt(float metres) {
    LocationManager::Instance().SetCurrentPlayerPos({metres, 0, 0});
    _world.Step(30, 0.2f);
    return _check.ObjectDistanceState;
  }
};

}  // namespace Zal
