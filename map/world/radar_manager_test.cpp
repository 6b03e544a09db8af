#include "map/world/radar_manager.h"

#include <gtest/gtest.h>

#include "data/framework/memory_data.h"
#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "data/records/tokens.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "events/settings_events.h"

namespace Zal {
namespace {

TEST(RadarManagerTest, TheTutorialHidesWhatStandsInTheTownAndNotTheTown) {
  Engine::World world;
  DataManager::Instance();
  MemoryData data{RegisterMapRecords};
  data.Configure(Engine::New<RadarSetting>());
  const RadarManager& map = Engine::Instantiate(Engine::Template<RadarManager>());
  for (const bool isVisible : {false, true}) {
    EventDelegate::FireSetVisibilityInFtueEvent(isVisible);
    EXPECT_EQ(map.DinoAnchor().IsActive(), isVisible);
    EXPECT_EQ(map.MapObjectAnchor().IsActive(), isVisible);
    EXPECT_TRUE(map.Owner().IsActive());
  }
}

}  // namespace
}  // namespace Zal
