/*
 * Checks the way from a badge back to the achievements that award it, over links between three
 * tables. The records are shipped as JSON, made into units and delivered to the data manager as if
 * by the server, and then the lookup runs on them.
 */
#include "data/manager/authored_units.h"
#include "data/manager/data_manager_fixture.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/resources/collectible_type_data.h"

namespace Zal {
namespace {

using AchievementLookupsTest = DataManagerFixture;

TEST_F(AchievementLookupsTest, ABadgeKnowsTheAchievementsThatAwardIt) {
  Ship("CollectibleData/star", R"({"$type": "BaDa", "clid": "star"})");
  Ship("CollectibleData/moon", R"({"$type": "BaDa", "clid": "moon"})");
  Ship("RewardData/the_star", R"({"$type": "RewCoDa", "cltbda": {"guid": "star"}})");
  Ship("RewardData/nothing", R"({"$type": "RewCoDa"})");
  // The reward without a collectible comes first, so the search has to go past it, and the star
  // stands twice, yet the achievement may be counted once.
  Ship("RewardData/stars", R"({"$type": "RewLi", "rl": [
      {"r": {"guid": "nothing"}}, {"r": {"guid": "the_star"}}, {"r": {"guid": "the_star"}}]})");
  Ship("AchievementV2Data/ascend", R"({"$type": "AcV2Da", "rwd": {"guid": "stars"}})");
  // Has no reward list, so the lookup must skip it.
  Ship("AchievementV2Data/begin", R"({"$type": "AcV2Da"})");
  DataManager& manager = DataManager::Instance();
  const DataManagerRequiredData delivered(MakeAuthoredUnits(DataFiles(_package)));
  manager.InitializeFromServer(delivered, nullptr, DataLoad::Full);  // achievements come from the server only

  const auto awarding = [&](const std::string& badge) {
    return manager.GetAchievementAwardCollectible(*manager.Data.CollectibleData.Find(badge));
  };
  ASSERT_EQ(awarding("star").size(), 1u);
  EXPECT_EQ(awarding("star").At("ascend"), manager.GetAchievementV2DataFromGuid("ascend"));
  // The moon exists as a badge, but no reward gives it.
  EXPECT_TRUE(awarding("moon").empty());
}

}  // namespace
}  // namespace Zal
