#include "features/live_events/spawns/event_spawns.h"

#include <gtest/gtest.h>

#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/tokens.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

TEST(EventSpawnsTest, EventsFillTheBucketsOfTheMap) {
  Engine::World world;
  RegisterAllRecords();
  const DataManagerRequiredData delivered(MakeAuthoredUnits(DataFiles(Engine::Folder("assets"))));
  DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
  const auto mossback = New<RadarBucketEvent>(), unknown = New<RadarBucketEvent>(),
             other = New<RadarBucketEvent>();
  mossback->ResourceId = 1001;
  unknown->ResourceId = 5;
  other->Event = RadarBucketEvent::EventType::EventRare;
  const auto bucket = EventSpawns::convertGlimraEventToRadarBucket({unknown, mossback, other}, "Event Common",
                                                                   Continent::Europe);
  ASSERT_TRUE(bucket);
  EXPECT_EQ(bucket->GetTotalDinoWeight(DayMoment::Dusk, Continent::Europe), 100);
  EXPECT_EQ(bucket->GetDino(0, DayMoment::Dusk, Continent::Europe)->GetDino()->DevName, "Mossback");
  EXPECT_FALSE(EventSpawns::convertGlimraEventToRadarBucket({unknown}, "Event Common", Continent::Europe));
  DataManager::Destroy();
}

}  // namespace
}  // namespace Zal
