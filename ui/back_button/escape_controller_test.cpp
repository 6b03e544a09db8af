#include "ui/back_button/escape_controller.h"

#include "creatures/cards/popup_sorting_roster_controller.h"
#include "creatures/roster/recycle_tooltip.h"
#include "engine/device/device.h"
#include "events/game_state_events.h"
#include "events/settings_events.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/popups/popup_fixture.h"

namespace Zal {
namespace {

class EscapeControllerTest : public PopupFixture {
 protected:
  EscapeControllerTest() {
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

TEST_F(EscapeControllerTest, OneThingIsClosedAtATimeAndThenTheGame) {
  std::string log;
  _listeners.Add(EventDelegate::ClosePlayerInfo, [&log] { log += "profile "; });
  _listeners.Add(EventDelegate::OpenMainMenuEvent, [&log](MainMenuScene page, const std::string&) {
    log += page == MainMenuScene::Radar ? "map " : "elsewhere ";
    EventDelegate::OnSceneSelected(page, true, "");
  });
  EventDelegate::OnSceneSelected(MainMenuScene::Guild, true, "");
  EventDelegate::OnOpenPlayerInfo(nullptr);
  _popups.Show(PopupInfo::POPUP_ID, Engine::New<Parameters>());
  Engine::PressBackButton();
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_EQ(log, "");
  Engine::PressBackButton();
  EXPECT_EQ(log, "profile ");
  Engine::PressBackButton();
  EXPECT_EQ(log, "profile map ");
  for (const bool isOpen : {true, false, true}) {
    Engine::PressBackButton();
    EXPECT_EQ(_popups.IsPopupOpen(PopupOkCancel::POPUP_ID), isOpen);
    _world.Step();
  }
  Tap("_okButton");
  EXPECT_TRUE(_world.WantsToQuit());
}

TEST_F(EscapeControllerTest, MenusOfAPageAreClosedBeforeItIsLeft) {
  EventDelegate::OnSceneSelected(MainMenuScene::Roster, true, "");
  std::string log;
  _listeners.Add(EventDelegate::OpenMainMenuEvent, [&log](auto, const auto&) { log += "map"; });
  const auto& menu = Engine::Instantiate(Engine::Template<PopupSortingRosterController>());
  const auto& tooltip = Engine::Instantiate(Engine::Template<RecycleTooltip>());
  Engine::PressBackButton();
  EXPECT_FALSE(menu.Owner().IsActive());
  EXPECT_TRUE(tooltip.Owner().IsActive());
  Engine::PressBackButton();
  EXPECT_FALSE(tooltip.Owner().IsActive());
  EXPECT_EQ(log, "");
  Engine::PressBackButton();
  EXPECT_EQ(log, "map");
}

TEST_F(EscapeControllerTest, NothingIsClosedThatMustStay) {
  EscapeController::Instance().DoNotClosePopups = {std::string(PopupInfo::POPUP_ID)};
  _popups.Show(PopupInfo::POPUP_ID, Engine::New<Parameters>());
  Engine::PressBackButton();
  EXPECT_TRUE(_popups.IsPopupOpen(PopupInfo::POPUP_ID));
  EXPECT_TRUE(_popups.IsPopupOpen(PopupOkCancel::POPUP_ID)) << "the button is for the next thing";
  Engine::PressBackButton();
  _interface.SetInputsAllBlocked(true);
  Engine::PressBackButton();
  EXPECT_FALSE(_popups.IsPopupOpen(PopupOkCancel::POPUP_ID));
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
