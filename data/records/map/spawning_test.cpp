#include <gmock/gmock.h>

#include "core/logging/log_handler.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/memory_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "data/records/map/cell_prominence.h"
#include "data/records/map/map_layer_data.h"
#include "data/records/map/map_tiles.h"
#include "data/records/map/radar_bucket.h"
#include "data/records/map/radar_setting.h"
#include "data/records/map/raid_schedule.h"
#include "data/records/map/required_creatures.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Members are destroyed in reverse order, so the listeners go before the list of errors that their
// callback writes to. Keep _errors declared ahead of _listeners.
class SpawningTest : public testing::Test {
 protected:
  SpawningTest() {
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& message) { _errors.push_back(message); });
  }

  Ptr<CreatureStaticData> AddCreature(const std::string& guid, const std::string& rarity = "rare") {
    const auto creature = _data.Add(guid, New<CreatureStaticData>());
    creature->RarityData.Guid = rarity;
    return creature;
  }
  static Ptr<BucketWeight> Weigh(const std::string& guid, const DayWeights& weights) {
    return New<BucketWeight>(DataLink<CreatureStaticData>(guid), weights);
  }

  Engine::World _world;
  MemoryData _data{RegisterCreatureRecords, RegisterMapRecords, RegisterResourceRecords};
  std::vector<std::string> _errors;
  Engine::Listeners _listeners;
};

TEST_F(SpawningTest, ACreatureIsMostActiveWhenItsWeightIsHighest) {
  using Period = TimePeriodInGeo;
  // The weights stand for dawn, day, dusk and night. Dusk alone at the top already counts as
  // DawnDusk. Four equal weights are AllTimes, while a tie of three, or one that pairs day with
  // dusk or night, is Rarely.
  const std::pair<DayWeights, Period> CASES[] = {
      {{9, 1, 9, 1}, Period::DawnDusk}, {{1, 5, 9, 1}, Period::DawnDusk}, {{1, 2, 1, 9}, Period::Night},
      {{2, 4, 2, 2}, Period::Day},      {{3, 3, 3, 3}, Period::AllTimes}, {{5, 5, 1, 5}, Period::Rarely},
      {{1, 9, 9, 1}, Period::Rarely},   {{0, 5, 0, 5}, Period::Rarely}};
  for (const auto& [weights, period] : CASES) {
    EXPECT_EQ(Weigh("", weights)->GetTimePeriodInGeo(), period)
        << weights.Dawn << ' ' << weights.Day << ' ' << weights.Dusk << ' ' << weights.Night;
  }
  // Day and dusk tie at 9, and both are returned, in the order of the day.
  EXPECT_THAT(Weigh("", {7, 9, 9, 2})->GetHighestPeriods(), ElementsAre(DayMoment::Day, DayMoment::Dusk));
}

TEST_F(SpawningTest, CreaturesAreDrawnByTheirWeightAtTheTimeOfDay) {
  const auto bucket = _data
                          .AddText<RadarBucket>("park", R"({"bgn": "Park", "dinow": [
    {"dino": {"guid": "a"}, "dayWeight": 3}, {"dino": {"guid": "b"}, "dawnWeight": 5},
    {"dino": {"guid": "c"}, "dawnWeight": 5, "nightWeight": 1}]})")
                          .Get();
  ASSERT_EQ(bucket->DinoWeights.size(), 3u);
  // Only b and c have a weight at dawn, 5 each. A weight that the data leaves out counts as 0,
  // which is why dusk adds up to nothing.
  EXPECT_EQ(bucket->GetTotalDinoWeight(DayMoment::Dawn, Continent::Asia), 10);
  EXPECT_EQ(bucket->GetTotalDinoWeight(DayMoment::Dusk, Continent::Asia), 0);
  const auto draw = [&bucket](int32_t weight) {
    return bucket->GetDino(weight, DayMoment::Dawn, Continent::Asia);
  };
  // Draws run from 0 up to, but not including, the total: 0 to 4 fall to b, 5 to 9 to c, and 10 is
  // past the end. The first creature has no weight at dawn and takes up no numbers.
  EXPECT_EQ(draw(0), bucket->DinoWeights[1]) << "one without a weight is never drawn";
  EXPECT_EQ(draw(4), bucket->DinoWeights[1]);
  EXPECT_EQ(draw(5), bucket->DinoWeights[2]);
  EXPECT_EQ(draw(10), nullptr);
  EXPECT_EQ(bucket->GetFallBackBucket(), nullptr);
  // This is the only message, so the draw past the end above was not logged as an error.
  EXPECT_THAT(_errors, ElementsAre("Missing FallBackBucket for Park."));
}

TEST_F(SpawningTest, ABucketHoldsTheCreaturesOfThePlayersContinent) {
  AddCreature("lion");
  AddCreature("panda");
  AddCreature("commoner", "common");
  // The lion lives on two continents and the panda on one. The commoner is there to be dropped by
  // the rarity filter below, and the last link leads to no creature at all.
  const auto settings = _data
                            .AddText<ContinentSettings>("continents", R"({"crts": [
    {"cont": [1, 3], "crt": {"guid": "lion"}}, {"cont": [3], "crt": {"guid": "panda"}},
    {"cont": [3], "crt": {"guid": "commoner"}}, {"cont": [3], "crt": {"guid": "unknown"}}]})")
                            .Get();
  _data.Configure(settings);
  const auto continental = _data.Add("continental", New<ContinentalBucket>());
  continental->Weights = {1, 2, 3, 4};
  const auto rareOnly = New<RarityFilter>();
  rareOnly->RarityData.Guid = "rare";
  continental->CreatureFilter = rareOnly;

  RadarBucket bucket;
  bucket.DinoWeights = {Weigh("rex", {10, 10, 10, 10})};
  bucket.ContinentalCreaturesBucket.Guid = "continental";
  // Every continental creature gets the same weights from its bucket, 4 at night. Asia has the
  // rex, lion and panda, 10 + 4 + 4; Africa has no panda, 10 + 4; Europe has the rex alone.
  EXPECT_EQ(bucket.GetTotalDinoWeight(DayMoment::Night, Continent::Asia), 18);
  EXPECT_EQ(bucket.GetTotalDinoWeight(DayMoment::Night, Continent::Africa), 14);
  EXPECT_EQ(bucket.GetTotalDinoWeight(DayMoment::Night, Continent::Europe), 10);
  EXPECT_EQ(bucket.GetBucketWeights().size(), 3u);
  EXPECT_EQ(bucket.DinoWeights.size(), 1u) << "the data itself never changes";

  // The same bucket has already answered for Asia, so this also shows that the switch takes effect
  // on a bucket in use.
  _data.SwitchedOff = {"continental_creatures"};
  EXPECT_EQ(bucket.GetTotalDinoWeight(DayMoment::Night, Continent::Asia), 10);

  EXPECT_TRUE(settings->IsContinentalCreature(DataLink<CreatureStaticData>("lion").Get()));
  // The rex gets its record only here. Its weight counted above all the same, since a bucket's own
  // entries are summed without looking the creature up.
  EXPECT_FALSE(settings->IsContinentalCreature(AddCreature("rex")));
  EXPECT_FALSE(settings->IsContinentalCreature(nullptr));
}

TEST_F(SpawningTest, ABucketFilledByHandKeepsItsCreatures) {
  RadarBucket bucket;
  bucket.Add(Weigh("rex", {1, 2, 3, 4}));
  // Setting up the bucket must keep the entry added by hand: its dusk weight of 3 is still the
  // whole total afterwards.
  bucket.Init(Continent::Asia, true);
  EXPECT_EQ(bucket.GetTotalDinoWeight(DayMoment::Dusk, Continent::Asia), 3);
  EXPECT_EQ(bucket.GetBucketWeights(Continent::Asia).size(), 1u);
}

TEST_F(SpawningTest, CellsAreFilledByTheirNumberOfPlaces) {
  CellProminence prominence;
  EXPECT_EQ(prominence.GetProminenceDataByPlayableLocationsCount(1), nullptr);
  prominence.CellProminenceList.resize(2);
  // Taken after the resize, since resizing again could move the bands and leave the addresses
  // compared below dangling.
  auto& bands = prominence.CellProminenceList;
  bands[0].MaxPointAmount = 5;
  bands[1].MinPointAmount = 6;
  bands[1].MaxPointAmount = 9;
  // Drops whatever the lookup in the empty list logged, so that only the lookups below are
  // counted.
  _errors.clear();
  EXPECT_EQ(prominence.GetProminenceDataByPlayableLocationsCount(5), &bands[0]);
  EXPECT_EQ(prominence.GetProminenceDataByPlayableLocationsCount(6), &bands[1]);
  EXPECT_THAT(_errors, IsEmpty());
  // The bands end at 9. A cell with more places gets the last band, and an error is logged.
  EXPECT_EQ(prominence.GetProminenceDataByPlayableLocationsCount(10), &bands[1]);
  EXPECT_EQ(_errors.size(), 1u);
}

TEST_F(SpawningTest, TilesFollowTheWebMap) {
  const MapTile paris = MapTile::At(48.8584, 2.2945, 15);
  // Longitude 2.2945 lies 182.2945 / 360 of the way round from the date line; times the 32768
  // tiles of zoom 15 that is 16592.85, rounded down.
  EXPECT_EQ(paris.X, 16592);
  EXPECT_EQ(paris.Y, 11272);
  // Without wrapping, 180 degrees would give tile 16, one past the last of the 16 at this zoom.
  EXPECT_EQ(MapTile::At(0, 180, 4).X, 0) << "the date line is where the first tile begins";
  // At the equator a tile is about 306 m wide at zoom 17 and 153 m at zoom 18, so 256 m gives 17.
  // For 3000 m the widths are about 4892 m at zoom 13 and 2446 m at 14.
  EXPECT_EQ(MapTile::ZoomForSize(256), 17);
  EXPECT_EQ(MapTile::ZoomForSize(3000), 13);
  EXPECT_EQ(MapTile::ZoomForSize(0), 0);
}

TEST_F(SpawningTest, GenericTerrainMigratesEveryMonth) {
  RadarSetting setting;
  // Zoom 13 is what the default grid size of 3000 leads to, so this is the tile that the setting
  // itself uses.
  const MapTile tile = MapTile::At(48.8584, 2.2945, 13);
  const auto terrainIn = [&](int32_t month) {
    _data.Month = month;
    return setting.GetGenericTerrainIndex(48.8584, 2.2945);
  };
  // The tile is 4148, 2818, so the sum for month 600 is 8296 - 2818 + 601 = 6079, which gives
  // terrain 3. A month later it is 6080, which gives 0.
  EXPECT_EQ(terrainIn(600), (2 * tile.X - tile.Y + 601) % 4);
  EXPECT_NE(terrainIn(600), terrainIn(601));
  // Chosen so that the sum, with its extra 1, comes to -7. Its remainder by 4 is -3, and the index
  // has to come out as 3.
  const int32_t toMinusSeven = -8 - (2 * tile.X - tile.Y);
  EXPECT_EQ(terrainIn(toMinusSeven), 3);
  setting.NbGenericTerrain = 0;
  EXPECT_EQ(terrainIn(1), 0);
}

TEST_F(SpawningTest, PlacesOfAnOlderGameAreForgottenOnce) {
  RadarSetting setting;
  // Nothing is stored yet, which counts as version 1 and causes the reset. The call also stores 3,
  // so the second one finds a match.
  setting.ValidatePlyableLocationsCacheVersion();
  EXPECT_EQ(_data.PlayableLocationResets, 1);
  setting.ValidatePlyableLocationsCacheVersion();
  EXPECT_EQ(_data.PlayableLocationResets, 1);
  EXPECT_EQ(setting.PlayableLocationsCacheVersion, 3);
}

TEST_F(SpawningTest, ContinentsAndRaidLevelsStayWithinWhatTheMapKnows) {
  EXPECT_EQ(ContinentAcronym::ToContinent("EU"), Continent::Europe);
  // Acronyms are matched by case, and one that isn't known gives Unknow rather than an error.
  EXPECT_EQ(ContinentAcronym::ToContinent("eu"), Continent::Unknow);
  EXPECT_EQ(ContinentAcronym::ToContinent("US"), Continent::Unknow);
  RaidDailyData raids;
  raids.ParentLevel = 15;
  EXPECT_EQ(raids.GetDensityParentLevel(), 13);
  raids.ParentLevel = -1;
  EXPECT_EQ(raids.GetDensityParentLevel(), 0);
}

TEST_F(SpawningTest, EventsReplaceTheCreaturesForNewPlayers) {
  const auto rex = AddCreature("rex"), raptor = AddCreature("raptor");
  const auto required = New<PostFTUERequiredDinosData>();
  required->RequiredDinos = {DataLink<CreatureStaticData>("rex"), DataLink<CreatureStaticData>("raptor")};
  _data.Configure(required);
  EXPECT_THAT(PostFTUERequiredDinosData::GetRequiredDinos(false), ElementsAre(rex, raptor));
  // The event brings a single creature, so index 1 has none even though the configured list has a
  // second. Ignoring events brings the rex back at index 0.
  _data.EventCreatures = {{raptor}};
  EXPECT_EQ(PostFTUERequiredDinosData::GetRequiredDino(0, false), raptor);
  EXPECT_EQ(PostFTUERequiredDinosData::GetRequiredDino(1, false), nullptr);
  EXPECT_EQ(PostFTUERequiredDinosData::GetRequiredDino(0, true), rex);
  EXPECT_EQ(PostFTUERequiredDinosData::GetRequiredDino(-1, true), nullptr);
}

class MapLayerTest : public SpawningTest {
 protected:
  // The base layer shows raids from level 11 on, the children's layer never.
  static void Fill(MapLayerSystemConfig& config) {
    config.MapLayerDataList.resize(3);
    config.MapLayerDataList[0].UpperRangeLevel = 10;
    config.MapLayerDataList[0].IsRaidDinoActive = false;
    // Both base rows cover level 10. The first one wins there, so raids start at 11 although this
    // row begins at 10.
    config.MapLayerDataList[1].LowerRangeLevel = 10;
    config.MapLayerDataList[2].LayerId = Layer::Coppa;
    config.MapLayerDataList[2].IsRaidDinoActive = false;
  }
};

TEST_F(MapLayerTest, TheFirstRowForThePlayersLevelCounts) {
  MapLayerSystemConfig config;
  Fill(config);
  _data.Level = 10;
  EXPECT_FALSE(config.IsRaidDinoActive());
  _data.Level = 11;
  EXPECT_TRUE(config.IsRaidDinoActive());
  EXPECT_THAT(_errors, IsEmpty());
  // No base row reaches this level. Each question still gets an answer, yes for raids and no for
  // partner event points, and the error names the level and layer.
  _data.Level = 36;
  EXPECT_TRUE(config.IsRaidDinoActive());
  EXPECT_FALSE(config.IsPartnerEventPointActive());
  EXPECT_EQ(_errors.front(), "Error finding configuration for the current level: 36 for layer: Base");
}

TEST_F(MapLayerTest, ChildrenStayInTheirLayer) {
  MapLayerSystemConfig config;
  Fill(config);
  _data.Child = true;  // known only after the data was read
  // Asking for another layer has no effect on a child, whose layer is decided when it is looked
  // up.
  config.SetMapLayer(Layer::GpsLess);
  EXPECT_EQ(config.GetCurrentActiveLayer(), Layer::Coppa);
  EXPECT_FALSE(config.IsRaidDinoActive());
}

TEST_F(MapLayerTest, TheServerCanSwitchOffRaidsWithoutGps) {
  MapLayerSystemConfig config;
  // This switch counts only while the player is without GPS, so raids stay on until that is set
  // below.
  _data.SwitchedOff = {"gpsless_raid"};
  EXPECT_TRUE(config.IsRaidDinoActive());
  _data.WithoutGps = true;
  EXPECT_FALSE(config.IsRaidDinoActive());
  _data.Child = true;
  EXPECT_TRUE(config.IsRaidDinoActive()) << "children have a switch of their own";
}

TEST_F(MapLayerTest, FarCreaturesAreShownByRarity) {
  MapLayerSystemConfig config;
  config.MapLayerDataList.resize(1);
  config.MapLayerDataList[0].IsLongRangeApexDinoActive = false;
  EXPECT_FALSE(config.IsLongRangeDinoActive("Apex"));
  EXPECT_TRUE(config.IsLongRangeDinoActive("Unique"));
  // Rarity names are matched by case: "apex" isn't taken for Apex, so the setting that hides those
  // doesn't apply.
  EXPECT_TRUE(config.IsLongRangeDinoActive("apex"));
}

}  // namespace
}  // namespace Zal
