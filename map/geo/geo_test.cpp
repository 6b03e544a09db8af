#include <gmock/gmock.h>

#include "data/framework/running_game.h"
#include "map/geo/geoloc_utils.h"
#include "map/geo/map_projection.h"
#include "map/geo/sunlight.h"

namespace Zal {

using Orvex::DateTime;
using testing::Contains;
using testing::SizeIs;

TEST(GeolocUtilsTest, PlacesLieInCellsOfTwoSizes) {
  const uint64_t point = GeolocUtils::PointId(48.8584, 2.2945);
  EXPECT_EQ(GeolocUtils::CellLevel(point), 30);
  EXPECT_EQ(GeolocUtils::CellLevel(GeolocUtils::LongRangeCellId(point)), 13);
  EXPECT_EQ(GeolocUtils::CellLevel(GeolocUtils::ShortRangeCellId(48.8584, 2.2945)), 15);
  const uint64_t cell = GeolocUtils::LongRangeCellId(point);
  EXPECT_EQ(GeolocUtils::CellFromToken(GeolocUtils::CellToken(cell)), cell);
  EXPECT_EQ(GeolocUtils::CellFromToken("no cell"), 0);
  const std::vector<uint64_t> neighbours = GeolocUtils::GetCellNeighborsId(13, cell);
  EXPECT_THAT(neighbours, SizeIs(8));
  for (const uint64_t neighbour : neighbours)
    EXPECT_THAT(GeolocUtils::GetCellNeighborsId(13, neighbour), Contains(cell));
  EXPECT_EQ(GeolocUtils::LongIdToInt(1'000'000'000), 0);
  EXPECT_EQ(GeolocUtils::LongIdToInt(UINT64_MAX), 709'551'615);
}

TEST(GeolocUtilsTest, MeasuresDistancesAlongTheGround) {
  EXPECT_NEAR(GeolocUtils::DistanceInMeter(48.8584, 2.2945, 51.5007, -0.1246), 340'700, 700);
  for (double latitude = -89; latitude < 90; latitude += 0.37)
    EXPECT_EQ(GeolocUtils::DistanceInMeter({latitude, 12.5}, {latitude, 12.5}), 0) << latitude;
  const double toEdge = GeolocUtils::DistanceInMeterToEdge(48.8584, 2.2945, 13);
  EXPECT_GT(toEdge, 0);
  EXPECT_LT(toEdge, 700);
}

TEST(GeolocUtilsTest, TellsTheHourByTheSun) {
  const std::pair<double, int32_t> cases[] = {{7.5, 0}, {-7.5, -1}, {-15, -1}, {-15.1, -2}, {180, 12}};
  for (const auto& [longitude, hours] : cases) EXPECT_EQ(GeolocUtils::UtcTimeOffset(longitude), hours);
}

TEST(MapProjectionTest, LaysTheGroundFlatInMetres) {
  const OrvLatLng london{51.511, -0.085};
  const MapProjection projection(london);
  const OrvLatLng place{51.515, -0.078};
  const Engine::Vector3 position = projection.ToScene(place);
  EXPECT_NEAR(position.Length(), GeolocUtils::DistanceInMeter(london, place), 4);
  EXPECT_GT(position.X, 0);
  EXPECT_GT(position.Z, 0);
  EXPECT_NEAR(projection.ToPlace(position).Lat, place.Lat, 1e-6);
  EXPECT_NEAR(projection.ToPlace(position).Lng, place.Lng, 1e-6);
  // Around the date line, too.
  EXPECT_LT(MapProjection({10, 179.999}).ToScene({10, -179.999}).Length(), 300);
  EXPECT_NEAR(MapProjection({10, 179.999}).ToPlace({1000, 0, 0}).Lng, -179.9919, 1e-3);
}

TEST(SunlightTest, FindsSunriseAndSunset) {
  const auto clock = [](int hour, int minute) { return hour * 60 + minute; };
  const Sunlight london = Sunlight::On(DateTime(2024, 6, 21), {51.5, -0.12}, 0);
  EXPECT_NEAR(*london.Sunrise, clock(3, 43), 2);
  EXPECT_NEAR(*london.Sunset, clock(20, 22), 2);
  const Sunlight tokyo = Sunlight::On(DateTime(2024, 12, 21), {35.68, 139.69}, 9);
  EXPECT_NEAR(*tokyo.Sunrise, clock(6, 47), 2);
  EXPECT_NEAR(*tokyo.Sunset, clock(16, 32), 2);
  const Sunlight summer = Sunlight::On(DateTime(2024, 6, 21), {78, 15}, 1);
  EXPECT_FALSE(summer.Sunrise || summer.Sunset);
  EXPECT_TRUE(summer.IsUpAtTheEnd);
  // Where it sets around midnight, the last minute still belongs to the day.
  for (double latitude = 60; latitude < 67; latitude += 0.02) {
    for (int day = 1; day <= 30; day++) {
      const Sunlight light = Sunlight::On(DateTime(2024, 6, day), {latitude, 3}, 0);
      EXPECT_LT(light.Sunrise.value_or(0), 24 * 60);
      EXPECT_LT(light.Sunset.value_or(0), 24 * 60);
    }
  }
}

}  // namespace Zal
