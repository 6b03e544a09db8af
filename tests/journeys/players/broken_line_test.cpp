// A player whose line to the game server breaks in the middle of his battle, with which the server goes on.
#include "commands/framework/command_ids.h"
#include "core/util/localize.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/login/popup_internet_disconnected.h"
#include "session/login/popup_network_error.h"
#include "tests/journeys/fixtures/quick_player.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "tests/session/line.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {
namespace {

class BrokenLineJourney : public SharedBackendFixture {
 protected:
  // The line ends after those who use it.
  ~BrokenLineJourney() override { _world.reset(); }

  void BeginBattle() {
    StartBackend({.Level = 12});
    _line.emplace(_backend->GamePort());
    StartGameAs(Words("own"));
    _world->Find<OrvexNetWrapper>()->Settings->Values["GameServerPort"] = int64_t{_line->Port()};
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
    MatchController& match = MatchController::Instance();
    match.Settings.GameMode = GameMode::Pvp_Legacy;
    match.SetAccountsIdInTheMatch({{match.MyAccountId}, {-30}});
    EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
    _listeners.Add(EventDelegate::ActionChoose, [this](int64_t) { _choices++; });
  }
  // The player chooses what has to be chosen, and sees it quickly.
  bool PlayUntil(const std::function<bool()>& isOver) {
    return Engine::RepeatUntil(isOver, [&] {
      _player->Play();
      _world->Step(0.5f);
    });
  }
  // Up to his choice in this turn or a later one.
  bool PlayUntilTurn(int32_t turn) {
    if (!_player) _player.emplace();
    return PlayUntil([turn] { return IsAskedInTurn(turn); });
  }
  static bool IsAskedInTurn(int32_t turn) {
    const MatchController& match = MatchController::Instance();
    return match.CurrentPhase() == MatchPhase::ActionChoice && match.CurrentTurn >= turn;
  }
  // His choice reaches the server.
  bool Choose() {
    _player->Play();
    return RunUntil([this, earlier = _choices] { return _choices > earlier; });
  }
  static bool IsToldOfLoss() {
    const PopupManager& popups = PopupManager::Instance();
    return popups.IsPopupOpen(PopupNetworkError::POPUP_ID) ||
           popups.IsPopupOpen(PopupInternetDisconnected::POPUP_ID);
  }
  void PlayToEnd() {
    EXPECT_TRUE(PlayUntil([this] { return bool(_world->Find<ResultLayoutController>()); }));
    EXPECT_FALSE(IsToldOfLoss());
  }

  std::optional<Backend::Line> _line;
  std::optional<QuickPlayer> _player;
  int _choices = 0;
  Engine::Listeners _listeners;
};

TEST_F(BrokenLineJourney, AShortGapCostsNoTurn) {
  ASSERT_NO_FATAL_FAILURE(BeginBattle());
  ASSERT_TRUE(PlayUntilTurn(0));
  const int32_t turn = MatchController::Instance().CurrentTurn;

  // He chooses while the line is away, for longer than a choice usually waits for its answer.
  _line->Break();
  _player->Play();
  _world->Step(150, 0.1f);
  _line->Mend();
  ASSERT_TRUE(RunUntil([this] { return _choices == 1; }));
  ASSERT_TRUE(PlayUntilTurn(turn + 1));

  // The server plays a whole turn without him.
  _line->Break();
  ASSERT_TRUE(RunUntil([this] { return _line->Refusals >= 2; }));
  _backend->Advance(Orvex::TimeSpan::FromSeconds(40));
  _line->Mend();
  ASSERT_TRUE(RunUntil([turn] { return IsAskedInTurn(turn + 2); }));
  EXPECT_TRUE(Choose());
  ASSERT_TRUE(PlayUntilTurn(turn + 3));

  // Nobody tells the client that its connection is dead.
  _line->Freeze();
  ASSERT_TRUE(Engine::RepeatUntil([] { return !LoginManager::Instance().IsConnected(); },
                                  [this] {
                                    Orvex::MonotonicTime::LetPass(Orvex::TimeSpan::FromSeconds(0.1));
                                    _world->Step(0.02f);
                                  }));
  EXPECT_TRUE(Choose());
  EXPECT_FALSE(IsToldOfLoss());
  PlayToEnd();
}

TEST_F(BrokenLineJourney, WhoseLineStaysAwayIsAskedAndComesBackIntoHisBattle) {
  ASSERT_NO_FATAL_FAILURE(BeginBattle());
  ASSERT_TRUE(PlayUntilTurn(0));
  _line->Break();
  ASSERT_TRUE(Engine::RepeatUntil(&IsToldOfLoss, [this] { _world->Step(0.5f); }));
  LeavePicture();
  _line->Mend();
  TapPopup();
  ASSERT_TRUE(RunUntil([] { return !IsToldOfLoss() && LoginManager::Instance().IsConnected(); }));
  PlayToEnd();
}

TEST_F(BrokenLineJourney, WhoseBattleEndsMeanwhileSeesItsResultAtOnce) {
  ASSERT_NO_FATAL_FAILURE(BeginBattle());
  ASSERT_TRUE(PlayUntilTurn(0));
  _line->Break();
  ASSERT_TRUE(RunUntil([this] { return _line->Refusals >= 2; }));
  for (int i = 0; i < 60; ++i) _backend->Advance(Orvex::TimeSpan::FromSeconds(10));
  _line->Mend();
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsConnected(); }));
  const double back = _world->Clock.UnscaledTime();
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<ResultLayoutController>()); }));
  EXPECT_LT(_world->Clock.UnscaledTime() - back, 3);
}

TEST_F(BrokenLineJourney, WhoseMatchIsCalledOffMeanwhileIsTold) {
  _listeners.Add(EventDelegate::ReadyToGoInBattle, [this] { _line->Break(); });
  ASSERT_NO_FATAL_FAILURE(BeginBattle());
  ASSERT_TRUE(RunUntil([this] { return _line->Refusals >= 1; }));
  _backend->Advance(Orvex::TimeSpan::FromSeconds(31));
  _line->Mend();
  EXPECT_EQ(SeePopup(PopupOk::POPUP_ID), Localize("IDS_BATTLE_ERROR_MATCH_TIMED_OUT_DESC"));
}

}  // namespace
}  // namespace Zal
