#include "map/world/spawns/radar_cell.h"

#include <gmock/gmock.h>

#include "data/records/creatures/creature_static_data.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "map/world/spawns/spawn_map_fixture.h"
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
  const auto found = std::ranges::find_if(points, [](const auto& point) { return point->IsDinoChosen(); });
  ASSERT_NE(found, points.end());
  DinoPointController& point = **found;
  LocationManager::Instance().SetCurrentPlayerPos(point.Owner().Position());
  EXPECT_TRUE(WaitForModel(point));
  LocationManager::Instance().SetCurrentPlayerPos({5000, 0, 0});
  _world.Step(20, 0.3f);
  EXPECT_FALSE(point.Model());

  PlayerSave::Instance().CollectedSpawnPoint[point.GetPlaceId()] = point.GetNextSpawnCycleTime();
  point.SetIsDinoCollected();
  LocationManager::Instance().SetCurrentPlayerPos(point.Owner().Position());
  _world.Step(20, 0.3f);
  EXPECT_TRUE(point.IsCollected());
  EXPECT_FALSE(point.Model());
}

TEST(RadarCellCountsTest, TheShareOfNearbyCreaturesIsRoundedToEvenNumbers) {
  CellProminenceData prominence;
  const auto counts = [&prominence](int32_t percentage, int32_t least, int32_t places) {
    prominence.ShortRangeDinoPercentage = percentage, prominence.MinShortRangeDinoAmount = least;
    const auto [nearby, far] = RadarCell::GetPlayableLocationCountPerRange(prominence, places);
    return std::pair(nearby, far);
  };
  EXPECT_EQ(counts(25, 0, 10), std::pair(2, 8));
  EXPECT_EQ(counts(35, 0, 10), std::pair(4, 6));
  EXPECT_EQ(counts(25, 5, 3), std::pair(5, 0));
}

}  // namespace
}  // namespace Zal
