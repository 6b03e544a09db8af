#include "ui/main_menu/main_menu_screen.h"

#include <gmock/gmock.h>

#include "core/setup/definitions.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/tap.h"
#include "engine/testing/expected_mistake.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/resource_manager.h"
#include "session/states/game_state_controller.h"
#include "session/states/main_menu_state.h"
#include "ui/main_menu/coming_soon_screen.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/popups/english_pictures.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {
namespace {

// A page that a feature has brought.
struct RosterPage : Engine::Component {
  void Describe(Engine::Fields& fields) override { fields("_canvas", _canvas, Engine::OnSameObject{}); }
  Engine::Ref<UiCanvas> _canvas;
};

class MainMenuScreenTest : public WidgetFixture {
 protected:
  MainMenuScreenTest() {
    Engine::InterfaceSystem::Start(_world);
    _world.Scenes.Define(MainMenu_State::SCENE, &MainMenuScreen::BuildScene);
    Keep<GameStateController>();
    _world.Scenes.KeepAcrossScenes(_texts.Owner());
    _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene page, bool, const std::string& from) {
      _turns.push_back(std::to_string(static_cast<int>(page)) + " " + from);
    });
  }
  template <class Manager>
  void Keep() {
    Engine::SceneObject& object = _world.AddObject("Manager");
    _world.Scenes.KeepAcrossScenes(object);
    object.Add<Manager>();
  }
  void Open() {
    bool isOpen = false;
    _listeners.Add(EventDelegate::MainMenuEntered, [&isOpen] { isOpen = true; });
    GameStateController::Instance().ChangeState(GameState::MainMenu);
    for (int i = 0; i < 20 && !isOpen; i++) _world.Step();
    ASSERT_TRUE(isOpen);
    Step(3);
    _turns.clear();
  }
  void Step(int frames) {
    for (int i = 0; i < frames; i++) _world.Step(0.1f);
  }
  void TapTab(int32_t index) {
    Engine::Tap(*BottomBarController::Instance().GetToggle(index));
    Step(12);
  }
  std::string ShownTitle() const {
    const auto screen = _world.Find<ComingSoonScreen>();
    return screen ? screen->Owner().FindChild("_title")->Get<Engine::Text>()->GetText() : "";
  }
  int LitTab() const {
    for (int i = 0; i < 5; i++) {
      if (BottomBarController::Instance().GetToggle(i)->IsOn()) return i;
    }
    return -1;
  }

  Engine::Listeners _listeners;
  std::vector<std::string> _turns;
};

TEST_F(MainMenuScreenTest, TabsTurnToTheirPages) {
  DefineScene<RosterPage>(_world, MainMenuSceneManager::ROSTER_SCENE_NAME);
  Open();
  EXPECT_EQ(LitTab(), 2);
  EXPECT_EQ(ShownTitle(), "") << "the map is there";
  EnglishPictures::Save(_world, "MainMenuMap");
  for (const int tab : {0, 3, 4}) {
    TapTab(tab);
    EXPECT_EQ(LitTab(), tab);
    EXPECT_EQ(ShownTitle(), (std::vector<std::string>{"Shop", "", "", "Battle", "Guild"})[tab]);
    EnglishPictures::Save(_world, "MainMenu" + ShownTitle());
  }
  TapTab(1);
  EXPECT_TRUE(_world.Find<RosterPage>());
  EXPECT_EQ(ShownTitle(), "");
  EXPECT_THAT(_turns, testing::ElementsAre("0 bottom_bar", "3 bottom_bar", "4 bottom_bar", "1 bottom_bar"));
}

}  // namespace
}  // namespace Zal
