#include <gmock/gmock.h>

#include "base/liveops/serialization_parser.h"
#include "core/country/country_code_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/tokens.h"
#include "events/map_events.h"
#include "features/live_events/fake_live_events.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "features/live_events/spawns/event_spawns.h"
#include "map/habitats/bucket_manager.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PointOfInterestTest : public testing::Test {
 protected:
  PointOfInterestTest() {
    RegisterAllRecords();
    _listeners.Add(EventDelegate::PointOfInterestEventStart, [this](const Ptr<IPointOfInterestEvent>& event) {
      _heard.push_back("+" + event->TrackingId);
    });
    _listeners.Add(EventDelegate::PointOfInterestEventEnd, [this](const Ptr<IPointOfInterestEvent>& event) {
      _heard.push_back("-" + event->TrackingId);
    });
  }
  ~PointOfInterestTest() override { DataManager::Destroy(); }

  Ptr<PointOfInterestEventV2> Add(const std::string& id, FakeLiveEvents::Window window,
                                  int32_t priority = 1) {
    const auto event = _events.Add<PointOfInterestEventV2>(id, window);
    const std::string json =
        R"({"poic": {"guid": ")" + id + R"(_config", "lm": 2, "p": )" + std::to_string(priority) +
        R"(, "tc": [{"t": "park,zoo"}], "fl": [{"ft": "InteractionCapFeature", "ic": {"c": 3}}]}})";
    Orvex::SerializationParser::FromJsonOverwrite(Orvex::JsonValue::Parse(json), *event);
    return event;
  }
  std::string EventAt(const char* type, int32_t countInCell) const {
    const auto event = _manager.TryGetEventForLocation(
        {.PointId = 1, .Types = {type}}, [countInCell](const auto&, const auto&) { return countInCell; });
    return event ? event->TrackingId : "";
  }
  std::vector<std::string> Heard() { return std::exchange(_heard, {}); }

  Engine::World _world;
  CountryCodeManager& _country = _world.AddObject("Country").Add<CountryCodeManager>();
  FakeLiveEvents _events{_world};
  PointOfInterestEventManager& _manager = _world.AddObject("Places").Add<PointOfInterestEventManager>();
  Engine::Listeners _listeners;
  std::vector<std::string> _heard;
};

TEST_F(PointOfInterestTest, TheEventOfTheHighestPriorityGetsThePlace) {
  Add("low", {-1, 9}, 1);
  Add("high", {-1, 9}, 5);
  _events.Fetch();
  EXPECT_EQ(EventAt("zoo", 1), "high");
  EXPECT_EQ(EventAt("zoo", 2), "") << "the cell is full";
  EXPECT_EQ(EventAt("bakery", 0), "");
  EXPECT_TRUE(DataManager::Instance().GetMapObjectConfig("high_config"));
}

TEST_F(PointOfInterestTest, EventsComeAndGo) {
  Add("now", {-1, 2});
  Add("soon", {1, 3});
  _events.Fetch();
  EXPECT_THAT(Heard(), ElementsAre("+now"));
  _events.All.clear();
  const auto fetchedAgain = Add("now", {-1, 2});
  Add("soon", {1, 3});
  _events.Fetch();
  EXPECT_THAT(Heard(), IsEmpty()) << "what it has on the map stays";
  EXPECT_EQ(_manager.GetEvent("now"), fetchedAgain);
  _events.Pass(1.5);
  EXPECT_THAT(Heard(), ElementsAre("+soon"));
  _events.Pass(1);
  EXPECT_THAT(Heard(), ElementsAre("-now"));
  _manager.EventInteractionCapReached("soon");
  _manager.EventInteractionCapReached("soon");
  EXPECT_THAT(Heard(), ElementsAre("-soon"));
  EXPECT_THAT(_manager.ActivePointOfInterestEvents(), IsEmpty());
}

TEST_F(PointOfInterestTest, AnEventIsOverForPlayersWhoUsedItUp) {
  Add("chest", {-1, 2});
  _manager.CountInteractions = [](const std::string&) { return 3; };
  _events.Fetch();
  EXPECT_FALSE(_manager.GetEvent("chest"));
  _manager.CountInteractions = [](const std::string&) { return 2; };
  _events.Fetch();
  EXPECT_TRUE(_manager.GetEvent("chest"));
}

TEST_F(PointOfInterestTest, ASpawnerNamesItsPlaceTypesAndTheirWeights) {
  DinoSpawnerFeatureObject feature;
  Orvex::SerializationParser::FromJsonOverwrite(
      Orvex::JsonValue::Parse(
          R"({"spd": {"csp": 60}, "plt": [{"rtbn": "park", "rtbw": 10}, {"rtbn": "Generic1"}]})"),
      feature);
  EXPECT_EQ(feature.GetPlaceTypes(), "park,Generic1");
  EXPECT_EQ(feature.GetTotalTypeWeight(), 1010);
  EXPECT_TRUE(feature.IsValid(""));
}

// Beside the one that an event puts on the map.
TEST_F(PointOfInterestTest, TheCreaturesOfAFurtherObjectAreKnown) {
  _world.AddObject("Spawns").Add<EventSpawns>();
  const std::string further =
      R"({"tc": [{"t": "park"}], "fl": [{"ft": "DinoSpawnerFeature", "di": {"spd": {"csp": 60}, "plt": [{"rtbn": "burrow"}]}}]})";
  const auto event = _events.Add<PointOfInterestEventV2>("dens", {-1, 2});
  Orvex::SerializationParser::FromJsonOverwrite(
      Orvex::JsonValue::Parse(
          R"({"poic": {"guid": "den", "tc": [{"t": "park"}], "fl": [{"ft": "MapObjectSpawnerFeature", "mos": {"mdsc": )" +
          further + R"(, "mvsc": )" + further + "}}]}}"),
      *event);
  _events.Fetch();
  EXPECT_TRUE(BucketManager::Instance().isSuportedType("burrow"));
  _events.Pass(3);
  EXPECT_FALSE(BucketManager::Instance().isSuportedType("burrow"));
}

}  // namespace
}  // namespace Zal
