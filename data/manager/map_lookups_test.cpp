#include "data/framework/running_game.h"
#include "data/manager/data_manager_fixture.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/map/map_object_config.h"

namespace Zal {
namespace {

class MapLookupsTest : public DataManagerFixture, public RunningGame {
 protected:
  MapLookupsTest() { SetCurrent(this); }
  ~MapLookupsTest() override { SetCurrent(nullptr); }
  bool HasActiveSubscription() const override { return _isSubscriber; }

  bool _isSubscriber = false;
};

TEST_F(MapLookupsTest, APlaceGetsTheObjectOfTheHighestPriorityThatFits) {
  const auto ship = [this](const std::string& name, int priority, int limit, const std::string& type) {
    Ship("MapObjectConfig/" + name, R"({"$type": "MoCfg", "p": )" + std::to_string(priority) + R"(, "lm": )" +
                                        std::to_string(limit) + R"(, "tc": [{"t": ")" + type + "\"}]}");
  };
  ship("small", 1, 9, "park");
  ship("medium", 2, 3, "park");
  ship("other_medium", 2, 9, "park");
  ship("zoo_only", 8, 9, "zoo");
  ship("golden", 0, 9, "park");
  Ship("configuration/MapObjectConfigManager",
       R"({"$type": "MoCfgMg", "vc": [{"guid": "golden"}],
           "dc": [{"guid": "small"}, {"guid": "medium"}, {"guid": "other_medium"}, {"guid": "zoo_only"}]})");
  DataManager& manager = LoadPackage();
  const auto choose = [&manager](const char* type, int32_t countInCell) {
    const auto choice = manager.GetDefaultConfigForPlaces({1, {type}}, [=](auto&) { return countInCell; });
    EXPECT_EQ(choice.Config, manager.GetMapObjectConfig(choice.Guid));
    return choice.Guid;
  };
  EXPECT_EQ(choose("park", 2), "medium") << "the first of equals";
  EXPECT_EQ(choose("park", 3), "other_medium") << "the cell has enough of the first";
  EXPECT_EQ(choose("park", 9), "");
  EXPECT_EQ(choose("zoo", 0), "zoo_only");
  EXPECT_EQ(choose("school", 0), "");
  _isSubscriber = true;
  EXPECT_EQ(choose("park", 0), "golden");
}

TEST_F(MapLookupsTest, ObjectsAndChallengesComeFromDataAndFromLiveEvents) {
  Ship("MapObjectFeatureBase/cap", R"({"$type": "MoFIC", "c": 5})");
  Ship("MapObjectConfig/tower", R"({"$type": "MoCfg", "fl": [{"guid": "cap"}]})");
  Ship("PVEChallengeData/park", R"({"$type": "PveChDa", "pvecn": "Park"})");
  // The challenge of an event isn't in the table.
  Ship("festival/race", R"({"$type": "PveChDa", "pvecn": "Race"})");
  Ship("festival/race_feature", R"({"$type": "MoPvE", "pve": {"guid": "race"}})");
  DataManager& manager = LoadPackage();
  EXPECT_EQ(manager.GetPVEChallenge("park")->GetName(), "Park");
  EXPECT_FALSE(manager.GetPVEChallenge("race"));
  EXPECT_FALSE(manager.GetMapObjectConfig("festival"));

  const auto ofEvent = New<MapObjectConfig>();
  ofEvent->FeatureList.emplace_back("lost");
  ofEvent->FeatureList.emplace_back("race_feature");
  manager.EventMapObjectConfigs.Add("festival", ofEvent);
  EXPECT_EQ(manager.GetMapObjectConfig("festival"), ofEvent);
  EXPECT_EQ(manager.GetMapObjectConfig("tower")->GetFeatureList().at(0)->GetTemporaryGuid(), "cap");
  EXPECT_EQ(manager.GetPVEChallenge("race")->GetName(), "Race");
  EXPECT_FALSE(manager.GetPVEChallenge("desert"));
  EXPECT_FALSE(manager.GetPVEChallenge(""));
}

}  // namespace
}  // namespace Zal
