// The way into a battle and out of it.
#include "battle/match/match_controller.h"
#include "battle/match/match_loader.h"
#include "battle/match/unit_manager.h"
#include "battle/model/battle_input_parameters.h"
#include "battle/model/match_ended.h"
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "engine/rendering/camera.h"
#include "events/battle_tab_events.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "events/reward_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "features/matchmaking/match_making_main.h"
#include "features/navigation/navigation_controller.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/login/login_manager.h"
#include "session/player/resource_manager.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/battle_fixture.h"
#include "tests/journeys/fixtures/quick_player.h"
#include "ui/battle/choices/ability_slot_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/results/result_layout_controller.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {
namespace {

class BattleJourney : public BattleFixture {
 protected:
  // Against the computer. The player chooses his first ability in each turn.
  bool FightMission(const std::string& mission) {
    MatchController& match = MatchController::Instance();
    match.Settings.GameMode = GameMode::Campaign;
    match.SetAccountsIdInTheMatch({{LoginManager::Instance().AccountId()}, {-30}});
    const auto options = New<Parameters>();
    options->addParam(BattleInputCommandParameters::CAMPAIGN_MISSION_ID, mission);
    options->addParam(BattleInputCommandParameters::PVE_DINO_PLAYER, std::vector<std::string>{"mossback"});
    EventDelegate::OnExecuteCommand(CommandIds::CREATE_MATCH, options);
    // He taps once more before he sees it.
    EXPECT_TRUE(RunUntil([&match] { return match.PlayerHasSentJoinRequest; }));
    EventDelegate::OnExecuteCommand(CommandIds::CREATE_MATCH, options);
    return PlayUntil([this] {
      const auto slot = _world->Find<AbilitySlotController>();
      if (slot && Engine::WhatBlocksTap(*slot).empty()) Engine::Tap(*slot);
      return _world->Find<ResultLayoutController>() != nullptr;
    });
  }
  // The game was closed in the middle of it.
  void MissTheEnd() {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    std::string loop;
    Engine::Listeners listeners;
    listeners.Add(EventDelegate::NewMatchLoopUUID, [&loop](const std::string& id) { loop = id; });
    MatchController::Instance().Settings.GameMode = GameMode::Campaign;
    const auto options = New<Parameters>();
    options->addParam(BattleInputCommandParameters::CAMPAIGN_MISSION_ID, "mission_meadow_1");
    options->addParam(BattleInputCommandParameters::PVE_DINO_PLAYER, std::vector<std::string>{"mossback"});
    EventDelegate::OnExecuteCommand(CommandIds::CREATE_MATCH, options);
    ASSERT_TRUE(RunUntil([&loop] { return !loop.empty(); }));
    const auto ready = New<Parameters>();
    ready->addParam(BattleInputCommandParameters::LOOP_UUID, loop);
    EventDelegate::OnExecuteCommand(CommandIds::PLAYER_READY, ready);
    ASSERT_TRUE(RunUntil(
        [] { return MatchController::Instance().PlayerIsReady == MatchController::PlayerStatus::Ready; }));
    for (int i = 0; i < 600; ++i) Backend().Servers()->Advance(Orvex::TimeSpan::FromSeconds(10));

    StartGame(Player::IsAbsent);
    ASSERT_TRUE(RunUntil([this] { return Result() != nullptr; }));
    _world->Step(20, 0.1f);
  }
  Engine::Ref<ResultLayoutController> Result() { return _world->Find<ResultLayoutController>(); }
};

TEST_F(BattleJourney, AMissionPaysItsWinnerAndLeadsBackToTheCampaign) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
  _world->Step(20, 0.05f);
  const auto coins = [] { return ResourceManager::Instance().GetCurrencyAmount(2); };
  const int64_t before = coins();
  ASSERT_TRUE(FightMission("mission_meadow_1"));
  EXPECT_EQ(MatchController::Instance().Settings.PreviousMatchFailed,
            GameModeSettings::PreviousFailedState::None);
  _world->Step(40, 0.05f);
  LeavePicture("Result");
  Engine::Tap(
      *_world->Find<ResultLayoutController>()->Owner().FindChild("_continueButton")->Get<Engine::Button>());
  ASSERT_TRUE(RunUntilState(GameState::CampaignMap));
  ASSERT_TRUE(RunUntil([&] {
    EventDelegate::OnRewardAction();
    return coins() == before + 100;
  }));
  ASSERT_TRUE(RunUntil([] { return !RewardCollectController::Instance().IsCollecting(); }));
  EXPECT_EQ(ScrollRectSnap::Instance().CurrentScreen(), MainMenuIndexes::BATTLE_INDEX);
}

TEST_F(BattleJourney, ABattleBringsItsArenaAndLeavesNothingBehind) {
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
  MatchLoader loader;
  loader.LoadBattleScene("Battle_Warehouse", "");
  ASSERT_TRUE(RunUntil([&] { return loader.AreAllAssetsLoaded(); }));
  ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Active().Name() == "Battle_Warehouse"; }));
  EXPECT_TRUE(Engine::Camera::Main(*_world));
  EXPECT_FALSE(_world->Scenes.Find("MainMenu"));
  LeavePicture();

  std::ignore = GameStateController::GoToMainMenu(false);
  ASSERT_TRUE(RunUntil([this] {
    return _world->Scenes.Find("MainMenu") && !_world->Scenes.Find("Battle_Warehouse") &&
           !_world->Scenes.Find(MatchLoader::UI_SCENE);
  }));
}

// As in the selection of his team: later, he wouldn't know what it is about.
TEST_F(BattleJourney, WhoIsRefusedABattleReadsItWhereHeIs) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  int told = 0;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ShowErrorToaster, [&told](const std::string&) { told++; });
  MatchController::Instance().Settings.GameMode = GameMode::Campaign;
  const auto options = New<Parameters>();
  options->addParam(BattleInputCommandParameters::CAMPAIGN_MISSION_ID, "mission_that_isnt_there");
  options->addParam(BattleInputCommandParameters::PVE_DINO_PLAYER, std::vector<std::string>{"mossback"});
  EventDelegate::OnExecuteCommand(CommandIds::CREATE_MATCH, options);
  EXPECT_TRUE(RunUntil([&told] { return told > 0; }));
  EXPECT_EQ(told, 1);
  EXPECT_EQ(MatchController::Instance().Settings.PreviousMatchFailed,
            GameModeSettings::PreviousFailedState::None);
}

// As after a battle that his device couldn't load.
TEST_F(BattleJourney, WhoLostSightOfHisBattleComesBackToItWithTheNext) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  ASSERT_TRUE(CollectFirstArena());
  MatchController& match = MatchController::Instance();
  const auto askForBattle = [&match] {
    match.Settings.GameMode = GameMode::Pvp_Legacy;
    match.SetAccountsIdInTheMatch({{match.MyAccountId}, {-30}});
    EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
  };
  askForBattle();
  ASSERT_TRUE(PlayUntil([&match] { return match.IsMatchStarted(); }));
  const std::string battle = match.MatchLoopUUID();
  std::ignore = GameStateController::GoToRadar(false);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(20, 0.05f);
  LeavePicture("BattleOutOfSight");

  askForBattle();
  EXPECT_TRUE(PlayUntil([&match] { return IsAt(GameState::Battle) && match.IsMatchStarted(); }));
  EXPECT_EQ(match.MatchLoopUUID(), battle);
  EXPECT_TRUE(PlayUntil([this] { return bool(FindReadyAbility()); })) << "it goes on";
  LeavePicture("BattleFoundAgain");
}

// As after a start, when both messages have waited for him.
TEST_F(BattleJourney, WhoIsInvitedToABattleThatWasCalledOffStaysWhereHeIs) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  ASSERT_TRUE(CollectFirstArena());
  MatchController& match = MatchController::Instance();
  const auto isInBattle = [] { return IsAt(GameState::Battle); };
  bool isFree = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ForceExitMatchmaking, [&isFree] { isFree = true; });
  match.Settings.GameMode = GameMode::Pvp_Legacy;
  match.SetAccountsIdInTheMatch({{match.MyAccountId}, {-30}});
  EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
  ASSERT_TRUE(RunUntil([&match] { return match.PlayerHasSentJoinRequest; }));
  EventDelegate::OnMatchCreationCanceled(match.MatchLoopUUID());
  ASSERT_TRUE(RunUntil([&] { return isFree || isInBattle(); }));
  EXPECT_FALSE(isInBattle()) << "he would wait for others for ever";
}

TEST_F(BattleJourney, WhoMissedTheEndSeesTheResultAfterARestart) {
  ASSERT_NO_FATAL_FAILURE(MissTheEnd());
  LeavePicture("MissedResult");
  Engine::Tap(*Result()->Owner().FindChild("_continueButton")->Get<Engine::Button>());
  EXPECT_TRUE(RunUntil([this] { return !Result() && !MainMenuSequencer::IsUnderWay(); }));
}

TEST_F(BattleJourney, WhoLeavesAMissedResultForAFriendHearsTheOtherNewsLater) {
  ASSERT_NO_FATAL_FAILURE(MissTheEnd());
  MatchController::Instance().Settings.GameMode = GameMode::FriendlyChallenge;
  const auto search = New<Parameters>();
  search->addParam(SearchParameters::FRIEND, int64_t{1001});
  search->addParam(SearchParameters::WAS_ASKED, true);
  GameStateController::GoToMatchMaking(search);
  ASSERT_TRUE(RunUntil([this] { return !Result() && _world->Find<MatchMakingMain>(); }));
  EXPECT_TRUE(MainMenuSequencer::IsUnderWay());
  std::ignore = GameStateController::GoToMainMenu(false);
  EXPECT_TRUE(RunUntil([] { return IsAt(GameState::MainMenu) && !MainMenuSequencer::IsUnderWay(); }));
}

TEST_F(BattleJourney, APlayerFightsTheComputerToTheEndAndSeesItAgain) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  Backend().Change([](Backend::Settings& settings) { settings.BattlePace = 0; });
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
  MatchController& match = MatchController::Instance();
  match.Settings.GameMode = GameMode::Pvp_Legacy;
  match.SetAccountsIdInTheMatch({{match.MyAccountId}, {-30}});
  EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);

  Ptr<Parameters> result;
  EventDelegate::ShowUpResultScreen.Add([&](const Ptr<Parameters>& shown) { result = shown; });
  QuickPlayer player;
  const auto playOn = [&] {
    player.Play();
    _world->Step(0.5f);
  };
  ASSERT_TRUE(Engine::RepeatUntil([&] { return match.CurrentTurn == 1; }, playOn));
  LeavePicture("Battle");
  ASSERT_TRUE(Engine::RepeatUntil([&] { return bool(result); }, playOn));
  const auto scores = result->getParam(MatchUpdateParameters::POINTS);
  EXPECT_FALSE(scores.empty());
  _world->Step(10, 0.1f);
  LeavePicture("BattleResult");

  NavigationController::Instance().AskForReplay();
  const auto watch = [this] { _world->Step(0.25f); };
  ASSERT_TRUE(Engine::RepeatUntil([&] { return match.Settings.IsReplay && match.CurrentTurn == 1; }, watch));
  LeavePicture("Replay");
  // He looks at another window for a moment.
  EventDelegate::FireApplicationPausedChangedEvent(true);
  _world->Step(2);
  EventDelegate::FireApplicationPausedChangedEvent(false);
  const int32_t turns = result->getParam(MatchUpdateParameters::TURN_COUNTER);
  EXPECT_TRUE(Engine::RepeatUntil([&] { return match.CurrentTurn == turns; }, watch));
  EXPECT_TRUE(RunUntilState(GameState::ArenaInfo)) << "back in the menu, his first arena is celebrated";
  EXPECT_FALSE(match.Settings.IsReplay);
}

}  // namespace
}  // namespace Zal
