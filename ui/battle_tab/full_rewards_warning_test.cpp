#include "ui/battle_tab/full_rewards_warning.h"

#include "commands/battle_incubators/battle_incubator.h"
#include "ui/popups/game_popup_fixture.h"

namespace Zal {

class FullRewardsWarningTest : public GamePopupFixture, public testing::WithParamInterface<const char*> {};

TEST_P(FullRewardsWarningTest, ComesOnceToEachPlayer) {
  PlayerSave::Instance().Get<BattleIncubatorSave>().BattleIncubatorList.resize(
      BattleIncubatorSave::SLOT_COUNT);
  int battles = 0;
  const Callback<> fight = Always([&battles] { battles++; });
  WarnOfFullRewards(fight);
  EXPECT_EQ(battles, 0);
  Tap("_okButton");
  EXPECT_EQ(battles, 1);
  WarnOfFullRewards(fight);
  EXPECT_EQ(battles, 2) << "he knows";
}

INSTANTIATE_TEST_SUITE_P(OnOneDevice, FullRewardsWarningTest, testing::Values("she", "he after her"));

}  // namespace Zal
