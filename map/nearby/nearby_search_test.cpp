#include "map/nearby/nearby_search.h"

#include <gtest/gtest.h>

#include "base/json/json_mapper.h"
#include "engine/core/error.h"
#include "map/nearby/place_requests.h"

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

TEST(PlaceRequestsTest, ValuesStayValuesAndSizesHaveLimits) {
  using GoogleAPI::Details, GoogleAPI::Photo;
  EXPECT_EQ(Details::Request("https://places", Details::Output::json, {.ApiKey = "k", .placeid = "a&b"}),
            "https://places/maps/api/place/details/json?placeid=a%26b&key=k");
  EXPECT_THROW(Details::Request("", Details::Output::xml, {.placeid = "a", .reference = "b"}),
               Engine::ArgumentError);
  EXPECT_EQ(Photo::Request("https://places", {.ApiKey = "k", .photoreference = "p", .maxheight = 1600}),
            "https://places/maps/api/place/photo?maxheight=1600&photoreference=p&key=k");
  EXPECT_THROW(Photo::Request("", {.maxheight = 300, .maxwidth = 2000}), Engine::ArgumentError);
  EXPECT_THROW(Photo::Request("", {}), Engine::ArgumentError);
}

}  // namespace Zal
