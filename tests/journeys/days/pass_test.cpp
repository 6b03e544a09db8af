// A player collects a step of the battle pass while the line breaks.
#include "features/battle_pass/battle_pass_manager.h"
#include "tests/journeys/fixtures/days_fixture.h"
#include "tests/journeys/fixtures/pass_season.h"

namespace Zal {
namespace {

class PassLineJourney : public DaysFixture {
 protected:
  static bool IsCollected() { return BattlePassManager::Save().HasCollected(0, PassTrack::Free); }
};

TEST_F(PassLineJourney, ABrokenLineCostsNoStep) {
  _backend->Advance(UntilNextPassSeason());
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Pass));
  ASSERT_NO_FATAL_FAILURE(BreakLineDuring([this] { TapOnPopup("_collectButton"); }));
  if (!IsCollected()) {
    if (!PopupManager::Instance().IsPopupOpen()) ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Pass));
    TapOnPopup("_collectButton");
  }
  EXPECT_TRUE(RunUntil([] { return IsCollected(); }));
  EXPECT_TRUE(SeeRewards());
  LeavePicture("PassAfterTheLine");
}

}  // namespace
}  // namespace Zal
