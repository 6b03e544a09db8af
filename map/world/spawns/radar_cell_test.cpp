#include "map/world/spawns/radar_cell.h"

#include <gmock/gmock.h>

#include "content/bundles/asset_bundle_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/physics/physics.h"
#include "map/drone/drone_session.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "map/world/spawns/spawn_map_fixture.h"
#include "map/world/sun_times.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {
namespace {

class RadarCellTest : public SpawnMapFixture {
 protected:
  Ptr<RadarCell> MakeCell() {
    return RadarCell::Create(MakePlaces(12, 20), GeolocUtils::LongRangeCellId(HOME.Lat, HOME.Lng));
  }
  // The species at each place, or none.
  static std::vector<std::string> SpeciesOf(const RadarCell& cell) {
    std::vector<std::string> species;
    for (const auto& point : cell.GetDinoPoints())
      species.push_back(point->DinoStaticData() ? point->DinoStaticData()->DevName : "");
    return species;
  }
};

TEST_F(RadarCellTest, AllPlayersMeetTheSameCreatures) {
  const Ptr<RadarCell> cell = MakeCell(), other = MakeCell();
  _world.Step(10, 0.3f);
  const auto species = SpeciesOf(*cell);
  ASSERT_FALSE(species.empty());
  EXPECT_THAT(species, testing::Contains(testing::Not("")));
  EXPECT_EQ(species, SpeciesOf(*other));
  cell->ClearCell();
  EXPECT_TRUE(cell->GetDinoPoints().empty());
}

TEST_F(RadarCellTest, CreaturesAreSeenFromNearAndGoneWhenTheyWereCaught) {
  const Ptr<RadarCell> cell = MakeCell();
  _world.Step(10, 0.3f);
  const auto points = cell->GetDinoPoints();
  // It stays for longer than the test takes.
  const int64_t later = NetworkTimer::GetServerTime() / 1000 + 120;
  const auto found = std::ranges::find_if(points, [later](const auto& point) {
    return point->IsDinoChosen() && !point->GetRaidData() && point->GetNextSpawnCycleTime() > later;
  });
  ASSERT_NE(found, points.end());
  DinoPointController& point = **found;
  LocationManager::Instance().SetCurrentPlayerPos(point.Owner().Position());
  EXPECT_TRUE(WaitForModel(point));
  LocationManager::Instance().SetCurrentPlayerPos({5000, 0, 0});
  _world.Step(20, 0.3f);
  EXPECT_FALSE(point.Model());

  PlayerSave::Instance().CollectedSpawnPoint[point.GetPlaceId()] = int32_t(point.GetNextSpawnCycleTime());
  point.SetIsDinoCollected();
  LocationManager::Instance().SetCurrentPlayerPos(point.Owner().Position());
  _world.Step(20, 0.3f);
  EXPECT_TRUE(point.IsCollected());
  EXPECT_FALSE(point.Model());
}

TEST_F(RadarCellTest, TheTownFillsWhenItsContentCanBeHadAgain) {
  BundleManifest& content = AssetBundleManager::Instance().Manifest;
  Orvex::ServerManifest away;
  away.Assets["global.ab"] = {
      .URL = "http://127.0.0.1:1/global.ab", .Metadata = {{"crc", "0"}}, .Hash = std::vector<uint8_t>(20)};
  content.Use(away);
  const Ptr<RadarCell> cell = MakeCell();
  _world.Step(10, 0.3f);
  const auto points = cell->GetDinoPoints();
  const auto found = std::ranges::find_if(points, [](const auto& point) { return point->IsDinoChosen(); });
  ASSERT_NE(found, points.end());
  LocationManager::Instance().SetCurrentPlayerPos((*found)->Owner().Position());
  _world.Step(100, 0.3f);
  const auto countObjects = [] { return RadarManager::Instance().MapObjectAnchor().ChildCount(); };
  EXPECT_FALSE(_world.Find<RadarDinoController>());
  EXPECT_EQ(countObjects(), 0u);
  content.Use({});
  EXPECT_TRUE(WaitForModel(**found));
  EXPECT_TRUE(Engine::RepeatUntil([&] { return countObjects() > 0; }, [this] { _world.Step(0.3f); }));
}

TEST_F(RadarCellTest, ADroneFliesToItsCreatureAlsoWhenTheNextOneComesMeanwhile) {
  const auto cell = MakeCell();
  const auto place = MakePlaces(1, 0).begin()->second;
  Ptr<DroneLaunch> launch;
  DinoPointController& point = DinoPointFactory::CreateDinoPoint(
      {.PointId = place->PointId(),
       .PlaceId = place->Id(),
       .CenterPoint = HOME,
       .PlaceTypes = cell->GetDinoPoints().front()->LocationInfo()->TypeList,
       .CellId = GeolocUtils::ShortRangeCellId(place->PointId()),
       .OriginalEntry = place,
       .Launch = [&launch](const Ptr<DroneLaunch>& sent) { launch = sent; }});
  _world.Step(3, 0.3f);
  ASSERT_TRUE(point.IsDinoChosen());
  const std::string chosen = point.LocationInfo()->DinoGuid;
  point.OnDinoClicked(100);
  for (int i = 0; i < 50 && point.LocationInfo()->DinoGuid == chosen; i++) {
    point.DeSpawnDino();
    _world.Step(2, 0.3f);
  }
  ASSERT_NE(point.LocationInfo()->DinoGuid, chosen);
  EXPECT_EQ(launch->Spawn->DinoGuid, chosen);
}

TEST_F(RadarCellTest, TapsReachWhatIsSeenOfACreature) {
  const Ptr<RadarCell> cell = MakeCell();
  _world.Step(10, 0.3f);
  const auto points = cell->GetDinoPoints();
  const auto found = std::ranges::find_if(points, [](const auto& point) { return point->IsDinoChosen(); });
  ASSERT_NE(found, points.end());
  LocationManager::Instance().SetCurrentPlayerPos((*found)->Owner().Position());
  ASSERT_TRUE(WaitForModel(**found));
  const Engine::SceneObject& creature = (*found)->Model()->Owner();
  const auto isHitAt = [&](Engine::Vector3 place) {
    for (const auto& hit :
         _world.Get<Engine::Physics>().CastRay({place + Engine::Vector3(0, 200, 0), {0, -1, 0}}))
      if (&hit.Collider->Owner() == &creature) return true;
    return false;
  };
  EXPECT_TRUE(isHitAt(creature.Position()));
  const float length = creature.Scale().X;  // wings reach less far
  EXPECT_FALSE(isHitAt(creature.Position() + creature.Right() * length)) << "beside it";
}

TEST_F(RadarCellTest, WhateverIsLargeHasAPlaceOfItsOwn) {
  const Ptr<RadarCell> cell =
      RadarCell::Create(MakePlaces(40, 20), GeolocUtils::LongRangeCellId(HOME.Lat, HOME.Lng));
  _world.Step(10, 0.3f);
  const auto points = cell->GetDinoPoints();
  ASSERT_TRUE(std::ranges::any_of(points, [](const auto& point) { return bool(point->GetRaidData()); }));
  Engine::Ref<DinoPointController> neighbour;
  for (const auto& point : points) {
    const bool isTaken = cell->HasObjectAt(point->GetPlaceId());
    if (isTaken && point->IsDinoChosen()) neighbour = point;
    if (!point->GetRaidData()) continue;
    EXPECT_FALSE(isTaken) << "a boss in a chest can't be tapped";
    EXPECT_EQ(
        std::ranges::count(points, point->GetPlaceId(), [](const auto& one) { return one->GetPlaceId(); }),
        1);
  }
  ASSERT_TRUE(neighbour);
  LocationManager::Instance().SetCurrentPlayerPos(neighbour->Owner().Position());
  ASSERT_TRUE(WaitForModel(*neighbour));
  const Engine::Vector3 way = neighbour->Model()->Owner().Position() - neighbour->Owner().Position();
  EXPECT_GE(way.Length(), 26) << "the object's half and the creature's";
}

// Wherever the player walks, a creature is in sight, and a supply drop comes within reach every five minutes.
TEST_F(RadarCellTest, NoStreetOfTheTownStaysEmpty) {
  SunTimes::Instance().SetSunTimeInfo();
  constexpr float REACH = 150, SIGHT = 200, STEP = 25, LENGTH = 8000, LONGEST_WAY = 5 * 60 * 12 / 3.6f;
  const auto walk = [&](const OrvLatLng& start, Engine::Vector3 ahead) {
    _map.MapService().SetOrigin(start);
    std::vector<OrvLatLng> drops, creatures;
    std::set<uint64_t> cells;
    const auto addCell = [&](const OrvLatLng& at) {
      const uint64_t id = GeolocUtils::LongRangeCellId(at.Lat, at.Lng);
      if (!cells.insert(id).second) return;
      std::ranges::copy(RadarCell::SupplyDropsOfTown(at), std::back_inserter(drops));
      const Ptr<RadarCell> cell = RadarCell::Create(RadarCell::PlacesInTown(id), id);
      for (const auto& point : cell->GetDinoPoints()) creatures.push_back(point->CenterPoint());
      cell->ClearCell();
    };
    const auto isWithin = [](float reach, const std::vector<OrvLatLng>& things, const OrvLatLng& player) {
      return std::ranges::any_of(things, [&](const OrvLatLng& thing) {
        return GeolocUtils::DistanceInMeter(player, thing) <= reach;
      });
    };
    float lastDrop = 0, longestWay = 0, empty = 0, longestEmpty = 0;
    for (float way = 0; way < LENGTH; way += STEP) {
      const auto at = [&](Engine::Vector3 place) { return _map.MapService().FromVector3ToLatLng(place); };
      const Engine::Vector3 side(ahead.Z, 0, ahead.X);
      for (const float aside : {-SIGHT, SIGHT})
        for (const float forward : {-SIGHT, SIGHT}) addCell(at(ahead * (way + forward) + side * aside));
      const OrvLatLng player = at(ahead * way);
      if (isWithin(REACH, drops, player)) lastDrop = way;
      longestWay = std::max(longestWay, way - lastDrop);
      empty = isWithin(SIGHT, creatures, player) ? 0 : empty + STEP;
      longestEmpty = std::max(longestEmpty, empty);
    }
    EXPECT_LE(longestWay, LONGEST_WAY) << "to the next supply drop, from " << start.Lat;
    EXPECT_LE(longestEmpty, STEP) << "without a creature, from " << start.Lat;
  };
  // Blocks are larger near the equator.
  for (const OrvLatLng& start : {HOME, OrvLatLng{35.68, 139.69}, OrvLatLng{1.3, 103.85}})
    for (const Engine::Vector3 ahead : {Engine::Vector3(1, 0, 0), Engine::Vector3(0, 0, 1)})
      walk(start, ahead);
}

TEST(RadarCellCountsTest, HalfACreatureRoundsToTheEvenNumber) {
  CellProminenceData prominence;
  const auto counts = [&prominence](int32_t percentage, int32_t least, int32_t places) {
    prominence.ShortRangeDinoPercentage = percentage;
    prominence.MinShortRangeDinoAmount = least;
    const auto [nearby, far] = RadarCell::GetPlayableLocationCountPerRange(prominence, places);
    return std::pair(nearby, far);
  };
  EXPECT_EQ(counts(25, 0, 10), std::pair(2, 8));
  EXPECT_EQ(counts(35, 0, 10), std::pair(4, 6));
  EXPECT_EQ(counts(25, 5, 3), std::pair(5, 0));
}

}  // namespace
}  // namespace Zal
