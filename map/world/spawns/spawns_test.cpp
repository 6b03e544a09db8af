#include <gmock/gmock.h>

#include "base/geo/geo_cell.h"
#include "base/values/units_of_time.h"
#include "data/manager/data_manager_fixture.h"
#include "data/records/creatures/creature_static_data.h"
#include "map/geo/geoloc_utils.h"
#include "map/geo/spawn_cycle.h"
#include "map/habitats/bucket_manager.h"
#include "map/habitats/polygon_continent_provider.h"
#include "map/world/spawns/raid_density_processor.h"
#include "session/player/dino_rarity_daily_catch_cache.h"

namespace Zal {
namespace {

using testing::ElementsAre;

TEST(ContinentTest, PlacesLieOnTheirContinents) {
  static constexpr struct {
    float Latitude, Longitude;
    Zal::Continent Continent;
  } CASES[] = {{45.5f, -73.55f, Continent::NorthAmerica}, {48.85f, 2.35f, Continent::Europe},
               {-33.87f, 151.2f, Continent::Oceania},     {-23.55f, -46.63f, Continent::SouthAmerica},
               {30.04f, 31.24f, Continent::Africa},       {35.68f, 139.69f, Continent::Asia},
               {-75, 0, Continent::Antarctica},           {41.01f, 28.98f, Continent::Asia},
               {-41.3f, 174.8f, Continent::Unknow},       {0, -160, Continent::Unknow}};
  for (const auto& [latitude, longitude, continent] : CASES) {
    EXPECT_EQ(PolygonContinentProvider::GetContinent(latitude, longitude), continent)
        << latitude << ' ' << longitude;
  }
}

TEST(SpawnCycleTest, CyclesFollowOneAnotherFromTheCreationOn) {
  SpawnLocationInfo place;
  place.SpawnLife = Orvex::SECONDS_PER_HOUR;
  place.CreationTime = 600;
  place.DinoAgePercentage = 50;
  const SpawnCycle cycle = SpawnCycle::At(1'700'001'000, place);
  EXPECT_EQ(cycle.Start, 1'699'999'800);
  EXPECT_EQ(cycle.End, 1'700'003'400);
  EXPECT_EQ(cycle.DateOfDeath, cycle.Start + 1800);
  place.NumericId = 999'999'999;
  EXPECT_LT(SpawnCycle::At(1'700'001'000, place).Seed, 0) << "wraps around, as on all devices";
  constexpr int64_t IN_2040 = 2'210'000'000;
  const SpawnCycle later = SpawnCycle::At(IN_2040, place);
  EXPECT_TRUE(later.Start <= IN_2040 && IN_2040 < later.End) << "32 bits end in 2038";
  place.SpawnLife = 0;
  EXPECT_EQ(SpawnCycle::At(1'700'001'000, place).Start, 600);
}

TEST(RaidDensityTest, ADaysRaidsAreSpreadEvenlyAndAlwaysInTheSameWay) {
  const Engine::World world;
  const uint64_t parent = GeolocUtils::ParentId(GeolocUtils::PointId(45.5, -73.55), 12);
  const auto assign = [&](const RaidDensityProcessor::Raids& raids) {
    RaidDensityProcessor processor(12, 13, raids);
    std::vector<std::string> assigned;
    for (int quarter = 0; quarter < 4; quarter++) {
      const uint64_t leaf = Orvex::GeoCell(parent).Quarter(quarter).Id();
      processor.OnVisitLeafCell(leaf);
      const auto* raid = processor.GetRaid(leaf);
      assigned.push_back(raid ? raid->Guid : "");
    }
    return assigned;
  };
  const RaidDensityProcessor::Raids raids = {DataLink<RaidData>("a"), DataLink<RaidData>("b"),
                                             DataLink<RaidData>("c")};
  EXPECT_THAT(assign(raids), testing::UnorderedElementsAre("a", "b", "c", ""));
  EXPECT_EQ(assign(raids), assign(raids));
  EXPECT_THAT(assign({}), testing::Each(""));
}

class BucketManagerTest : public DataManagerFixture {
 protected:
  BucketManagerTest() {
    Ship("RarityStaticData/rare", R"({"$type": "RaStDa"})");
    for (const std::string guid : {"rex", "ant"}) {
      Ship("CreatureStaticData/" + guid, R"({"$type": "CrStDa", "eg": true, "r": {"guid": "rare"}})");
    }
    Ship("RadarBucket/ants",
         R"({"$type": "RaBu", "bgn": "Ants", "dinow": [{"dino": {"guid": "ant"}, "dayWeight": 1}]})");
    Ship("RadarBucket/rexes", R"({"$type": "RaBu", "bgn": "Rexes", "falbck": {"guid": "ants"},
                                  "dinow": [{"dino": {"guid": "rex"}, "dayWeight": 1}]})");
    Ship("RadarTypeBucket/green", R"({"$type": "RaTyBu", "rtbn": "park,forest", "rtbw": 30, "rtbb": [
        {"bucket": {"guid": "ants"}, "weight": 0}, {"bucket": {"guid": "rexes"}, "weight": 5}]})");
    Ship("RadarTypeBucket/other", R"({"$type": "RaTyBu", "rtbn": "park", "rtbw": 70, "rtbb": []})");
  }
};

TEST_F(BucketManagerTest, ThePlacesTypeDecidesWhichCreatureComes) {
  LoadPackage();
  BucketManager& buckets = BucketManager::Instance();
  Orvex::SeededRandom random(5);
  EXPECT_EQ(buckets.GetTypeWeight("forest"), 30);
  EXPECT_EQ(buckets.GetTypeWeight("park"), 30) << "the first record counts";
  EXPECT_EQ(buckets.GetTypeWeight("desert"), 100);
  EXPECT_EQ(DataManager::Instance().GetGuid(*buckets.GetDinoFromBuckets("park", random)), "rex");

  std::vector<GuaranteedBucket> guaranteed(1);
  guaranteed[0].Type = "sea,park";
  guaranteed[0].Bucket.Guid = "ants";
  EXPECT_EQ(DataManager::Instance().GetGuid(*BucketManager::GetGuaranteedDino("park", guaranteed, random)),
            "ant");
  EXPECT_FALSE(BucketManager::GetGuaranteedDino("forest", guaranteed, random));
}

}  // namespace
}  // namespace Zal
