// A player who comes back each day finds his gifts, and gets each once.
#include "engine/device/device.h"
#include "events/reward_events.h"
#include "features/daily_login/daily_login_manager.h"
#include "features/daily_login/popup_daily_login.h"
#include "features/login_calendar/popup_login_calendar.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/scene/reward_view.h"
#include "session/login/login_manager.h"
#include "session/login/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "tests/session/line.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/shell/ui_manager.h"

namespace Zal {
namespace {

class GiftsJourney : public SharedBackendFixture {
 protected:
  GiftsJourney() {
    StartBackend({.Level = 5});
    _line.emplace(_backend->GamePort());
  }
  // The line ends after those who use it.
  ~GiftsJourney() override { _world.reset(); }

  void Play() {
    StartGameAs(Words("ann"));
    _world->Find<OrvexNetWrapper>()->Settings->Values["GameServerPort"] = int64_t{_line->Port()};
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<MapButtons>()); }));
    _world->Step(20, 0.05f);
  }
  // Somebody is there who sees what opens by itself.
  void PlayAwake() {
    StartGameAs(Words("ann"));
    ASSERT_TRUE(RunUntil([] { return PlayerSave::Instance().Has<LoginCalendarSave>(); }));
    _world->Get<Engine::Device>().TestLab = {};
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  }
  static bool IsCalendarOpen() { return PopupManager::Instance().IsPopupOpen(PopupLoginCalendar::POPUP_ID); }
  void OpenGifts() {
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<MapButtons>()->Find(MapButtonPlace::Gift)); }));
    LeavePicture("GiftOnMap");
    Engine::Tap(*_world->Find<MapButtons>()->Find(MapButtonPlace::Gift));
    _world->Step(20, 0.05f);
    LeavePicture("Gifts");
  }
  void TapToday() {
    for (const auto& cell : _world->FindAll<CalendarCell>()) {
      if (cell->GetLook() != CalendarCell::Look::Ready) continue;
      Engine::Tap(*cell->Owner().Get<Engine::Button>());
      return;
    }
    FAIL() << "no gift is ready";
  }
  bool SeeRewards() {
    if (!RunUntil([this] { return bool(_world->Find<RewardView>()); })) return false;
    _world->Step(6, 0.05f);
    LeavePicture("GiftReward");
    return RunUntil([] {
      EventDelegate::OnRewardAction();
      return !RewardCollectController::Instance().IsCollecting();
    });
  }
  static bool IsWaiting() { return DailyLoginManager::HasRewardsAvailable(); }

  std::optional<Backend::Line> _line;
};

TEST_F(GiftsJourney, EachDayBringsOneGiftAlsoAfterARestart) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_NO_FATAL_FAILURE(OpenGifts());
  ASSERT_NO_FATAL_FAILURE(TapToday());
  ASSERT_TRUE(SeeRewards());
  EXPECT_FALSE(IsWaiting());
  ASSERT_NO_FATAL_FAILURE(Play());
  EXPECT_FALSE(IsWaiting());
  _backend->Advance(Orvex::TimeSpan::FromDays(1));
  ASSERT_NO_FATAL_FAILURE(Play());
  EXPECT_TRUE(IsWaiting());
  EXPECT_EQ(DailyLoginManager::Save().DailyLoginCountGrid, 1);
}

TEST_F(GiftsJourney, CalendarsOpenByThemselvesOnceADay) {
  ASSERT_NO_FATAL_FAILURE(PlayAwake());
  ASSERT_TRUE(RunUntil(&IsCalendarOpen));
  _world->Step(20, 0.05f);
  LeavePicture("Calendar");
  ASSERT_NO_FATAL_FAILURE(TapToday());
  ASSERT_TRUE(SeeRewards());
  _world->Step(20, 0.05f);
  LeavePicture("OtherCalendar");
  // Closing collects what is left.
  TapOnPopup("_closeButton");
  ASSERT_TRUE(SeeRewards());
  ASSERT_TRUE(RunUntil([] { return !IsCalendarOpen(); }));
  EXPECT_FALSE(LoginCalendarManager::HasRewardReady());
  _backend->Advance(Orvex::TimeSpan::FromDays(1));
  ASSERT_NO_FATAL_FAILURE(PlayAwake());
  EXPECT_TRUE(RunUntil(&IsCalendarOpen));
}

TEST_F(GiftsJourney, ABrokenLineCostsNoGift) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_NO_FATAL_FAILURE(OpenGifts());
  _line->Break();
  ASSERT_NO_FATAL_FAILURE(TapToday());
  _world->Step(20, 0.05f);
  _line->Mend();
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsConnected(); }));
  ASSERT_TRUE(RunUntil([] { return !UIManager::Instance().IsInputsAllBlocked(); }));
  if (IsWaiting()) ASSERT_NO_FATAL_FAILURE(TapToday());
  EXPECT_TRUE(RunUntil([] { return !IsWaiting(); }));
  EXPECT_EQ(DailyLoginManager::Save().TotalGridDaysCollected, 1);
}

}  // namespace
}  // namespace Zal
