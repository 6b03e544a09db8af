// The places of the map, from the town of the backend to the client.
#include <gtest/gtest.h>
#include <set>

#include "backend/test_client.h"
#include "engine/files/temporary_folder.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town_places.h"
#include "net/services/geo_playable.h"
#include "net/services/geolocation.h"

namespace Backend {
namespace {

using OrvexNet::GeoPlayable::GeoPlayable;

class PlacesTest : public testing::Test {
 protected:
  GeoPlayable::Answer Ask(TestClient& client, const std::vector<std::string>& tokens) {
    const auto asked = client.Get<GeoPlayable>()->GetByIdsAsync(tokens);
    client.RunUntil([&] { return asked.IsDone(); });
    return asked.Result();
  }

  const Engine::TemporaryFolder Home, Folder;
};

TEST_F(PlacesTest, TheClientKeepsThePlacesThatItWasTold) {
  const uint64_t cell = Zal::GeolocUtils::ParentId(Zal::GeolocUtils::PointId(52.52, 13.4), 13);
  const std::string here = Zal::GeolocUtils::CellToken(cell);
  const std::string there =
      Zal::GeolocUtils::CellToken(Zal::GeolocUtils::GetCellNeighborsId(13, cell).front());
  const Servers backend({.Folder = Folder, .RequestHashWord = "fable", .RequestSigningWord = "quill"});
  TestClient client(Home, backend);
  ASSERT_EQ(client.LogIn(), "in");

  const GeoPlayable::Answer first = Ask(client, {here});
  ASSERT_FALSE(first.Error) << first.Error->ToText();
  ASSERT_TRUE(first.Locations);
  ASSERT_EQ(first.Locations->Items.size(), 1u);
  const auto& points = first.Locations->Items.front()->Groups.front()->Points;
  EXPECT_GT(points.size(), 10u);
  EXPECT_FALSE(points.front()->Id.empty());

  const GeoPlayable::Answer both = Ask(client, {there, here});
  ASSERT_TRUE(both.Locations);
  ASSERT_EQ(both.Locations->Items.size(), 2u);
  EXPECT_EQ(both.Locations->Items.front(), first.Locations->Items.front())
      << "it is the very one, and comes first";
  EXPECT_EQ(both.Locations->Items.back()->Id, there);

  EXPECT_TRUE(Ask(client, {"nowhere"}).Error);
}

TEST_F(PlacesTest, TheOtherServiceTellsTheSamePlacesAndThoseOfPartners) {
  const Servers backend({.Folder = Folder, .RequestHashWord = "fable", .RequestSigningWord = "quill"});
  TestClient client(Home, backend);
  ASSERT_EQ(client.LogIn(), "in");
  const uint64_t cell = Zal::GeolocUtils::ParentId(Zal::GeolocUtils::PointId(52.52, 13.4), 15);
  const auto finish = [&client](const Engine::Task<>& sent) {
    client.RunUntil([&] { return sent.IsDone(); });
  };

  const auto places = Engine::New<OrvexNet::Geoloc::PlayableLocations>(std::vector<uint64_t>{cell});
  finish(OrvexNet::Geoloc::PlayableLocations::SendAndFilter(places));
  ASSERT_TRUE(places->Continue() && places->Response());
  const auto* const header = places->Response()->parsedEntries.Find(cell);
  ASSERT_TRUE(header);
  std::set<std::string> told, expected;
  for (const auto& [_, place] : (*header)->locations) told.insert(place->googlePlaceId);
  for (const auto& place : Zal::PlacesOfTown(cell)) expected.insert(place.Id);
  EXPECT_FALSE(expected.empty());
  EXPECT_EQ(told, expected);

  const auto blacklist = Engine::New<OrvexNet::Geoloc::PlayableLocationBlacklist>(52.52, 13.4);
  finish(OrvexNet::Geoloc::PlayableLocationBlacklist::SendAndSet(blacklist));
  EXPECT_TRUE(blacklist->Continue());

  const OrvexNet::Geoloc::CenterPoint here{52.52, 13.4};
  const auto partners =
      Engine::New<OrvexNet::Geoloc::PartnerPlayableLocation>(here, "partner_bakery,no such partner");
  finish(partners->Send());
  ASSERT_TRUE(partners->Continue() && partners->Response());
  ASSERT_EQ(partners->Response()->partners.size(), 1u);
  const auto& shops = partners->Response()->partners.front().playableLocations;
  EXPECT_EQ(shops.size(), 121u);
  EXPECT_FALSE(shops.front()->partnerAddress.empty());
}

}  // namespace
}  // namespace Backend
