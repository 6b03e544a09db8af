// A developer changes what his player has, and the day, with the menus for the game as a whole.
#include "commands/new_day/daily_limits.h"
#include "session/player/resource_manager.h"
#include "tests/journeys/fixtures/developer_fixture.h"

namespace Zal {
namespace {

class GameMenusJourney : public DeveloperFixture {
 protected:
  static int64_t Coins() { return ResourceManager::Instance().GetCurrencyAmount(2); }
  static DailyLimitsSave& Today() { return PlayerSave::Instance().Get<DailyLimitsSave>(); }
};

TEST_F(GameMenusJourney, CoinsAndANewDayStandAfterARestart) {
  const DeveloperMode developer;
  Play();
  OpenMenu(DebugMenuId::Currencies);
  Choose("Resource", "SOFTCASH");
  LeavePicture("CurrenciesMenu");
  const int64_t before = Coins();
  Press("Amount", "+1000");
  ASSERT_TRUE(RunUntil([&] { return Coins() == before + 1000; }));

  OpenMenu(DebugMenuId::Profile);
  Press("Arena wins today", "+1");
  ASSERT_TRUE(RunUntil([] { return Today().DailyVictory == 1; }));
  OpenMenu(DebugMenuId::Tools);
  LeavePicture("ToolsMenu");
  Press("Start new day");
  ASSERT_TRUE(RunUntil([] { return Today().DailyVictory == 0; }));

  Play();
  EXPECT_EQ(Coins(), before + 1000);
  EXPECT_EQ(Today().DailyVictory, 0);
}

}  // namespace
}  // namespace Zal
