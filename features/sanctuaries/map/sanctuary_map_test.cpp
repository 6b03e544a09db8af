#include "base/json/json_mapper.h"
#include "data/records/map/sanctuary_config.h"
#include "engine/testing/expected_mistake.h"
#include "features/sanctuaries/map/sanctuary_locator.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town_places.h"
#include "map/world/spawns/map_object_cache.h"
#include "map/world/spawns/map_objects_fixture.h"
#include "net/services/geolocation.h"

namespace Zal {
namespace {

using SanctuaryMapTest = MapObjectsFixture;

TEST_F(SanctuaryMapTest, AllOpenSanctuariesStandThereWithTheirLevelsAlthoughTheyComeTogether) {
  const auto cell = RadarCell::Create({}, 1);
  for (const char* name : {"a", "b"}) {
    const auto open = Engine::New<SanctuaryObject>("0", "0");
    open->SanctuaryActivationTime = Cooldown::Now();
    const auto place = PlayableLocationWrapper::CreateForCurrentSystem(name, 0, 0, 0, {"park"}, 1);
    SanctuaryBuilding::Create(cell, place, open);
  }
  const auto isShown = [](const auto& sanctuary) {
    return sanctuary->IsActive() && sanctuary->Owner().IsActive() &&
           sanctuary->Owner().FindChild("_textNode")->IsActive();
  };
  const auto all = [] {
    return RadarManager::Instance().MapObjectAnchor().GetAllBelow<SanctuaryController>(Engine::Search::All);
  };
  Engine::RepeatUntil([&] { return all().size() == 2; }, [this] { _world.Step(); });
  ASSERT_EQ(all().size(), 2u);
  LocationManager::Instance().SetCurrentPlayerPos({});
  _world.Step(12, 0.3f);
  EXPECT_EQ(std::ranges::count_if(all(), isShown), 2);
}

TEST_F(SanctuaryMapTest, WhoseCreaturesLiveWhereNoPlaceIsAnyMoreFindsThemNextToIt) {
  RadarCell::Places places;
  for (const double latitude : {0.001, 0.002}) {
    const auto place = PlayableLocationWrapper::CreateForCurrentSystem("p", latitude, 0, 0, {"park"}, 1);
    places[place->PointId()] = place;
  }
  const uint64_t cellId = GeolocUtils::LongRangeCellId(0.001, 0);
  const auto cell = RadarCell::Create(places, cellId);
  const auto itemOf = [](std::string key, double latitude) {
    SanctuaryObject sanctuary(latitude, 0);
    sanctuary.SanctuaryActivationTime = Cooldown::Now();
    return OrvexNet::Geoloc::StorageItemEntry{.itemKey = std::move(key),
                                              .content = Orvex::JsonMapper().WriteObject(sanctuary)};
  };
  CellSanctuaries sanctuaries(cell, cellId);
  sanctuaries.SetStorage(
      {{.items = {itemOf("sa_gone", 0.005), itemOf("sa_there", 0.001), itemOf("lobby", 0.002)}}});
  const auto all = [] {
    return RadarManager::Instance().MapObjectAnchor().GetAllBelow<SanctuaryController>(Engine::Search::All);
  };
  Engine::RepeatUntil([&] { return all().size() == 2; }, [this] { _world.Step(); });
  ASSERT_EQ(all().size(), 2u);
  std::set<double> latitudes;
  for (const auto& each : all()) latitudes.insert(each->Location->LocationEntry->Latitude());
  EXPECT_EQ(latitudes, (std::set{0.001, 0.002})) << "each has a place of its own";
  sanctuaries.Clear();
}

TEST_F(SanctuaryMapTest, ExtraPlacesOfLargeBlocksLeaveDropsAndSanctuariesWhereTheyAre) {
  const uint64_t cellId = GeolocUtils::LongRangeCellId(1.3, 103.85);
  const RadarCell::Places all = RadarCell::PlacesInTown(cellId);
  RadarCell::Places usual;
  for (const auto& [point, place] : all)
    if (!IsExtraPlace(place->Id())) usual[point] = place;
  ASSERT_GT(all.size(), usual.size());
  EXPECT_EQ(SanctuaryLocator::FindPoints(all, cellId), SanctuaryLocator::FindPoints(usual, cellId));
  const auto more = RadarCell::Create(all, cellId), few = RadarCell::Create(usual, cellId);
  int objects = 0;
  for (const auto& [_, place] : usual) {
    if (!few->HasObjectAt(place->Id())) continue;
    objects++;
    EXPECT_TRUE(more->HasObjectAt(place->Id())) << place->Id();
  }
  EXPECT_GT(objects, 2);
}

TEST_F(SanctuaryMapTest, WhoCannotUseAModelKeepsItFromNobodyElse) {
  const Engine::ExpectedMistake mistake("on purpose");
  int made = 0;
  const AssetIdentifier model = *DataManager::Instance().Data.SanctuaryConfig->MapAsset.Get();
  MapObjectCache cache;
  for (int i = 0; i < 3; i++) {
    cache.Instantiate(model, RadarManager::Instance().MapObjectAnchor(),
                      [&made, i](const auto&, const auto&) {
                        if (i == 0) throw Engine::InvalidOperation("on purpose");
                        made++;
                      });
  }
  EXPECT_TRUE(Engine::RepeatUntil([&] { return made == 2; }, [this] { _world.Step(); }));
}

}  // namespace
}  // namespace Zal
