// A player wins an incubator in the arena, lets it take its time, and opens it after a restart.
#include "commands/framework/command_ids.h"
#include "commands/new_day/daily_limits.h"
#include "engine/core/contains.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "features/battle_incubators/battle_incubator_controller.h"
#include "features/incubators/popup_incubator.h"
#include "tests/journeys/fixtures/battle_page_fixture.h"
#include "ui/battle_tab/battle_mode_menu_controller.h"

namespace Zal {
namespace {

class IncubatorJourney : public BattlePageFixture {
 protected:
  using State = BattleIncubator::State;

  void WinInTheArena() {
    Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
    ASSERT_TRUE(CollectFirstArena());
    MatchController& match = MatchController::Instance();
    match.Settings.GameMode = GameMode::Pvp_Legacy;
    match.SetAccountsIdInTheMatch({{match.MyAccountId}, {-30}});
    EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
    ASSERT_TRUE(FightToResult());
  }
  // The first place of the row.
  State Shown() const { return _world->Find<BattleIncubatorIcon>()->GetIconType(); }
  void TapPlace() {
    _world->Step(20, 0.05f);
    Engine::Tap(*_world->Find<BattleIncubatorIcon>()->Owner().Get<Engine::Button>());
    _world->Step();
  }
};

TEST_F(IncubatorJourney, AnIncubatorFromTheArenaIsStartedAndOpened) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  ASSERT_NO_FATAL_FAILURE(WinInTheArena());
  _world->Step(20, 0.1f);
  LeavePicture("IncubatorWon");
  LeaveResult();
  ASSERT_TRUE(OpenBattlePage());
  ASSERT_TRUE(TapThroughRewards()) << "he looks at them on the way";
  EXPECT_EQ(PlayerSave::Instance().Get<DailyLimitsSave>().DailyVictory, 1);
  ASSERT_TRUE(RunUntil([this] { return Shown() == State::Locked; }));
  _world->Step(40, 0.1f);
  LeavePicture("IncubatorWaits");
  TapPlace();
  ASSERT_TRUE(PopupManager::Instance().IsPopupOpen(PopupIncubator::POPUP_ID));
  _world->Step(10, 0.05f);
  LeavePicture("IncubatorOffer");
  TapOnPopup("_buyButton");
  ASSERT_TRUE(RunUntil([this] { return Shown() == State::Unlocked; }));
  _world->Step(10, 0.05f);
  LeavePicture("IncubatorRuns");
  TapPlace();
  _world->Step(10, 0.05f);
  LeavePicture("IncubatorAdvertisement");
  TapOnPopup("_closeButton");

  StartGame(Player::IsAbsent);
  Backend().Servers()->Advance(Orvex::TimeSpan::FromHours(24));  // the client learns it when it logs in
  ASSERT_TRUE(OpenBattlePage());
  ASSERT_TRUE(RunUntil([this] { return Shown() == State::OpenReady; }));
  const auto arena = Orvex::FindObject(_world->Find<BattleModeMenuController>()->Owner(), "_pvpTab");
  EXPECT_TRUE(RunUntil([&arena] {
    return Engine::Contains(arena->GetBelow<Engine::Text>()->GetText(), "Collect");
  })) << "whoever looks at the campaign reads where it waits";
  TapPlace();
  ASSERT_TRUE(RunUntil([] { return RewardCollectController::Instance().IsCollecting(); }));
  _world->Step(20, 0.1f);
  LeavePicture("IncubatorOpens");
  ASSERT_TRUE(TapThroughRewards());
  EXPECT_EQ(Shown(), State::Empty);
}

}  // namespace
}  // namespace Zal
