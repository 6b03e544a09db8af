#include <gtest/gtest.h>

#include "core/setup/setup.h"
#include "engine/scene/template.h"
#include "events/map_events.h"
#include "events/store_events.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/location_manager.h"
#include "map/world/places/playable_location_manager.h"
#include "map/world/radar_manager.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using OrvexNet::GeoPlayable::GroupedPlayableLocation;
using OrvexNet::GeoPlayable::GroupedPlayablePoints;
using OrvexNet::GeoPlayable::PlayablePoint;

namespace {

Ptr<PlayablePoint> MakePoint(const std::string& id, double latitude, double longitude) {
  auto point = New<PlayablePoint>();
  point->Id = id;
  point->LngLat = {longitude, latitude};
  point->Tags = {"park"};
  return point;
}

struct FakeCell : IRadarCell {
  FakeCell(const LocationMap& places, uint64_t id) : Places(places), Id(id) {}
  const LocationMap& CellPointCollection() const override { return Places; }
  void CreateShortRangeCell() override { IsNear = true; }
  void ClearShortRangeCell() override { IsNear = false; }
  void ClearCell() override { IsCleared = true; }
  void ClearAndReloadCell() override { Reloads++; }
  void VipStatusChanged() override { Reloads++; }
  void PointOfInterestEventStarted(const Ptr<IPointOfInterestEvent>&) override {}
  void PointOfInterestEventEnd(const Ptr<IPointOfInterestEvent>&) override { EndedEvents++; }
  void SetStorage(const std::vector<OrvexNet::Geoloc::StorageEntry>&) override {}

  const LocationMap Places;
  const uint64_t Id;
  bool IsNear = false, IsCleared = false;
  int Reloads = 0, EndedEvents = 0;
};

}  // namespace

TEST(PlacesTest, TheFirstGroupOfACellCountsAndPlacesWithoutCoordinatesDont) {
  GroupedPlayableLocation location;
  location.Groups = {New<GroupedPlayablePoints>(), New<GroupedPlayablePoints>()};
  auto nowhere = New<PlayablePoint>();
  location.Groups[0]->Points = {MakePoint("a", 10, 20), nowhere, MakePoint("b", 10, 20),
                                MakePoint("c", 11, 20)};
  location.Groups[1]->Points = {MakePoint("d", 12, 20)};
  const auto places = PlayableLocationCollectionWrapper::Adapt(location);
  ASSERT_EQ(places->Locations.size(), 2u) << "of two at one point, the first stays";
  const Ptr<PlayableLocationWrapper> first = places->Locations.begin()->second;
  EXPECT_EQ(first->Id(), "a");
  EXPECT_EQ(first->PointId(), places->Locations.begin()->first);

  const auto copy = first->Clone();
  copy->OverrideTypes({"zoo"});
  EXPECT_EQ(first->Types(), std::vector<std::string>{"park"});
}

class PlaceManagerTest : public testing::Test {
 protected:
  PlaceManagerTest() {
    Setup::RunAll(_world);
    LocationManager::Instance().InitOrigin({52.52, 13.4});
    _world.Get<RadarCellMaker>().Make = [this](const IRadarCell::LocationMap& places, uint64_t id) {
      _cells.push_back(New<FakeCell>(places, id));
      return _cells.back();
    };
    Engine::Instantiate(Engine::Template<RadarManager>());
    _manager.Request = [this](OrvLatLng) {
      return Engine::Task<std::optional<PlacesOfCells>>::Done(_answer);
    };
  }
  static std::pair<uint64_t, Ptr<PlayableLocationCollectionWrapper>> PlacesAt(double latitude,
                                                                              double longitude) {
    GroupedPlayableLocation location;
    location.Groups = {New<GroupedPlayablePoints>()};
    location.Groups[0]->Points = {MakePoint("here", latitude, longitude)};
    return {GeolocUtils::LongRangeCellId(latitude, longitude),
            PlayableLocationCollectionWrapper::Adapt(location)};
  }

  Engine::World _world;
  std::vector<Ptr<FakeCell>> _cells;
  std::optional<PlacesOfCells> _answer;
  PlayableLocationManager& _manager = _world.AddObject("Places").Add<PlayableLocationManager>();
};

TEST_F(PlaceManagerTest, CellsComeAndGoWithTheAnswers) {
  _answer = PlacesOfCells{PlacesAt(52.52, 13.4), PlacesAt(52.6, 13.4)};
  _world.Step(4, 0.5f);
  EXPECT_TRUE(_cells.empty()) << "nobody knows where the player is";
  EventDelegate::OnMapCreated();
  _world.Step(4, 0.5f);
  ASSERT_EQ(_cells.size(), 2u);
  _world.Step(3, 0.5f);
  EXPECT_TRUE(_cells[0]->IsNear) << "the player stands in it";
  EXPECT_FALSE(_cells[1]->IsNear);
  EXPECT_EQ(_manager.ExtendWithNeighborhoodPoint({}, "near_", 50, {"park"}, {52.52, 13.4}),
            std::vector<std::string>{"near_park"});

  _answer.reset();
  _world.Step(30, 0.5f);
  _answer = PlacesOfCells{PlacesAt(52.52, 13.4)};
  _world.Step(30, 0.5f);
  EXPECT_EQ(_manager.GetRadarCells().size(), 2u) << "neither no answer nor a known cell changes anything";

  _answer = PlacesOfCells{PlacesAt(52.52, 13.4), PlacesAt(52.7, 13.4)};
  _world.Step(30, 0.5f);
  EXPECT_EQ(_cells.size(), 3u);
  EXPECT_TRUE(_cells[1]->IsCleared);
  EXPECT_FALSE(_cells[0]->IsCleared);
}

TEST_F(PlaceManagerTest, CellsHearAfterwardsWhatHasEndedDuringABattle) {
  _answer = PlacesOfCells{PlacesAt(52.52, 13.4), PlacesAt(52.6, 13.4)};
  _world.Step();
  EventDelegate::OnMapCreated();
  _world.Step(4, 0.5f);
  ASSERT_EQ(_cells.size(), 2u);
  _manager.Owner().SetActive(false);
  EventDelegate::FirePointOfInterestEventEnd(nullptr);
  EventDelegate::FireSubscriptionStatusCheckDone(true);
  _world.Step();
  for (const auto& cell : _cells) EXPECT_EQ(cell->EndedEvents + cell->Reloads, 0);
  _manager.Owner().SetActive(true);
  _world.Step(5, 0.1f);
  for (const auto& cell : _cells) EXPECT_EQ(cell->EndedEvents + cell->Reloads, 2);
}

}  // namespace Zal
