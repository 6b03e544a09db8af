#include "ui/back_button/escape_controller.h"

#include "creatures/cards/popup_sorting_roster_controller.h"
#include "creatures/classes/popup_class_info.h"
#include "creatures/roster/recycle_tooltip.h"
#include "engine/device/device.h"
#include "events/game_state_events.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_step.h"
#include "ui/popups/generic/popup_basic.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/popups/hand_over.h"
#include "ui/popups/popup_fixture.h"
#include "ui/shell/input_block.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {
namespace {

class EscapeControllerTest : public PopupFixture {
 protected:
  EscapeControllerTest() {
    _world.Get<MainMenuSteps>().ByName.clear();  // nothing comes by itself
    for (const char* scene : {"MainMenu", "Bootstrap"}) _world.Scenes.Define(scene, [](Engine::Scene&) {});
    Keep<GameStateController>().ChangeState(GameState::MainMenu);
    Keep<EscapeController>();
    _world.Step(3);
  }
  template <class Manager>
  Manager& Keep() {
    Engine::SceneObject& object = _world.AddObject("Manager");
    _world.Scenes.KeepAcrossScenes(object);
    return object.Add<Manager>();
  }
  Engine::Listeners _listeners;
};

TEST_F(EscapeControllerTest, WhatWasOpenedLastIsClosedFirstAndThenTheGame) {
  std::string log;
  _listeners.Add(EventDelegate::OpenMainMenuEvent, [&log](MainMenuScene page, const std::string&) {
    log += page == MainMenuScene::Radar ? "map " : "elsewhere ";
    EventDelegate::OnSceneSelected(page, true, "");
  });
  EventDelegate::OnSceneSelected(MainMenuScene::Roster, true, "");
  _popups.Show(PopupInfo::POPUP_ID, Engine::New<Parameters>());
  const auto& menu = Engine::Instantiate(Engine::Template<PopupSortingRosterController>());
  const auto& tooltip = Engine::Instantiate(Engine::Template<RecycleTooltip>());
  Engine::PressBackButton();
  EXPECT_FALSE(tooltip.Owner().IsActive());
  EXPECT_TRUE(menu.Owner().IsActive());
  Engine::PressBackButton();
  EXPECT_FALSE(menu.Owner().IsActive());
  EXPECT_TRUE(_popups.IsPopupOpen());
  Engine::PressBackButton();
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_EQ(log, "");
  Engine::PressBackButton();
  EXPECT_EQ(log, "map ");
  for (const bool isOpen : {true, false, true}) {
    Engine::PressBackButton();
    EXPECT_EQ(_popups.IsPopupOpen(PopupOkCancel::POPUP_ID), isOpen);
    _world.Step();
  }
  Tap("_okButton");
  EXPECT_TRUE(_world.WantsToQuit());
}

TEST_F(EscapeControllerTest, GoingElsewhereClosesEverythingThatMayBeClosed) {
  _popups.Show(PopupBasic::POPUP_ID, Engine::New<Parameters>());  // must be answered
  _popups.Show(PopupInfo::POPUP_ID, Engine::New<Parameters>());
  const auto& menu = Engine::Instantiate(Engine::Template<PopupSortingRosterController>());
  int tapped = 0;
  const OpenPanel result(nullptr, [&tapped] { tapped++; });
  EventDelegate::GameStateChangeTriggered(GameState::MainMenu, GameState::ArenaInfo);
  EXPECT_FALSE(menu.Owner().IsActive());
  EXPECT_TRUE(_popups.IsOnlyPopupOpen(PopupBasic::POPUP_ID));
  Engine::PressBackButton();
  EXPECT_EQ(tapped, 1) << "it only answers the back button";
}

TEST_F(EscapeControllerTest, WhoMustAnswerCanLeaveTheGameInstead) {
  PopupBasic::Open({"No connection", "Try again."}, "Again", nullptr);
  for (const bool isOffered : {true, false, true}) {
    Engine::PressBackButton();
    EXPECT_EQ(_popups.IsPopupOpen(PopupOkCancel::POPUP_ID), isOffered);
    EXPECT_TRUE(_popups.IsPopupOpen(PopupBasic::POPUP_ID));
  }
  Tap("_okButton");
  EXPECT_TRUE(_world.WantsToQuit());
}

TEST_F(EscapeControllerTest, APanelMayCloseItselfAndOthersWhileItIsClosed) {
  OpenPanel lower([] { ADD_FAILURE() << "it went with the other one"; });
  OpenPanel upper([&] { lower = {}, upper = {}; });
  OpenPanel::CloseAll();
  EXPECT_FALSE(OpenPanel::IsAnyOpen());
}

TEST_F(EscapeControllerTest, WhileNothingCanBeUsedNothingIsClosed) {
  _popups.Show(PopupInfo::POPUP_ID, Engine::New<Parameters>());
  const InputBlock block("Test");
  Engine::PressBackButton();
  EXPECT_TRUE(_popups.IsOnlyPopupOpen(PopupInfo::POPUP_ID));
}

TEST_F(EscapeControllerTest, WhoIsLedCanOnlyLeaveTheGame) {
  EscapeController::Instance().IsPlayerLed = true;
  _popups.Show(PopupInfo::POPUP_ID, Engine::New<Parameters>());
  for (const bool isOffered : {true, false}) {
    Engine::PressBackButton();
    EXPECT_EQ(_popups.IsPopupOpen(PopupOkCancel::POPUP_ID), isOffered);
  }
  EXPECT_TRUE(_popups.IsPopupOpen(PopupInfo::POPUP_ID));
}

// In the first battle, a tap on a creature explains it.
TEST_F(EscapeControllerTest, WhoIsLedClosesWhatIsExplainedBeforeHeIsAskedWhetherHeLeaves) {
  EscapeController::Instance().IsPlayerLed = true;
  TooltipManager::ShowTooltip(_world.AddObject("Explanation"), _world.AddObject("Screen"));
  PopupClassInfo::OpenPopup(nullptr, PopupClassInfo::Exit::Back);
  Engine::PressBackButton();
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_TRUE(TooltipManager::IsTooltipShown());
  Engine::PressBackButton();
  EXPECT_FALSE(_popups.IsPopupOpen() || TooltipManager::IsTooltipShown());
  Engine::PressBackButton();
  EXPECT_TRUE(_popups.IsOnlyPopupOpen(PopupOkCancel::POPUP_ID));
}

TEST_F(EscapeControllerTest, NobodyIsAskedWhetherHeLeavesBehindALoadingScreen) {
  auto& loading = Keep<LoadingScreenManager>();
  for (const bool isLed : {false, true}) {
    EscapeController::Instance().IsPlayerLed = isLed;
    loading.ShowLoadingScreen(GameState::MainMenu);
    Engine::PressBackButton();
    EXPECT_FALSE(_popups.IsPopupOpen());
    loading.CloseLoadingScreen();
    Engine::PressBackButton();
    EXPECT_TRUE(_popups.IsOnlyPopupOpen(PopupOkCancel::POPUP_ID));
    Tap("_cancelButton");
  }
}

// The tutorial goes on meanwhile, and opens what it has to say.
TEST_F(EscapeControllerTest, WhoIsLedCanLetOthersPlayAndThinkBetterOfIt) {
  EscapeController::Instance().IsPlayerLed = true;
  _world.Get<HandOver>().Offered = [] {
    return Callback<>([] { PopupConfirmation::Ask({.Message = "Sure?", .IsAlwaysUsable = true}); });
  };
  for (const bool usesBackButton : {false, true}) {
    Engine::PressBackButton();
    Tap("_otherPlayerButton");
    ASSERT_TRUE(_popups.IsOnlyPopupOpen(PopupConfirmation::POPUP_ID));
    _popups.SetPopupFocus(PopupConfirmation::POPUP_ID, false);
    _world.Step();
    if (usesBackButton) {
      Engine::PressBackButton();
    } else {
      Tap("_denyButton");
    }
    EXPECT_FALSE(_popups.IsPopupOpen());
  }
}

TEST_F(EscapeControllerTest, SomePhonesQuitFromAnEmptyScene) {
  _world.Get<Engine::Device>().Identity.Model = "XiaoMi 12";
  EventDelegate::FireExitGameDirectly();
  EXPECT_FALSE(_world.WantsToQuit());
  _world.Step();
  EXPECT_TRUE(_world.Scenes.Find(EscapeController::QUITTING_SCENE));
  _world.Step();
  EXPECT_TRUE(_world.WantsToQuit());
}

}  // namespace
}  // namespace Zal
