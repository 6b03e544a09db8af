#include "map/nearby/nearby_search.h"

#include <gtest/gtest.h>

#include "base/json/json_mapper.h"

namespace Zal {

TEST(NearbySearchTest, AsksForPlacesNearby) {
  NearbySearchBuilder search("https://places.example", {51.5, -0.125}, "key");
  const std::string begin = "https://places.example/maps/api/place/nearbysearch/json?location=51.5,-0.125";
  EXPECT_EQ(search.Build(), begin + "&rankby=distance&key=key");
  search.Distance(500).PlaceType("park").LookUp("Fox & Hound");
  EXPECT_EQ(search.Build(), begin + "&radius=500&types=park&name=Fox%20%26%20Hound&key=key");
}

TEST(NearbySearchTest, ReadsTheAnswer) {
  const auto places = Orvex::JsonMapper::To<PlaceObjectCollection>(Orvex::JsonValue::Parse(
      R"({"status": "OK", "results": [{"name": "Park", "place_id": "p1", "geometry": {"location": {"lat": 51.5}}}]})"));
  ASSERT_EQ(places.Results.size(), 1);
  EXPECT_EQ(places.Results[0].Name, "Park");
  EXPECT_EQ(places.Results[0].Where.Place.Lat, 51.5);
}

}  // namespace Zal
