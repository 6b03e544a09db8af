#include "map/town/town_places.h"

#include <gtest/gtest.h>
#include <set>

#include "map/geo/geoloc_utils.h"

namespace Zal {

TEST(TownPlacesTest, EachPlaceLiesInOneCellAndStaysWhereItIs) {
  for (const OrvLatLng& somewhere :
       {OrvLatLng{52.52, 13.4}, OrvLatLng{-33.9, 151.2}, OrvLatLng{0.01, 179.999}}) {
    const uint64_t middle = GeolocUtils::ParentId(GeolocUtils::PointId(somewhere.Lat, somewhere.Lng), 13);
    std::vector<uint64_t> cells = GeolocUtils::GetCellNeighborsId(13, middle);
    cells.push_back(middle);
    std::set<std::string> ids;
    for (const uint64_t cell : cells) {
      const std::vector<TownPlace> places = PlacesOfTown(cell);
      const std::vector<TownPlace> again = PlacesOfTown(cell);
      ASSERT_GT(places.size(), 10u) << "there is much to find everywhere";
      ASSERT_EQ(places.size(), again.size());
      for (size_t i = 0; i < places.size(); i++) {
        EXPECT_TRUE(ids.insert(places[i].Id).second) << places[i].Id << " lies in two cells";
        EXPECT_EQ(GeolocUtils::ParentId(GeolocUtils::PointId(places[i].Where.Lat, places[i].Where.Lng), 13),
                  cell);
        EXPECT_EQ(places[i].Where, again[i].Where);
      }
    }
  }
  EXPECT_TRUE(PlacesOfTown(GeolocUtils::ParentId(GeolocUtils::PointId(0, 0), 3)).empty())
      << "that is half a continent";
}

TEST(TownPlacesTest, PlacesLieBesideTheHouses) {
  for (const OrvLatLng& somewhere : {OrvLatLng{52.52, 13.4}, OrvLatLng{-33.9, 151.2}}) {
    int houses = 0;
    for (const TownPlace& place :
         PlacesOfTown(GeolocUtils::ParentId(GeolocUtils::PointId(somewhere.Lat, somewhere.Lng), 13))) {
      EXPECT_FALSE(IsAmongHouses(place.Where)) << place.Id;
      houses += IsAmongHouses({place.Where.Lat + 0.0002, place.Where.Lng + 0.0002});
    }
    EXPECT_GT(houses, 10) << "some stand beside them";
  }
}

}  // namespace Zal
