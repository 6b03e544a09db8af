// A player who comes back each day finds his gifts, and gets each once.
#include "engine/device/device.h"
#include "engine/interface/dialog_body.h"
#include "features/daily_login/big_gift.h"
#include "features/daily_login/daily_login_manager.h"
#include "features/daily_login/popup_daily_login.h"
#include "features/login_calendar/popup_login_calendar.h"
#include "session/player/player_save.h"
#include "store/subscription/popup_vip_subscription.h"
#include "tests/journeys/fixtures/days_fixture.h"
#include "ui/popups/generic/store_popups.h"

namespace Zal {
namespace {

class GiftsJourney : public DaysFixture {
 protected:
  // Somebody is there who sees what opens by itself.
  void PlayAwake() {
    StartGameAs(Words("ann"));
    ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().Has<LoginCalendarSave>(); }));
    _world->Get<Engine::Device>().TestLab = {};
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  }
  static bool IsCalendarOpen() { return PopupManager::Instance().IsPopupOpen(PopupLoginCalendar::POPUP_ID); }
  bool SeeCalendar() { return ReadUntil(&IsCalendarOpen); }
  void TapToday() {
    for (const auto& cell : _world->FindAll<CalendarCell>()) {
      if (cell->GetLook() != CalendarCell::Look::Ready) continue;
      Engine::Tap(*cell->Owner().Get<Engine::Button>());
      return;
    }
    FAIL() << "no gift is ready";
  }
  static bool IsWaiting() { return DailyLoginManager::HasRewardsAvailable(); }
};

TEST_F(GiftsJourney, EachDayBringsOneGiftAlsoAfterARestart) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Gift));
  LeavePicture("GiftsOfTheDay");
  TapOnPopup("_collectTodayButton");
  ASSERT_TRUE(SeeRewards());
  EXPECT_FALSE(IsWaiting());
  ASSERT_NO_FATAL_FAILURE(Play());
  EXPECT_FALSE(IsWaiting());
  ASSERT_NO_FATAL_FAILURE(PlayNextDay());
  EXPECT_TRUE(IsWaiting());
  EXPECT_EQ(DailyLoginManager::Save().DailyLoginCountGrid, 1);
}

TEST_F(GiftsJourney, ABigGiftWaitsForWhoWantsToJoinAndCannotPayYet) {
  ASSERT_NO_FATAL_FAILURE(Play());
  GetDailyLoginDailyReset_Request week;
  week.IsCheatActive = true;
  week.CheatTotalLogins = 7;
  const auto asked = Ask(week);
  ASSERT_TRUE(RunUntil([&asked] { return asked.IsDone(); }));
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Gift));
  const auto collect = [this] {
    _world->Find<Engine::DialogBody>()->SetVerticalPosition(0);
    _world->Step();
    TapPart(_world->FindAll<BigGift>().front()->Owner(), "_collectButton");
    SeePopup(PopupVipSubscription::POPUP_ID);
  };
  collect();
  _world->Get<Engine::Device>().Questions.UsualAnswer = [](const Engine::SystemQuestion& question) {
    return question.Answers.size() - 1;
  };
  TapOnPopup("_buyButton");
  SeePopup(PopupStoreError::POPUP_ID);
  TapOnPopup("_okButton");
  collect();
  TapOnPopup("_closeButton");
  ASSERT_TRUE(SeeRewards());
  EXPECT_EQ(DailyLoginManager::Save().CollectedBigGiftsLoginCount, 7);
}

TEST_F(GiftsJourney, TheDeviceRemindsWhoeverLeavesOfTheNextGift) {
  ASSERT_NO_FATAL_FAILURE(Play());
  _world->SetPaused(true);
  const auto& waiting = _world->Get<Engine::Device>().Notifications.Scheduled();
  EXPECT_TRUE(std::ranges::any_of(waiting, [](const Engine::Notification& each) {
    return each.Content.Text == "Coins are waiting for you today. Come and collect them!";
  }));
}

TEST_F(GiftsJourney, CalendarsOpenByThemselvesEachDay) {
  ASSERT_NO_FATAL_FAILURE(PlayAwake());
  ASSERT_TRUE(SeeCalendar());
  _world->Step(20, 0.05f);
  LeavePicture("Calendar");
  ASSERT_NO_FATAL_FAILURE(TapToday());
  ASSERT_TRUE(SeeRewards());
  _world->Step(20, 0.05f);
  LeavePicture("OtherCalendar");
  TapOnPopup("_collectButton");
  ASSERT_TRUE(SeeRewards());
  ASSERT_TRUE(RunUntil([] { return !IsCalendarOpen(); }));
  EXPECT_FALSE(LoginCalendarManager::HasRewardReady());
  _backend->Advance(Orvex::TimeSpan::FromDays(1));
  ASSERT_NO_FATAL_FAILURE(PlayAwake());
  EXPECT_TRUE(SeeCalendar());
}

TEST_F(GiftsJourney, ABrokenLineCostsNoGift) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Gift));
  ASSERT_NO_FATAL_FAILURE(BreakLineDuring([this] { TapToday(); }));
  if (IsWaiting()) ASSERT_NO_FATAL_FAILURE(TapToday());
  EXPECT_TRUE(RunUntil([] { return !IsWaiting(); }));
  EXPECT_EQ(DailyLoginManager::Save().TotalGridDaysCollected, 1);
}

TEST_F(GiftsJourney, ABrokenLineCostsNothingOfACalendar) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_NO_FATAL_FAILURE(Open(MapButtonPlace::Calendar));
  const std::string calendar = LoginCalendarManager::VisibleCalendars().front()->TrackingId;
  const auto isWaiting = [calendar] {
    return !LoginCalendarManager::Save().CalendarProgressDict.at(calendar).UncollectedSegmentIndexes.empty();
  };
  ASSERT_TRUE(isWaiting());
  ASSERT_NO_FATAL_FAILURE(BreakLineDuring([this] { TapToday(); }));
  if (isWaiting()) ASSERT_NO_FATAL_FAILURE(TapToday());
  EXPECT_TRUE(RunUntil([&] { return !isWaiting(); }));
}

}  // namespace
}  // namespace Zal
