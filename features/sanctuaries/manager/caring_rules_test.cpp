#include "commands/sanctuaries/caring_rules.h"

#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/map/sanctuary_config.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {
namespace {

using Engine::New;
using Engine::Ptr;

class CaringRulesTest : public GamePopupFixture {
 protected:
  static Ptr<SanctuaryDinoObject> Placed(int64_t secondsAgo, int64_t openedAgo = 0) {
    const auto dino = New<SanctuaryDinoObject>();
    const int64_t now = RunningGame::Current().ServerTime() / 1000;
    dino->CreatureId = "mossback";
    dino->CreatureOwnerId = 7;
    dino->CreaturePlacementTimeSeconds = now - secondsAgo;
    dino->SanctuaryActivationTime = now - std::max(openedAgo, secondsAgo);
    return dino;
  }
};

TEST_F(CaringRulesTest, LevelsFollowThePoints) {
  SanctuaryLevelConfig levels;
  EXPECT_EQ(levels.GetLevelFromPoints(50), 1);
  levels.LevelPoints = {100, 300, 600};
  struct {
    int64_t Points;
    int32_t Level;
    float Progress;
  } const cases[] = {{0, 1, 0},        {50, 1, 0.5f}, {100, 2, 0}, {200, 2, 0.5f},
                     {299, 2, 0.995f}, {600, 4, 1},   {700, 4, 1}};
  for (const auto& [points, level, progress] : cases) {
    EXPECT_EQ(levels.GetLevelFromPoints(points), level) << points;
    EXPECT_FLOAT_EQ(levels.GetPercentProgressionFromPoint(points), progress) << points;
  }
  EXPECT_EQ(levels.GetAllowedCreatureCountByPlayerLevel(), 0);
  levels.PlayerLevel = {1, 2, 3};
  Status().Level = 2;
  EXPECT_EQ(levels.GetAllowedCreatureCountByPlayerLevel(), 2);
  Status().Level = 10;
  EXPECT_EQ(levels.GetAllowedCreatureCountByPlayerLevel(), 3);
}

TEST_F(CaringRulesTest, CareBringsLessUntilTheNeedIsBack) {
  const auto dino = Placed(0);
  SanctuaryCreatureNeeds needs;
  const auto ahead = CaringRules::DnaOfAllCare(needs, 1, &*dino)[CaringType::Food];
  ASSERT_EQ(ahead.size(), 3u);
  EXPECT_GT(ahead[0], ahead[1]);
  EXPECT_EQ(ahead[2], 1) << "it wants nothing more";
  EXPECT_EQ(CaringRules::DnaOfNextCare(needs, 1, &*dino, CaringType::Food), ahead[0]);
  SanctuaryCreatureNeedsEntry need;
  need.CreatureGuid = "mossback";
  need.CreatureOwnerId = 7;
  need.CaringTypeId = 191;
  need.CurrentNeedLevel = 2;
  needs.CreaturesNeeds = {need};
  EXPECT_EQ(CaringRules::DnaOfNextCare(needs, 1, &*dino, CaringType::Food), ahead[1]);
  EXPECT_EQ(CaringRules::DnaOfNextCare(needs, 1, &*dino, CaringType::Play),
            CaringRules::DnaOfNextCare({}, 1, &*dino, CaringType::Play))
      << "each kind of care for itself";
  EXPECT_EQ(CaringRules::DnaOfNextCare(needs, 1, nullptr, CaringType::Food), 1);
}

TEST_F(CaringRulesTest, ACreatureLeavesWhenItsTimeIsOverOrTheSanctuaryCloses) {
  const auto settings = DataManager::Instance().Data.SanctuaryConfig.Get();
  const int64_t stay = settings->DinoMaxTimeToStaySecond, open = settings->SanctuaryActiveDurationSecond;
  EXPECT_FALSE(Placed(stay - 10)->IsReleased());
  EXPECT_TRUE(Placed(stay)->IsReleased());
  EXPECT_TRUE(Placed(10, open)->IsReleased()) << "it has closed";
  EXPECT_LT(Placed(10, open)->GetEndOfDurationDnaRewardAmount(),
            Placed(10)->GetEndOfDurationDnaRewardAmount());

  SanctuaryObject sanctuary("48.2", "16.3");
  sanctuary.EnclosuresList = {New<SanctuaryEnclosureObject>()};
  sanctuary.EnclosuresList[0]->DinosList() = {Placed(stay), Placed(5)};
  EXPECT_EQ(sanctuary.GetDinoList().size(), 1u);
  EXPECT_EQ(sanctuary.GetEnclosureDinoCount(3), 0);
}

}  // namespace
}  // namespace Zal
