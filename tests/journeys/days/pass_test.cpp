// A player collects a step of the battle pass while the line breaks.
#include "features/battle_pass/battle_pass_manager.h"
#include "features/battle_pass/popup_battle_pass.h"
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
  const auto isPassOpen = [] { return PopupManager::Instance().IsPopupOpen(PopupBattlePass::POPUP_ID); };
  if (!isPassOpen()) TapOnPopup("_actionButton");  // of the season's announcement, which comes first
  ASSERT_TRUE(RunUntil(isPassOpen));
  _world->Step(20, 0.05f);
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
