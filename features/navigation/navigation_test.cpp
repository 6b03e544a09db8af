#include "battle/model/match_ended.h"
#include "commands/battle/replay_messages.h"
#include "commands/framework/fake_session.h"
#include "creatures/cards/roster_global_state.h"
#include "engine/testing/expected_mistake.h"
#include "events/battle_tab_events.h"
#include "events/collection_events.h"
#include "events/game_state_events.h"
#include "events/match_events.h"
#include "events/shell_events.h"
#include "features/navigation/navigation_controller.h"
#include "features/navigation/navigation_steps.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/main_menu/main_menu_screen.h"
#include "ui/main_menu/main_menu_state.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/widgets/toaster.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

class NavigationTest : public WidgetFixture {
 protected:
  NavigationTest() {
    Engine::InterfaceSystem::Start(_world);
    DefineGameState<MainMenu_State>(_world, GameState::MainMenu);
    _world.Scenes.Define(MainMenu_State::SCENE, &MainMenuScreen::BuildScene);
    for (Engine::SceneObject* manager :
         {&_world.AddObject("States").Add<GameStateController>().Owner(),
          &_world.AddObject("Loading").Add<LoadingScreenManager>().Owner(), &_texts.Owner()}) {
      _world.Scenes.KeepAcrossScenes(*manager);
    }
    GameStateController::Instance().ChangeState(GameState::MainMenu);
    _world.Step(30, 0.1f);
    _listeners.Add(EventDelegate::RosterSnapToSection,
                   [this](RosterSection section) { _sections.push_back(section); });
    _listeners.Add(EventDelegate::SortingMethodChanged, [this](RosterSortingType type) {
      RosterGlobalState::Instance().Sorting = type;
      _sortings++;
    });
  }
  void ShowRoster() {
    RosterGlobalState::Instance().HasBeenStarted = RosterGlobalState::Instance().IsRosterActive = true;
    _world.Step(5, 0.1f);
  }
  static bool IsCovered() { return LoadingScreenManager::Instance().IsLoadingScreenActive(); }

  std::vector<RosterSection> _sections;
  int _sortings = 0;
  Engine::Listeners _listeners;
};

TEST_F(NavigationTest, TheCollectionOpensAtASection) {
  const Engine::Task<> trip = RosterNavigationOpenToSection::Perform(RosterSection::Undiscovered);
  _world.Step(20, 0.1f);
  EXPECT_EQ(MainMenuSceneManager::Instance().CurrentPage(), MainMenuScene::Roster);
  EXPECT_TRUE(IsCovered());
  EXPECT_TRUE(_sections.empty()) << "the collection isn't there yet";
  ShowRoster();
  EXPECT_EQ(_sections, std::vector{RosterSection::Undiscovered});
  EXPECT_FALSE(trip.IsDone());
  EventDelegate::FireRosterSectionSnapDone();
  _world.Step(5, 0.1f);
  EXPECT_TRUE(trip.IsDone());
  EXPECT_FALSE(IsCovered());
}

TEST_F(NavigationTest, TheLoadingScreenGoesWithTheWayHoweverThatEnds) {
  Navigation_Persistent_Datas::Instance().CollectibleTeamTabToOpen = CollectibleTeamTab::MyEmotes;
  const Engine::Task<> overtaken = RosterNavigationOpenToSection::Perform(RosterSection::Collection);
  _world.Step(20, 0.1f);
  EXPECT_EQ(Navigation_Persistent_Datas::Instance().CollectibleTeamTabToOpen, CollectibleTeamTab::MyTeam)
      << "what he looked at last gives way";
  EXPECT_TRUE(IsCovered());
  BattleTabNavigationHelper::Perform();
  _world.Step(5, 0.1f);
  EXPECT_TRUE(overtaken.IsCancelled());
  EXPECT_FALSE(IsCovered());
  EXPECT_EQ(MainMenuSceneManager::Instance().CurrentPage(), MainMenuScene::Battle);

  const Engine::ExpectedMistake mistake("has no end");
  const Engine::Task<> lost = RosterNavigationWithAEPSorting::Perform(SorvelResourceType::AEP_Speed);
  _world.Step(130, 0.1f);
  EXPECT_TRUE(lost.IsCancelled());
  EXPECT_FALSE(IsCovered());
  EXPECT_EQ(MainMenuSceneManager::Instance().CurrentPage(), MainMenuScene::Radar);
}

// A device with little memory takes a while to open the menu's first page.
TEST_F(NavigationTest, ABattleLeadsToItsPageHoweverLongTheMenuTakesToOpen) {
  _world.AddObject("Navigation").Add<NavigationController>();
  Navigation_Persistent_Datas::Instance().EndOfCombatState = EndOfCombatState::BattleMenu;
  EventDelegate::OnMainMenuEntered();
  ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::MAP_INDEX, "start");
  _world.Step(5, 0.1f);
  EXPECT_EQ(MainMenuSceneManager::Instance().CurrentPage(), MainMenuScene::Battle);
}

TEST_F(NavigationTest, ABattleOfWhichNothingWasRecordedIsNotSeenAgain) {
  const FakeSession session = FakeSession::AfterSetups(_world);
  auto& navigation = _world.AddObject("Navigation").Add<NavigationController>();
  _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  std::string told;
  _listeners.Add(EventDelegate::ProvideReplayMatchInfos, [&told](const auto&) { told += "match "; });
  _listeners.Add(EventDelegate::PopulateReplayMatchUpdates, [&told](const auto&) { told += "updates "; });
  _listeners.Add(EventDelegate::ReadyToGoInBattle, [&told] { told += "battle "; });
  const auto answer = [&](auto reply) {
    reply->Ok = true;
    reply->Result = CommandResults::OK;
    session.Server->Answer(reply);
    _world.Step();
  };
  for (const bool isRecorded : {false, true}) {
    for (int taps = 0; taps < 2; taps++) navigation.LaunchLastReplay();
    const auto list = Engine::New<GetReplayList_Response>();
    list->ReplayList = {"last"};
    answer(list);
    const auto replay = Engine::New<GetReplay_Response>();
    replay->Replay = Engine::New<ReplayInfos>();
    if (isRecorded) replay->Replay->Match_Update = {Engine::New<MatchUpdate_MatchEnded>()};
    answer(replay);
    EXPECT_EQ(std::exchange(told, ""), isRecorded ? "match updates battle " : "match ");
    EXPECT_EQ(_world.FindAll<ToasterNotification>().size(), 1u) << "he reads that there is nothing to see";
  }
}

TEST_F(NavigationTest, TheCollectionIsSortedByWhatABoostRaises) {
  ShowRoster();
  for (const auto boost :
       {SorvelResourceType::AEP_Speed, SorvelResourceType::AEP_Speed, SorvelResourceType::AEP_Defense}) {
    const Engine::Task<> trip = RosterNavigationWithAEPSorting::Perform(boost);
    _world.Step(20, 0.1f);
    EXPECT_TRUE(trip.IsDone());
    EXPECT_FALSE(IsCovered());
  }
  EXPECT_EQ(_sortings, 2) << "once by speed, once back to the usual order";
}

TEST_F(NavigationTest, WithoutASpeciesTheWayEndsAtTheCollection) {
  const Engine::Task<> trip = CharacterSheetNavigation::Perform(nullptr);
  _world.Step(5, 0.1f);
  EXPECT_TRUE(trip.IsDone());
  EXPECT_EQ(MainMenuSceneManager::Instance().CurrentPage(), MainMenuScene::Roster);
  BattleTabNavigationHelper::Perform();
  _world.Step(5, 0.1f);
  EXPECT_EQ(MainMenuSceneManager::Instance().CurrentPage(), MainMenuScene::Battle);
}

TEST_F(NavigationTest, WhoMayNotTakePartInTournamentsComesToTheirPageOnly) {
  int opened = 0;
  _listeners.Add(EventDelegate::OpenTournamentMenu, [&opened] { opened++; });
  TournamentPopupNavigation::Perform();
  _world.Step(5, 0.1f);
  EXPECT_EQ(MainMenuSceneManager::Instance().CurrentPage(), MainMenuScene::Battle);
  EXPECT_EQ(opened, 0);
}

}  // namespace
}  // namespace Zal
