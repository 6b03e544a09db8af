#include <gmock/gmock.h>

#include "core/device/low_memory_handler.h"
#include "core/setup/setup.h"
#include "engine/device/device.h"
#include "events/game_state_events.h"
#include "session/states/game_state_controller.h"
#include "session/states/node_map_states.h"
#include "ui/main_menu/main_menu_state.h"
#include "ui/main_menu/main_menu_step.h"
#include "ui/shell/open_panel.h"
#include "ui/shell/ui_manager.h"

namespace Zal {
namespace {

using Engine::New;
using testing::ElementsAre;

class StatesTest : public testing::Test {
 protected:
  StatesTest() {
    Setup::RunAll(_world);
    for (const char* scene : {"Bootstrap", MainMenu_State::SCENE, "Intersection", "Isle"}) DefineScene(scene);
    _listeners.Add(EventDelegate::GameStateChangeTriggeredEvent,
                   [this](GameState from, GameState to) { _changes.emplace_back(from, to); });
    _listeners.Add(EventDelegate::MainMenuEntered, [this] { _timesInMainMenu++; });
  }

  void DefineScene(const std::string& name) {
    _world.Scenes.Define(name, [](Engine::Scene& built) { built.AddRoot("root"); });
  }
  template <class Manager>
  Manager& AddManager() {
    Engine::SceneObject& object = _world.AddObject("Manager");
    _world.Scenes.KeepAcrossScenes(object);
    return object.Add<Manager>();
  }
  GameStateController& Start() {
    auto& controller = AddManager<GameStateController>();
    GameStateController::GoToBootstrap();
    Step(3);
    return controller;
  }
  void Step(int frames) {
    for (int i = 0; i < frames; i++) _world.Step();
  }
  std::vector<std::string> Scenes() const {
    std::vector<std::string> names;
    for (const Engine::Scene* scene : _world.Scenes.All()) names.push_back(scene->Name());
    return names;
  }
  static Engine::Ptr<Parameters> WithIntersection() {
    const auto parameters = New<Parameters>();
    parameters->addParam(GameStateController::USE_INTERSECTION_SCENE, true);
    return parameters;
  }

  Engine::World _world;
  UIManager& _interface = AddManager<UIManager>();
  Engine::Listeners _listeners;
  std::vector<std::pair<GameState, GameState>> _changes;
  int _timesInMainMenu = 0;
};

TEST_F(StatesTest, EachStateShowsItsScenesInsteadOfOthersOrOverThem) {
  constexpr const char* MAP = "Campaign_TrainingGround";
  DefineScene(MAP);
  GameStateController& controller = Start();
  EXPECT_THAT(Scenes(), ElementsAre("Bootstrap"));

  const Engine::Task<> arrived = GameStateController::GoToMainMenu(true);
  EXPECT_TRUE(controller.IsInCurrentState(GameState::MainMenu));
  EXPECT_FALSE(arrived.IsDone());
  Step(3);
  EXPECT_TRUE(arrived.IsDone());
  EXPECT_THAT(Scenes(), ElementsAre("MainMenu"));
  EXPECT_EQ(_timesInMainMenu, 1);

  controller.MainMenuScene = MainMenuScene::Roster;
  controller.ChangeState(GameState::MainMenu);
  EXPECT_EQ(_changes.size(), 2u) << "the player is there already";
  GameStateController::GoToCampaign();
  Step(3);
  EXPECT_THAT(Scenes(), ElementsAre("MainMenu", MAP));
  EXPECT_EQ(controller.MainMenuScene, MainMenuScene::Unknown);
  EXPECT_EQ(controller.GetPreviousState(), GameState::MainMenu);
  controller.ChangeState(GameState::MainMenu);
  Step(3);
  EXPECT_THAT(Scenes(), ElementsAre("MainMenu"));
  EXPECT_EQ(_timesInMainMenu, 2);

  GameStateController::GoToCampaign();
  controller.ChangeState(GameState::MainMenu);
  Step(3);
  EXPECT_THAT(Scenes(), ElementsAre("MainMenu")) << "the map was left before it was there";
  EXPECT_EQ(controller.SceneController().GetWaitingToUnloadScenesCount(), 0u);

  GameStateController::GoToBootstrap();
  Step(3);
  GameStateController::GoToBootstrap();
  Step(3);
  EXPECT_THAT(Scenes(), ElementsAre("Bootstrap")) << "also when it is loaded anew";
}

TEST_F(StatesTest, OnSmallDevicesAnEmptySceneStandsBetweenLargeOnes) {
  _world.Get<Engine::Device>().Memory.SetFigures({uint64_t(2048) << 20, uint64_t(1024) << 20, 100 << 20});
  AddManager<LowMemoryHandler>();
  GameStateController& controller = Start();
  controller.ChangeState(GameState::MainMenu, WithIntersection());
  EXPECT_TRUE(controller.IsInIntersection());
  EXPECT_EQ(controller.GetState(), GameState::MainMenu);
  Step(2);
  EXPECT_THAT(Scenes(), ElementsAre("Intersection"));
  Step(8);
  EXPECT_THAT(Scenes(), ElementsAre("MainMenu"));
  EXPECT_FALSE(controller.IsInIntersection());
  EXPECT_EQ(controller.GetPreviousState(), GameState::Bootstrap);
  EXPECT_EQ(_changes.back(), std::pair(GameState::Bootstrap, GameState::MainMenu));
}

// Opens something, and ends when that is closed.
class WelcomeBackGiftState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;
  void Begin() override {
    _open = OpenPanel([this] {
      _open = {};
      Done();
    });
  }

 private:
  OpenPanel _open;
};

class LoginCalendarState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;
  void Begin() override { TimesSeen++; }
  static inline int TimesSeen = 0;
};

TEST_F(StatesTest, WhatWouldOpenNextInTheMenuWaitsForWhoIsLedToABattle) {
  DefineMainMenuStep<WelcomeBackGiftState>(_world);
  DefineMainMenuStep<LoginCalendarState>(_world);
  GameStateController& controller = Start();
  controller.ChangeState(GameState::MainMenu);
  Step(3);
  ASSERT_TRUE(OpenPanel::IsAnyOpen());
  controller.ChangeState(GameState::Battle);
  Step(3);
  EXPECT_FALSE(OpenPanel::IsAnyOpen());
  EXPECT_EQ(LoginCalendarState::TimesSeen, 0);
  controller.ChangeState(GameState::MainMenu);
  Step(3);
  OpenPanel::CloseAll();
  EXPECT_EQ(LoginCalendarState::TimesSeen, 1);
}

// Says what a state asks for.
struct AskedBundles : StateBundles {
  void Push(const std::vector<std::string>& bundles, const std::string&, Loaded) override { Asked = bundles; }
  void Swap(const Context&, const std::vector<std::string>& bundles, const std::string&, Loaded) override {
    Asked = bundles;
  }
  void Dispose(const Context&) override {}
  bool IsDisposed(const Context&) const override { return false; }
  std::vector<std::string> Asked;
};

TEST_F(StatesTest, NodeMapsBlockAllInputWhileTheyLoad) {
  GameStateController& controller = Start();
  const auto parameters = New<Parameters>();
  parameters->addParam(IsleOfTrial_State::SCENE, "Isle");
  parameters->addParam(IsleOfTrial_State::SCENE_FOLDER, "Far/Away");
  int mapsLoaded = 0;
  _listeners.Add(EventDelegate::IsleOfTrialsSceneLoadedEvent, [&mapsLoaded] { mapsLoaded++; });
  GameStateController::GoToIsleOfTrial(parameters);
  EXPECT_TRUE(controller.IsInNodeMapState());
  EXPECT_TRUE(_interface.IsInputsAllBlocked());
  Step(3);
  EXPECT_FALSE(_interface.IsInputsAllBlocked());
  EXPECT_EQ(mapsLoaded, 1);
  EXPECT_THAT(Scenes(), ElementsAre("Isle"));

  GameStateController::GoToCampaign();  // its scene isn't there
  Step(3);
  EXPECT_FALSE(_interface.IsInputsAllBlocked());

  AskedBundles bundles;
  StateMachine machine(&bundles);
  machine.AddState(New<IsleOfTrial_State>(controller));
  machine.AddState(New<TourMap_State>(controller));
  machine.SetState("IsleOfTrial_State", parameters);
  EXPECT_EQ(bundles.Asked.back(), "scene_appcampaignisleoftrialsscenefarawayisle");
  machine.SetState("TourMap_State", nullptr);
  EXPECT_THAT(bundles.Asked,
              ElementsAre("appcampaigncommon", "appcampaignprops", "scene_appcommonscenesroster",
                          "scene_appcampaigntraininggroundcampaign_trainingground", "apptte", "appinventory",
                          "events"));
}

}  // namespace
}  // namespace Zal
