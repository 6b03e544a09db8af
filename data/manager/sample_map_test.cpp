/*
 * Loads the full local data into the shared DataManager and walks its tables, so a failure here
 * usually points at a record and not at code. The radar test follows a place's buckets along their
 * fallbacks to one without catch limits and weighs that one. The other tests compare fields within
 * a record, or match scents to places by type. Most failures carry the GUID of the record
 * concerned.
 */
#include <algorithm>
#include <gtest/gtest.h>
#include <limits>

#include "data/manager/data_manager.h"
#include "data/records/creatures/caring_preference_config.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/daily_rarity_limiter_data.h"
#include "data/records/map/pheromone_data.h"
#include "data/records/settings/gps_less_data.h"
#include "engine/scene/world.h"

// What assets/data/ says about the map and its creatures works out for players.
namespace Zal {
namespace {

class SampleMapTest : public testing::Test {
 protected:
  SampleMapTest() { _manager.InitializeLocalData(DataLoad::Full); }

  // Players may catch only so many creatures of some rarities at a place. Then the next bucket is drawn from.
  bool HasLimitedCreatures(const RadarBucket& bucket, const std::string& place) {
    // One limited entry is enough to make the whole bucket count as limited. The largest int32_t
    // stands for "no limit", and the limit is asked for level 1.
    return std::ranges::any_of(bucket.DinoWeights, [&](const auto& entry) {
      const std::string& rarity = entry->GetDino()->RarityData.Guid;
      return _manager.GetMaxRarityForRadarTypeAndLevel(place, rarity, 1).DailyLimit !=
             std::numeric_limits<int32_t>::max();
    });
  }

  // Members are built in the order of their declaration, so a world exists before the
  // constructor's body loads the data.
  Engine::World _world;
  DataManager& _manager = DataManager::Instance();
};

TEST_F(SampleMapTest, PlacesNeverRunOutOfCreatures) {
  constexpr size_t MOST_BUCKETS = 9;  // more go round in a circle
  for (const auto& [guid, place] : _manager.Data.RadarTypeBucket.Dictionary()) {
    for (const auto& odds : place->BucketList) {
      SCOPED_TRACE(guid + " " + odds->Bucket.Guid);
      Ptr<RadarBucket> bucket = odds->Bucket.Get();
      // Nine moves along the fallbacks pass (i from 0 to 8) and a tenth fails, which ends a
      // circle. A chain that stops while limits still apply gives null and fails too. ASSERT
      // leaves the test at once, so the null bucket isn't dereferenced.
      for (size_t i = 0; HasLimitedCreatures(*bucket, place->Type); i++) {
        bucket = bucket->GetFallBackBucket();
        ASSERT_TRUE(bucket && i < MOST_BUCKETS);
      }
      // Limited buckets may run out, so the weight is asked of the unlimited one that ends the
      // chain, for all four moments of the day.
      for (const DayMoment moment : {DayMoment::Dawn, DayMoment::Day, DayMoment::Dusk, DayMoment::Night}) {
        EXPECT_GT(bucket->GetTotalDinoWeight(moment, Continent::Unknow), 0) << static_cast<int>(moment);
      }
    }
  }
}

TEST_F(SampleMapTest, ScentsLureCreaturesToPlayersWhoStandStill) {
  for (const auto& [guid, scent] : _manager.Data.PheromoneData.Dictionary()) {
    // Distance 0 is a player who hasn't walked: some entry must give at least one spawn point
    // there.
    EXPECT_TRUE(std::ranges::any_of(scent->SpawnDistance, [](const PheromoneDistanceSpawn& spawn) {
      return spawn.Distance == 0 && spawn.SpawnPointQty > 0;
    })) << guid;
    EXPECT_TRUE(std::ranges::any_of(_manager.Data.RadarTypeBucket.Records(), [&](const auto& place) {
      return place->Type == scent->DefaultType;
    })) << guid;
  }
}

TEST_F(SampleMapTest, PlayersWithoutGpsBeginNearTheirPlace) {
  for (const auto& [guid, place] : _manager.GetAllValidGpsLessLocations()) {
    EXPECT_LT(place->Radius, 0.1f) << guid << " is wider than ten kilometres.";
  }
}

TEST_F(SampleMapTest, TheFirstCareBringsTheMost) {
  for (const auto& entry : _manager.Data.CaringDiminishingValuesConfig->Entries) {
    EXPECT_EQ(entry.Need->GetCaringFactorAtLevelNeed(0), 1);
    // With std::greater the factors may fall or stay equal but not rise: 1, 0.5, 0.5 passes and 1,
    // 0.5, 0.6 fails.
    EXPECT_TRUE(std::ranges::is_sorted(entry.Need->Factors, std::greater()));
  }
}

}  // namespace
}  // namespace Zal
